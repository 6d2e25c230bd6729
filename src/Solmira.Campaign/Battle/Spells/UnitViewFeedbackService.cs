using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Spells;

/// <summary>Dims and outlines units while the player aims a spell.</summary>
internal sealed class UnitViewFeedbackService(BattleUnitManager unitManager)
{
    private const float DIMMED = 0.5f;
    private const float OUTLINE_WIDTH = 8;

    private static readonly Color s_outlineColor = new(1, 235 / 255f, 4 / 255f);

    /// <summary>The living units that a spell of the player reaches.</summary>
    public List<BattleUnit> GetUnitsBasedOnRelativeTypeForPlayerSpell(BattleUnitRelativeType relativeType) =>
        unitManager.AllUnits.AliveUnits().ByType(BattleUnitType.Ally.RelativeType(relativeType));

    /// <summary>Dims every living unit but the given ones.</summary>
    public void HideUnits(List<BattleUnit>? excludeList = null)
    {
        foreach (var unit in unitManager.AllUnits.AliveUnits())
            unit.BattleUnitView.SkeletonAnimation.Alpha = excludeList?.Contains(unit) == true ? 1 : DIMMED;
    }

    public void ShowUnits() => ShowUnitsByType(BattleUnitRelativeType.All);

    public void ShowUnitsByType(BattleUnitRelativeType relativeType) =>
        HideUnits(GetUnitsBasedOnRelativeTypeForPlayerSpell(relativeType));

    public void SetUnitOutLine(BattleUnit unit) => Outline(unit, OUTLINE_WIDTH, s_outlineColor);

    public void DeactiveUnitOutline(BattleUnit unit) => Outline(unit, 0, Color.Clear);

    private static void Outline(BattleUnit unit, float width, Color color)
    {
        var look = unit.BattleUnitView.SkeletonAnimation.OwnLook;
        (look.OutlineWidth, look.OutlineColor) = (width, color);
    }
}
