using Solmira.Campaign.Battle.Units.Hud;
using Solmira.Campaign.Battle.Units.Targets;

namespace Solmira.Campaign.Battle.Units;

/// <summary>Binds the units' services, and registers their status icons.</summary>
internal sealed class BattleUnitsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleUnitManager>();
        container.Bind<BattleUnitLevel>();
        container.BindComponent<BattleBehaviour>();
        container.BindComponent<TargetManager>();
        InstallStateIcons(container, new IconDictionary());
    }

    private static void InstallStateIcons(Container container, IconDictionary icons)
    {
        container.BindInstance(icons);
        AssetCatalogue.Current.Map(AssetService.ROOT + UnitAssets.STATE_ICON_PATH, FindIcon);
        AssetCatalogue.Current.AddTemplate(
            AssetService.ROOT + UnitAssets.DEFAULT_STATE_ICON_PATH,
            () => EffectIcon.Template(new IconData(IconEffectType.None, "icons/question"))
        );

        Func<Node>? FindIcon(string state) =>
            Enum.TryParse<IconEffectType>(state, ignoreCase: true, out var type) && icons.GetIcon(type) is { } art
                ? () => EffectIcon.Template(art)
                : null;
    }
}

/// <summary>Finds a unit's template and rig by the prefab key of its record.</summary>
internal static class UnitAssets
{
    public const string TEMPLATE_PATH = "Battle/Characters/{0}/{0}.prefab";
    public const string STATE_ICON_PATH = "Battle/StatesIcons/{0}Icon.prefab";
    public const string DEFAULT_STATE_ICON_PATH = "Battle/StatesIcons/DefaultStateIcon.prefab";

    /// <summary>A complete address, for an <see cref="AddressableSpineView"/>.</summary>
    public static string GetCharacterSpinePath(this AssetService _, BattleUnitData unitData) =>
        $"{unitData.PrefabKey}_battle_SkeletonData";

    public static Func<Node>? GetBattleUnit(this AssetService assets, string characterName)
    {
        var template = assets.GetTemplate(string.Format(TEMPLATE_PATH, characterName));
        if (template is null)
            Log.Error($"{characterName} is null prefab");
        return template;
    }

    /// <summary>
    /// The icon of a status, named as in <see cref="IconEffectType"/>; for any other name, a question mark. Nothing calls
    /// this yet.
    /// </summary>
    public static Func<Node>? GetStageIconPrefab(this AssetService assets, string stateName) =>
        assets.GetTemplate(string.Format(STATE_ICON_PATH, stateName)) ?? assets.GetTemplate(DEFAULT_STATE_ICON_PATH);
}
