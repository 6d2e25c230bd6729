using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Buildings.Attractions;

/// <summary>Switches an attraction between its idle and its working look, and seats a borrowed guest while it works.</summary>
internal abstract class AAttractionAnimationController : Component, IOnLoadComplete, IOnFriendLoadComplete
{
    public const string IDLE_ANIMATION_KEY = "idle";
    public const string WORKING_ANIMATION_KEY = "working";

    [Inject]
    private readonly AttractionCharacterService m_attractionCharacterService = null!;

    [Inject]
    private readonly Actor3DSpawnManager m_actor3DSpawnManager = null!;

    private readonly List<ActorView> m_activeCharacters = [];
    private BuildingView? m_buildingView;

    /// <summary>Without one the attraction works with nobody in it.</summary>
    public Node? CharacterPosition { get; set; }

    /// <summary>From the seat, as it is drawn: a mirrored building mirrors it.</summary>
    public Vector2 CharacterFacing { get; set; }
    public CharacterAnimations CharacterAnimation { get; set; }
    public int CharacterSortingOrderOffset { get; set; }

    /// <summary>Props, of which each animation shows some and hides the rest.</summary>
    public IReadOnlyList<AnimationDynamicObjectInfo> DynamicObjects { get; init; } = [];

    private IEnumerable<Node> AllDynamicObjects => DynamicObjects.SelectMany(info => info.ToEnableObjects);

    public static bool HasTheObjectOnTheState(Node[] objects, Node prop) => objects.Contains(prop);

    public void OnLoadComplete()
    {
        m_buildingView = Node.FindInParents<BuildingView>();
        if (m_buildingView is null)
            Enabled = false;
        else
            CheckCurrentState();
    }

    public void SetAnimationState(bool visible, Guid buildingGuid, string animation)
    {
        if (m_buildingView?.Building?.Id == buildingGuid)
            SetState(visible, animation);
    }

    /// <summary>Each call with true seats another guest, so pair it with one with false.</summary>
    public void SetState(bool state, string animation)
    {
        if (state)
        {
            GoToWorking(animation);
            PlayCharacterAnimation();
        }
        else
        {
            GoToIdle(animation);
            StopCharacterAnimation();
        }
    }

    public void CheckCurrentState() => SetState(false, IDLE_ANIMATION_KEY);

    public void SetObjectsState(string animation)
    {
        var shown = DynamicObjects.FirstOrDefault(info => info.Name == animation).ToEnableObjects ?? [];
        foreach (var prop in AllDynamicObjects)
            prop.SetActive(HasTheObjectOnTheState(shown, prop));
    }

    public void DisableAllDynamicObjects()
    {
        foreach (var prop in AllDynamicObjects)
            prop.SetActive(false);
    }

    public void PlayCharacterAnimation()
    {
        if (CharacterPosition is not { IsActive: true })
            return;
        var guest = m_attractionCharacterService.GetCharacter();
        guest.Node.SetActive(true);
        guest.Node.SetParent(CharacterPosition);
        guest.Node.LocalPosition = Vector2.Zero;
        guest.m_animator.Face(CharacterFacing);
        m_activeCharacters.Add(guest);
        StartRoutine(Pose(guest));
    }

    public void StopCharacterAnimation()
    {
        StopAllRoutines();
        foreach (var guest in m_activeCharacters.Where(guest => guest.Exists()))
        {
            guest.SortAgent.ResetDefaultOffset();
            guest.Node.SetActive(false);
            guest.Node.SetParent(m_actor3DSpawnManager.CharactersContainer);
        }
        m_activeCharacters.Clear();
    }

    protected abstract void GoToIdle(string animation);

    protected abstract void GoToWorking(string animation);

    protected override void OnCreate()
    {
        Listen<OnEnterEditModeSignal>(lifted =>
        {
            if (lifted.BuildingObj == m_buildingView?.Node)
                StopCharacterAnimation();
        });
        Listen<OnExitEditModeSignal>(left => SetAnimationState(false, left.BuildingGuid, IDLE_ANIMATION_KEY));
    }

    // The map is numbered anew whenever anything is put on it.
    protected override void OnUpdate() => m_activeCharacters.ForEach(static guest => guest.UpdateCustom());

    // A hidden guest counts as free, and must not be lent out while still seated here.
    protected override void OnDisable() => StopCharacterAnimation();

    private IEnumerator<Wait> Pose(ActorView guest)
    {
        yield return Wait.Frame;
        yield return Wait.EndOfFrame;
        guest.SetAnimation(CharacterAnimation);
        guest.SortAgent.SumOffset(CharacterSortingOrderOffset);
        guest.SortAgentUpdate(forceUpdate: true);
    }

    public readonly record struct AnimationDynamicObjectInfo(string Name, Node[] ToEnableObjects);
}
