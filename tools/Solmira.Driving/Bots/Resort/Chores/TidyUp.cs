using Solmira.Resort.Economy.Features;
using Solmira.Resort.World.CleanUp;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Clears the fixables that it can afford. Axes go to new land first.</summary>
internal sealed class TidyUp(GameDriver game, Plan plan) : IChore
{
    /// <summary>One that a new building hides is not tried again before the next start.</summary>
    private readonly HashSet<FixableView> m_tried = [];

    public bool TryDo()
    {
        if (
            !game.Resolve<FeatureManager>().IsFeatureUnlocked(FeatureKeys.FIXABLE)
            || game.Fixables.Find(IsWorthIt) is not { } fixable
        )
            return false;
        m_tried.Add(fixable);
        game.ClearFixable(fixable);
        game.Until(() => !fixable.Exists(), 1);
        return true;
    }

    private bool IsWorthIt(FixableView view) =>
        !m_tried.Contains(view)
        && view.Behaviour?.Model is { } model
        && plan.Savings.Allow(model.Requirements)
        && game.Resolve<IRewardService>().CanClaim(model.Rewards);
}
