using Solmira.Resort.Buildings.Actors.Walking;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>Sends its guest on one errand after another, and starts a visit when the guest walks into a place's area.</summary>
internal sealed class CharacterInteractionHandler : Component, IOnLoadComplete
{
    private const float LONGEST_FIRST_PAUSE = 2;

    /// <summary>The areas are looked through again after the guest has come this far.</summary>
    private const float STRIDE = 0.15f;

    [Inject]
    private readonly CharacterInteractionManager m_characterInteractionManager = null!;

    private readonly HashSet<BuildingInteractableGroup> m_areasAround = [];
    private Vector2 m_lastChecked;
    private Routine? m_routine;
    private bool m_isLoadCompleted;

    private ActorView ActorView => field ??= Node.Get<ActorView>();

    public void OnLoadComplete() => m_isLoadCompleted = true;

    protected override void OnCreate() => Listen<OnEndLoadingSignal>(OnLoadComplete);

    protected override void OnEnable() => m_routine = StartRoutine(Live());

    protected override void OnDisable() => m_routine?.Stop();

    protected override void OnUpdate()
    {
        // A visit leads through the areas of other places, which must neither take the guest over nor end it.
        if (ActorView.HasEnteredBuildingInteraction || Vector2.Distance(Node.Position, m_lastChecked) < STRIDE)
            return;
        m_lastChecked = Node.Position;
        m_areasAround.RemoveWhere(static area => area.IsDestroyed);
        foreach (var area in m_characterInteractionManager.Areas)
            if (!area.Contains(m_lastChecked))
                m_areasAround.Remove(area);
            else if (m_areasAround.Add(area) && !ActorView.HasEnteredBuildingInteraction)
                OnAreaEntered(area);
    }

    private IEnumerator<Wait> Live()
    {
        yield return Wait.Until(() => m_isLoadCompleted);
        yield return Wait.Seconds(Rng.Range(0, LONGEST_FIRST_PAUSE));
        while (true)
            yield return Wait.For(m_characterInteractionManager.DoSomeInteraction(ActorView));
    }

    private void OnAreaEntered(IBuildingInteractableGroup group)
    {
        if (ActorView.CurrentGoingInteraction is { } goal && !group.HasInteractable(goal))
            return;
        if (group.GetAvailableInteractable(ActorView) is { } place)
            place.DoInteraction(ActorView);
        else
            ActorView.LeaveInteraction();
    }
}
