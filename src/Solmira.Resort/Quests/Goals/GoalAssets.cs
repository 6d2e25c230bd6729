using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Quests.Goals;

/// <summary>The pictures of the goals that are about no item or building.</summary>
internal static class GoalAssets
{
    public const string PRODUCE_ANYTHING = "generic[produce_anything_goal_icon]";
    public const string CARGO_SHIP_BOX = "generic[cargo_ship_box_icon]";
    public const string NEIGHBORHOOD = "generic[neighborhood_icon]";
    public const string FIXABLE = "generic[fixable_icon]";
    public const string HUD_TRADING_POST = "hud_TradingPost";
    public const string HUD_CARGO_SHIP = "hud_cargoship";
    public const string DEALER_KEY = "drug_dealer";
    public const string TEMPLE_KEY = "temple_ruins";
    private const string APPEAL = "generic[icon_appeal]";

    public static void Register(AssetCatalogue catalogue)
    {
        Add($"UI/Icons/{PRODUCE_ANYTHING}", "factory");
        Add($"UI/Icons/{CARGO_SHIP_BOX}", "storage");
        Add($"UI/Icons/{NEIGHBORHOOD}", "land");
        Add($"UI/Icons/{FIXABLE}", "broom");
        Add($"UI/Icons/{APPEAL}", "appeal");
        Add(HudPath(HUD_TRADING_POST), "trade");
        Add(HudPath(HUD_CARGO_SHIP), "cargo");

        void Add(string path, string icon) => catalogue.Add(AssetService.ROOT + path, Art.Get($"resort/icons/{icon}"));
    }

    /// <summary>A plain sign for a type of building.</summary>
    public static Sprite SignOf(BuildingType type)
    {
        var icon = type switch
        {
            BuildingType.Storage or BuildingType.Storage_Placebo => "warehouse",
            BuildingType.Factory or BuildingType.Workshop => "factory",
            BuildingType.Decoration => "decoration",
            BuildingType.Cargo_Ship => "cargo",
            BuildingType.Trading_Post => "trade",
            BuildingType.Attraction => "attraction",
            BuildingType.Daily_Task => "survey",
            BuildingType.Party_Room => "party",
            BuildingType.Regatta => "ribbon",
            BuildingType.Drug_Dealer => "tag",
            BuildingType.Technology_Center => "special",
            BuildingType.Ruin => "ruin",
            _ => "house",
        };
        return Art.Get($"resort/icons/{icon}");
    }

    private static string HudPath(string name) => $"UI/Screens/HUD/Sprites[{name}]";

    extension(AssetService assets)
    {
        public Sprite? GetAppealIcon() => assets.GetIcon(APPEAL);

        public Sprite? GetHudSprite(string hudSprite) => assets.GetSprite(HudPath(hudSprite));
    }
}
