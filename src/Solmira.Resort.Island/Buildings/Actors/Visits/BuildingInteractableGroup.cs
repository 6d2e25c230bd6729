using Solmira.Resort.Buildings.Actors.Walking;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>The round patch of ground about its node, where the places on that node receive guests.</summary>
internal sealed class BuildingInteractableGroup : Component, IBuildingInteractableGroup
{
    /// <summary>A little over a cell each way, as the map foreshortens it.</summary>
    private static readonly Vector2 s_radii = new(1.45f, 0.85f);

    [Inject]
    private readonly CharacterInteractionManager m_characterInteractionManager = null!;

    private List<IBuildingInteractable> m_interactables = [];

    public bool Contains(Vector2 point) => ((point - Node.Position) / s_radii).LengthSquared() <= 1;

    public IBuildingInteractable? GetAvailableInteractable(ActorView actorView) =>
        m_interactables.DrawFor(actorView, isByManager: false);

    public bool HasInteractable(IBuildingInteractable interactable) => m_interactables.Contains(interactable);

    protected override void OnStart()
    {
        m_interactables = [.. Node.Components.OfType<IBuildingInteractable>()];
        m_characterInteractionManager.Areas.Add(this);
    }

    protected override void OnDestroy() => m_characterInteractionManager.Areas.Remove(this);
}
