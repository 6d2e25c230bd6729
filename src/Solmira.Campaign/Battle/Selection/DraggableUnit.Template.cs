using Solmira.Campaign.Battle.AI;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Selection;

internal sealed partial class DraggableUnit
{
    /// <summary>Gives every rig the template of a whole unit.</summary>
    public static void Register(AssetCatalogue catalogue) =>
        catalogue.Map(
            AssetService.ROOT + UnitAssets.TEMPLATE_PATH,
            static prefabKey => CharacterAssets.FindRig(prefabKey) is { } rig ? () => Template(rig) : null
        );

    /// <summary>The body, the tree that decides for it, and the handle by which the player moves it.</summary>
    private static Node Template(Rig rig)
    {
        var body = BattleUnit.Template(rig);
        var unit = body.Get<BattleUnit>();
        return body.With(
            new UnitBlackboard(unit),
            UnitTree.Create(),
            new DraggableUnit { m_battleUnit = unit, m_colliderReference = unit.Collider }
        );
    }
}
