using Solmira.Campaign.Battle.AI;

namespace Solmira.Campaign.Battle.Units;

/// <summary>Binds the units' services, and gives every rig a unit template.</summary>
internal sealed class BattleUnitsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleUnitManager>();
        container.BindComponent<BattleBehaviour>();
        container.BindComponent<TargetManager>();
        AssetCatalogue.Current.Map(AssetService.ROOT + UnitAssets.TEMPLATE_PATH, FindTemplate);
    }

    private static Func<Node>? FindTemplate(string prefabKey) =>
        CharacterAssets.FindRig(prefabKey) is { } rig ? () => BattleUnit.Template(rig) : null;
}

/// <summary>Finds a unit's template and rig by the prefab key of its record.</summary>
internal static class UnitAssets
{
    public const string TEMPLATE_PATH = "Battle/Characters/{0}/{0}.prefab";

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
}
