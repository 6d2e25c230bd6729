using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>Lit by the first unit that walks in; after its fuse it hits whoever is on its cell or beside it.</summary>
internal sealed class ModifierBomb() : ModifierBase(GridModifierKeys.BOMB), INodeOnStepOnModifier
{
    [Inject]
    private readonly BattleEffectsManager m_effectsManager = null!;

    [Inject]
    private readonly BattleEffectsDataManager m_effectsData = null!;

    private bool m_isSpent;

    public override string InterstitialKey => GridModifierKeys.BOMB;

    public void OnStepOnNode(BattleUnit unit)
    {
        if (m_isSpent)
            return;
        m_isSpent = true;
        if (m_effectsData.GetEffects(GridModifierKeys.BOMB_SKILL) is [var record, ..])
            StartRoutine(Explode(record.Delay));
    }

    private IEnumerator<Wait> Explode(float fuse)
    {
        View?.SetTrigger(ModifierView.IGNITE);
        yield return Wait.Seconds(fuse);
        View?.SetTrigger(ModifierView.SPEND);
        Hit(Cell);
        foreach (var neighbor in Cell.Neighbors)
            Hit(neighbor);
    }

    private void Hit(BattleGridNode cell)
    {
        if (cell.NodeUnit is { } unit)
            m_effectsManager.ExecuteSkill(GridModifierKeys.BOMB_SKILL, null, unit, BattleEffectContext.GridModifier);
    }
}
