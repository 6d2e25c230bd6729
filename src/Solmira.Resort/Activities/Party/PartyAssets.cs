using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Resort.Activities.Party;

/// <summary>The pictures of the party's screens and of its tent.</summary>
internal static class PartyAssets
{
    public const string FOLDER = "resort/places/party/";
    public const string CLAIM_BUTTON_KEY = "action_button";
    public const string CANT_CLAIM_BUTTON_KEY = "inactive_button";
    private const string CHECKED = "UI/Icons/generic[notification-ballon_check_status]";
    private const string CANCELLED = "UI/Screens/PartyRoomScreen/Sprites[cancel_checkmark]";

    public static void Register(AssetCatalogue catalogue)
    {
        Add(CHECKED, Art.Get(CargoAssets.TICK));
        Add(CANCELLED, Art.Get(FOLDER + "cross"));
        Add(ButtonPath(CLAIM_BUTTON_KEY), Theme.Piece("button", ButtonStyle.Primary));
        Add(ButtonPath(CANT_CLAIM_BUTTON_KEY), Theme.Piece("button", ButtonStyle.Stone));

        void Add(string path, Sprite picture) => catalogue.Add(AssetService.ROOT + path, picture);
    }

    private static string ButtonPath(string key) => $"UI/Screens/HUD/Sprites[{key}]";

    extension(AssetService assets)
    {
        public Sprite? GetStatusIcon(bool isChecked) => assets.GetSprite(isChecked ? CHECKED : CANCELLED);

        public Sprite? GetButtonSprite(string key) => assets.GetSprite(ButtonPath(key));
    }
}
