using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>Charges the first unit that walks in.</summary>
internal sealed class ModifierEnergyBoost() : ModifierBase(GridModifierKeys.ENERGY_BOOST), INodeOnStepOnModifier
{
    [Inject]
    private readonly BattleEffectsManager m_effectsManager = null!;

    private bool m_isSpent;

    public override string InterstitialKey => GridModifierKeys.ENERGY_BOOST;

    public void OnStepOnNode(BattleUnit unit)
    {
        if (m_isSpent)
            return;
        m_isSpent = true;
        View?.SetTrigger(ModifierView.SPEND);
        m_effectsManager.ExecuteSkill(
            GridModifierKeys.ENERGY_BOOST_SKILL,
            null,
            unit,
            BattleEffectContext.GridModifier
        );
    }
}
