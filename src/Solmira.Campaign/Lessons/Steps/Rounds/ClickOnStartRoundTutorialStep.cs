using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

/// <summary>Points at the ready button until it is pressed. An unlocked player may prepare as they like first.</summary>
internal sealed class ClickOnStartRoundTutorialStep(bool unlockPlayer = false)
    : TutorialStep<OnBattleReadyClickedSignal>
{
    [Inject]
    private readonly BattleReadyView m_readyView = null!;

    /// <inheritdoc cref="TutorialPointer.Data.Offset"/>
    public Vector2 PointerOffset { get; init; }

    protected override void OnStart()
    {
        if (unlockPlayer)
            LockManager.Unlock();
        var button = m_readyView.ReadyButton.Node;
        Point(new(button, PointerDirection.Right) { Offset = PointerOffset }, [button]);
    }

    protected override void OnComplete(OnBattleReadyClickedSignal? signal) => LockManager.Lock();
}
