using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>Knows what guests can do and where they can go, and lends them thought balloons.</summary>
internal sealed class CharacterInteractionManager
{
    [Inject]
    private readonly GoToBuildingCharacterInteraction m_goToBuildingCharacterInteraction = null!;

    [Inject]
    private readonly WalkRandomlyCharacterInteraction m_walkRandomlyCharacterInteraction = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    private readonly List<CharacterBalloon> m_characterBalloons = [];

    public List<IBuildingInteractable> AvailableBuildingInteractions { get; } = [];

    /// <summary>The areas that a guest can walk into.</summary>
    public List<BuildingInteractableGroup> Areas { get; } = [];

    private ICharacterInteraction[] CharacterInteractions =>
        field ??= [m_goToBuildingCharacterInteraction, m_walkRandomlyCharacterInteraction];

    public IEnumerator<Wait> DoSomeInteraction(ActorView actorView) =>
        Rng.Pick(CharacterInteractions).Interact(actorView);

    public void InsertBuildingInteraction(IBuildingInteractable place) => AvailableBuildingInteractions.Add(place);

    public void RemoveBuildingInteraction(IBuildingInteractable place) => AvailableBuildingInteractions.Remove(place);

    public bool IsCrowded(CharacterBalloon balloon)
    {
        foreach (var other in m_characterBalloons)
            if (other.Node.IsActiveSelf && balloon.IsCrowdedBy(other))
                return true;
        return false;
    }

    public CharacterBalloon GetBalloonFromPool()
    {
        if (m_characterBalloons.Find(static balloon => !balloon.Node.IsActiveSelf) is { } unused)
            return unused;
        var made = m_instantiator.Instantiate<CharacterBalloon>(
            m_assetService.GetCharacterBalloon()!(),
            m_tilemap.Node
        );
        m_characterBalloons.Add(made);
        return made;
    }
}
