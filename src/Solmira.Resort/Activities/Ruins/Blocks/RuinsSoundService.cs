using Solmira.Common.Core.Audio;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Asks for the sound of a tablet or a tool that is picked up.</summary>
internal sealed class RuinsSoundService(AudioManager audioManager)
{
    private const string BRONZE_TABLET_SOUND_NAME_KEY = "play_item_collect_bronze_tablet";
    private const string SILVER_TABLET_SOUND_NAME_KEY = "play_item_collect_silver_tablet";
    private const string GOLD_TABLET_SOUND_NAME_KEY = "play_item_collect_gold_tablet";
    private const string EMERALD_TABLET_SOUND_NAME_KEY = "play_item_collect_emerald_tablet";
    private const string PICKAXE_SOUND_NAME_KEY = "play_item_collect_pickaxe";
    private const string DYNAMITE_SOUND_NAME_KEY = "play_item_collect_dynamite";
    private const string TNT_SOUND_NAME_KEY = "play_item_collect_tnt";

    public static string? GetSFXKeyByItem(IItem item) =>
        item.Id switch
        {
            222 => BRONZE_TABLET_SOUND_NAME_KEY,
            223 => SILVER_TABLET_SOUND_NAME_KEY,
            224 => GOLD_TABLET_SOUND_NAME_KEY,
            225 => EMERALD_TABLET_SOUND_NAME_KEY,
            (int)ItemID.Pickaxe => PICKAXE_SOUND_NAME_KEY,
            (int)ItemID.Dynamite => DYNAMITE_SOUND_NAME_KEY,
            (int)ItemID.Tnt => TNT_SOUND_NAME_KEY,
            _ => null,
        };

    public void PlayByItem(IItem item)
    {
        if (GetSFXKeyByItem(item) is { } sound)
            audioManager.PostEvent(sound, audioManager.Node);
    }
}
