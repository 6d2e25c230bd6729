using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Lessons.Steps.Residents;

/// <summary>Has one more resident join the resort.</summary>
internal sealed class RewardActorTutorialStep(int actorId) : InstantTutorialStep
{
    [Inject]
    private readonly IRewardService m_rewardService = null!;

    protected override void Execute() =>
        m_rewardService.Claim(
            new ActorUnlockReward(actorId),
            new RewardClaimerInfo(Vector2.Zero, ActionType.Tutorial, AnalyticsOrigin.None)
        );
}

/// <summary>Flies to a resident who is on the map.</summary>
internal sealed class MoveCameraToActorTutorialStep(int actorId) : TutorialStep
{
    private static readonly Vector2 s_overhead = new(0, 3);

    [Inject]
    private readonly ActorService m_actorService = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    protected override void OnStart()
    {
        if (m_actorService.GetActorView(actorId) is { IsDestroyed: false } view)
            m_cameraManager.MoveAndZoom(
                view.Node.Position + s_overhead,
                CameraZoom.Near,
                IfStillRunning(CompleteStep),
                CameraTweenSpeed.Slow
            );
        else
            ForceComplete();
    }
}

/// <summary>Has a resident on the map clicked, who answers with a screen.</summary>
internal sealed class ClickOnActorTutorialStep(int actorId) : TutorialStep<OnScreenBeforeShowSignal>
{
    [Inject]
    private readonly ActorService m_actorService = null!;

    protected override void OnStart()
    {
        if (m_actorService.GetActorView(actorId) is { IsDestroyed: false } view)
            PointOut(MapPointing.DownTo(view.Node));
        else
            GiveUp($"The resident {actorId} is not on the map");
    }
}
