using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Spells;

/// <summary>Applies a skill's effects to units, with no caster. Nothing calls this yet.</summary>
internal sealed class ApplyEffectTutorialStep(
    string skillKey,
    ApplyEffectTutorialStep.AffectUnits affectUnits,
    string characterKey = ""
) : InstantTutorialStep
{
    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly BattleEffectsManager m_effectsManager = null!;

    public enum AffectUnits
    {
        AllEnemies,
        AllAllies,
        AllUnits,
        Character,
    }

    protected override void Execute()
    {
        List<BattleUnit> units = affectUnits switch
        {
            AffectUnits.AllEnemies => m_unitManager.Enemies,
            AffectUnits.AllAllies => m_unitManager.Allies,
            AffectUnits.AllUnits => [.. m_unitManager.AllUnits],
            _ => m_unitManager.GetBattleUnitByKey(characterKey) is { } character ? [character] : [],
        };
        foreach (var unit in units)
            m_effectsManager.ExecuteSkill(skillKey, null, unit, BattleEffectContext.Tutorial);
    }
}
