using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>Burns every unit from when it walks in until it walks out.</summary>
internal sealed class ModifierBurningGround()
    : ModifierBase(GridModifierKeys.BURNING_GROUND),
        INodeOnStepOnModifier,
        INodeOnStepOffModifier
{
    [Inject]
    private readonly BattleEffectsManager m_effectsManager = null!;

    public override string InterstitialKey => GridModifierKeys.BURNING_GROUND;

    public void OnStepOnNode(BattleUnit unit) =>
        m_effectsManager.ExecuteSkill(GridModifierKeys.BURN_SKILL, null, unit, BattleEffectContext.GridModifier);

    public void OnStepOffNode(BattleUnit unit) => m_effectsManager.CancelSkill(GridModifierKeys.BURN_SKILL, unit);

    protected override void OnUpdate()
    {
        var state = Cell.IsAvailable() ? ModifierView.FREE : ModifierView.OCCUPIED;
        if (View is { } view && view.State != state)
            view.SetTrigger(state);
    }
}
