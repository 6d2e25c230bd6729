using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>
/// What doors and seats share. It lies within a building's look, on a node at the entrance, and lets its guests go when
/// the building is lifted, hidden or given another look.
/// </summary>
internal abstract class InteractionHandler : Component, IBuildingInteractable
{
    [Inject]
    private readonly IEditMode m_editMode = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly CharacterInteractionManager m_characterInteractionManager = null!;

    /// <summary>In percent.</summary>
    public required int InteractionChance { get; init; }

    /// <summary>Why guests come, which decides what they think on their way.</summary>
    public string Occasion { get; init; } = "interaction";

    public abstract int CharacterLimit { get; }
    public string IconKey => BuildingView.ModelKey;
    public string TextKey => $"{BuildingView.ModelKey}.{Occasion}.thinking";
    public Node EntranceTarget => Node;

    protected BuildingView BuildingView => field ??= Node.FindInParents<BuildingView>()!;

    private bool IsModelBeingMoved =>
        m_editMode.IsInEditMode && m_editMode.Lifted?.Find<BuildingView>()?.ModelKey == BuildingView.ModelKey;

    public abstract void DoInteraction(ActorView actorView);

    public abstract void LeaveInteraction(ActorView actorView);

    public abstract void LeaveImmediate();

    public bool CanInteract(ActorView actorView, bool isByManager) =>
        IsActiveAndEnabled
        && !IsModelBeingMoved
        && !m_neighborhoodManager.IsLockedLand(BuildingView.Node.Position)
        && Admits(actorView, isByManager);

    public void InsertInteractableToManager() => m_characterInteractionManager.InsertBuildingInteraction(this);

    public void RemoveInteractableFromManager() => m_characterInteractionManager.RemoveBuildingInteraction(this);

    /// <summary>Takes the guest off their path and into the place's hands.</summary>
    protected static void Receive(ActorView guest)
    {
        guest.EnteredBuildingInteraction();
        guest.SetCanMoveToPathState(false);
        guest.SetOverrideRotationState(true);
    }

    protected abstract bool Admits(ActorView guest, bool isByManager);

    protected bool DrawChance() => Rng.Range(0, 101) <= InteractionChance;

    protected override void OnStart()
    {
        InsertInteractableToManager();
        Listen<OnEnterEditModeSignal>(lifted =>
        {
            if (lifted.BuildingObj == BuildingView.Node)
                LeaveImmediate();
        });
    }

    protected override void OnDisable() => LeaveImmediate();

    protected override void OnDestroy() => RemoveInteractableFromManager();
}
