namespace Solmira.Resort.Buildings.Powerups;

/// <summary>The pictures of the observatory and of power-ups.</summary>
internal static class PowerupAssets
{
    public const string FOLDER = "resort/places/observatory/";

    private const string LEVEL = "UI/Screens/TechnologyCenter/Sprite[THC-level_icon]";
    private const string BLUE_LEVEL = "UI/Screens/TechnologyCenter/Sprite[THC-level_blue_icon]";
    private const string BLUEPRINT = "UI/Screens/TechnologyCenter/Sprite[blueprint]";
    private const string NOTIFICATION = "UI/Icons/generic[notification-THC_update-available_icon]";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.Add(AssetService.ROOT + LEVEL, Art.Get(FOLDER + "level"));
        catalogue.Add(AssetService.ROOT + BLUE_LEVEL, Art.Get(FOLDER + "level-blue"));
        catalogue.Add(AssetService.ROOT + BLUEPRINT, Art.Get(FOLDER + "blueprint"));
        catalogue.Add(AssetService.ROOT + NOTIFICATION, Art.Get("resort/icons/flask"));
    }

    extension(PowerupType type)
    {
        /// <summary>How text keys and pictures spell it.</summary>
        public string Key => type.ToString().ToLowerInvariant();

        public Sprite Flask => Art.Get($"{FOLDER}flask-{type.Key}");

        public Sprite Icon =>
            Art.Get(
                type switch
                {
                    PowerupType.GainSoftCurrency => "icons/coin",
                    PowerupType.IncreaseXP => "resort/icons/xp",
                    PowerupType.DecreaseTime => "icons/clock",
                    _ => "resort/icons/shelf",
                }
            );
    }

    extension(AssetService assets)
    {
        public Sprite? GetUpgradeBuildingLevelIcon(bool canUpgrade) =>
            assets.GetSprite(canUpgrade ? LEVEL : BLUE_LEVEL);

        public Sprite? GetTHCBlueprintBackground() => assets.GetSprite(BLUEPRINT);

        public Sprite? GetTechnologyCenterNotificationIcon() => assets.GetSprite(NOTIFICATION);
    }
}
