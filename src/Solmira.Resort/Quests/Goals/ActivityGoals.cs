using Solmira.Resort.Activities.CleanUp;

namespace Solmira.Resort.Quests.Goals;

/// <summary>Nothing that is cleared comes back, so it credits what the player's land no longer has.</summary>
[StoredAs("CleanFixableGoal")]
internal sealed class CleanFixableGoal() : CountingGoal<OnFixedFixableSignal>(GoalType.CLEAN_FIXABLE)
{
    [Inject]
    private readonly FixableService m_fixableService = null!;

    protected override Sprite? Icon => m_assetService.GetIcon(GoalAssets.FIXABLE);

    protected override void StartRetroactiveStatus() =>
        DoneQuantity = Math.Max(DoneQuantity, Quantity - m_fixableService.OnOpenLand.Count());
}
