using Solmira.Resort.Activities.Party;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.CleanUp;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>Taps any fixable of the land in view, a free one if it can, or else the first that the player can reach.</summary>
internal sealed class CleanFixableGoTo : GoTo<CleanFixableGoal>
{
    private const float PAUSE_SECONDS = 0.2f;

    [Inject]
    private readonly FixableService m_fixableService = null!;

    public override void ExecuteGoTo()
    {
        var nearby = m_fixableService.GetNearbyFixables().ConvertAll(found => found.View);
        var free = nearby.FindAll(view => view.Behaviour?.Model.Requirements is []);
        var candidates = free is [] ? nearby : free;
        var target = candidates is [] ? m_fixableService.OnOpenLand.FirstOrDefault() : Rng.Pick(candidates);
        if (target is null)
        {
            ShowDialog(new(HELP + "clean_fixable", null), onAfterHide: null);
            return;
        }
        m_cameraManager.MoveAndZoom(
            target.Node.Position + new Vector2(0, target.SpriteRenderer.Bounds.Size.Y),
            CameraZoom.Near,
            () => Coroutiner.DoCoroutine(Tap(target)),
            CameraTweenSpeed.Slow
        );
    }

    private static IEnumerator<Wait> Tap(FixableView target)
    {
        yield return Wait.RealSeconds(PAUSE_SECONDS);
        if (target.Exists())
            target.Behaviour?.OnViewClicked();
    }
}

internal sealed class StartPartyGoTo() : FeatureGoTo<StartPartyGoal>(PartyRoomManager.KEY);

internal sealed class StartFullPartiesGoTo() : FeatureGoTo<StartFullPartiesGoal>(PartyRoomManager.KEY);

internal sealed class FillPartyRoomCrateGoTo() : FeatureGoTo<FillPartyRoomCrateGoal>(PartyRoomManager.KEY);
