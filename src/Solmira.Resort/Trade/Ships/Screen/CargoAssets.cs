namespace Solmira.Resort.Trade.Ships.Screen;

/// <summary>The pictures of the harbour's screen.</summary>
internal static class CargoAssets
{
    public const string FOLDER = "resort/places/harbour/";
    public const string TICK = FOLDER + "tick";

    private const string SHEET = "UI/Screens/CargoShip/Sprites";

    private static readonly Dictionary<string, string> s_pictures = new()
    {
        ["crate_received"] = "crate-received",
        ["crate_open"] = "crate-open",
        ["crate_closed"] = "crate-closed",
        ["CARGO-EMPTY"] = "deck-empty",
        ["CARGO-BOXES"] = "deck-laden",
    };

    public static void Register(AssetCatalogue catalogue)
    {
        foreach (var (name, picture) in s_pictures)
            catalogue.Add($"{AssetService.ROOT}{SHEET}[{name}]", Art.Get(FOLDER + picture));
    }

    /// <summary>Each lane's ship has a colour of its own.</summary>
    public static string OfLane(string picture, int lane) =>
        $"{FOLDER}{picture}-{lane % CargoShipService.MAX_LANES + 1}";

    extension(AssetService assets)
    {
        public Sprite? GetCargoShipBoxSprite(bool isOpened, bool isRewardCrate) =>
            assets.GetSprite(
                isRewardCrate ? $"{SHEET}[crate_received]"
                : isOpened ? $"{SHEET}[crate_open]"
                : $"{SHEET}[crate_closed]"
            );

        public Sprite? GetCargoShipShipScreenSprite(bool isEmpty) =>
            assets.GetSprite(isEmpty ? $"{SHEET}[CARGO-EMPTY]" : $"{SHEET}[CARGO-BOXES]");
    }
}
