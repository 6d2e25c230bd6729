using Solmira.Common.Core.Audio;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Asks for the sound of a tablet or a tool that is picked up.</summary>
internal sealed class RuinsSoundService(AudioManager audioManager)
{
    public static string? GetSFXKeyByItem(IItem item) =>
        item.Id switch
        {
            222 => "play_item_collect_bronze_tablet",
            223 => "play_item_collect_silver_tablet",
            224 => "play_item_collect_gold_tablet",
            225 => "play_item_collect_emerald_tablet",
            (int)ItemID.Pickaxe => "play_item_collect_pickaxe",
            (int)ItemID.Dynamite => "play_item_collect_dynamite",
            (int)ItemID.Tnt => "play_item_collect_tnt",
            _ => null,
        };

    public void PlayByItem(IItem item)
    {
        if (GetSFXKeyByItem(item) is { } sound)
            audioManager.PostEvent(sound, audioManager.Node);
    }
}
