using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Actors.Walking;

/// <summary>Keeps a number of guests strolling on the island, and moves them every frame.</summary>
internal sealed class Actor3DSpawnManager : Component
{
    private const string STREET_TILE = "street.tile";

    /// <summary>One newcomer in so many starts on a street.</summary>
    private const int STREET_ODDS = 5;

    private const float EARSHOT = 9;
    private const float CHEERING_SECONDS = 2.7f;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    private readonly List<ActorView> m_spawnedActors = [];
    private readonly List<string> m_unseenLooks = [];

    /// <summary>The number that a refresh to -1 brings. Nothing calls this yet.</summary>
    public int VisitorsOverrideAmount { get; set; }

    public Node CharactersContainer => Node;

    /// <summary>The strollers, oldest first. The attractions' guests are not among them.</summary>
    public IReadOnlyList<ActorView> SpawnedActors => m_spawnedActors;

    public static Node Template() => new Node("Guests").With(new Actor3DSpawnManager());

    /// <summary>The newest leave first. Nobody comes while there is nowhere to stand.</summary>
    public void RefreshCharacters(int totalCharacters)
    {
        var total = totalCharacters == -1 ? VisitorsOverrideAmount : totalCharacters;
        while (m_spawnedActors.Count > Math.Max(total, 0))
        {
            m_spawnedActors[^1].Node.Destroy();
            m_spawnedActors.RemoveAt(m_spawnedActors.Count - 1);
        }

        var streets = m_buildingService.BuildingViews.Where(IsOpenStreet).ToList();
        while (m_spawnedActors.Count < total && GetRandomPosition(streets) is { } position)
        {
            var guest = GetRandomNewCharacter(isAttractionCharacter: false);
            guest.Node.Name += m_spawnedActors.Count;
            guest.Node.Position = position;
            m_spawnedActors.Add(guest);
        }
    }

    public ActorView GetRandomNewCharacter(bool isAttractionCharacter)
    {
        var guest = m_instantiator.Instantiate<ActorView>(ActorView.Template(DrawLook()), Node);
        guest.Init(isAttractionCharacter);
        return guest;
    }

    /// <summary>Those who stroll near by stop, turn to the place, and cheer for a moment.</summary>
    public void CheerAt(Vector2 place)
    {
        foreach (var guest in m_spawnedActors)
            if (
                guest is { IsFree: true, CanMoveToPath: true }
                && Vector2.Distance(guest.Node.Position, place) < EARSHOT
            )
                guest.StartRoutine(Cheer(guest, place));
    }

    protected override void OnCreate()
    {
        Listen<OnPlaceBuildingSignal>(m_neighborhoodService.OnBuildingPlaced);
        Listen<OnRibbonCutSignal>(cut => CheerAt(cut.Place));
    }

    protected override void OnUpdate()
    {
        foreach (var guest in m_spawnedActors)
            if (guest.Exists())
                guest.UpdateCustom();
    }

    private static IEnumerator<Wait> Cheer(ActorView guest, Vector2 place)
    {
        yield return Wait.Seconds(Rng.Range(0, 0.4f));
        guest.LookAtTarget(place);
        guest.SetAnimation(CharacterAnimations.Cheering);
        yield return Wait.Seconds(CHEERING_SECONDS);
        if (guest.CurrentAnimation == CharacterAnimations.Cheering)
            guest.SetAnimation(CharacterAnimations.Idle);
    }

    /// <summary>Nobody has a double before there is one of each kind.</summary>
    private string DrawLook()
    {
        if (m_unseenLooks is [])
            m_unseenLooks.AddRange(ActorView.Looks);
        var look = Rng.Pick(m_unseenLooks);
        m_unseenLooks.Remove(look);
        return look;
    }

    private bool IsOpenStreet(BuildingView view) =>
        view is { IsDestroyed: false, IsoTile.Guid: STREET_TILE }
        && m_neighborhoodService.CanActorMoveTo(m_tilemap.WorldToCell(view.Node.Position));

    /// <param name="streets">Loses the piece that is chosen.</param>
    private Vector2? GetRandomPosition(List<BuildingView> streets)
    {
        if (Rng.Range(0, STREET_ODDS) != 0 || streets is [])
            return m_neighborhoodService.GetRandomAvailablePositionToActors() is { } cell
                ? m_tilemap.GetCellCenterWorld(cell)
                : null;
        var street = Rng.Pick(streets);
        streets.Remove(street);
        return street.Node.Position + street.FootprintCenter;
    }
}
