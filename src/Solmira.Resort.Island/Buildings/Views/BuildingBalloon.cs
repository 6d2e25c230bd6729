using Solmira.Resort.World.Balloons;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Buildings.Views;

/// <summary>A pin on a building's roof, which says that something waits there. A tap on it is a tap on the building.</summary>
internal abstract class BuildingBalloon : Component, IOnLoadComplete
{
    public const string HAMMER_ICON = "resort/icons/hammer";
    private const string DRAG_OBJECT_SCREEN = "DragObject";

    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    protected Image m_balloon = null!;
    protected Image m_balloonIcon = null!;
    protected Node m_checkMark = null!;
    private Node m_hanging = null!;
    private StaysInView m_place = null!;

    public bool IsShown => m_balloon.Node.IsActive;

    /// <summary>The middle of its upper edge, in the world. Null while it does not show.</summary>
    public Vector2? Top => IsShown ? m_hanging.Get<Balloon>().Content.WorldRect.At(new Vector2(0.5f, 1)) : null;

    protected BuildingView View => field ??= Node.FindInParents<BuildingView>()!;

    /// <summary>On the player's land, while no building is being moved.</summary>
    protected bool IsInPlay =>
        m_neighborhoodManager.IsNeighborhoodUnlockedByActualPosition(View.Node.Position)
        && m_screenManager.GetLastScreen()?.Key != DRAG_OBJECT_SCREEN;

    public void OnLoadComplete() => ShouldShowBallon();

    protected abstract void ShouldShowBallon();

    protected override void OnStart()
    {
        Listen<OnScreenBeforeShowSignal>(ShouldShowBallon);
        Listen<OnScreenAfterHideSignal>(ShouldShowBallon);
        Listen<OnNeighborhoodUnlockedSignal>(ShouldShowBallon);
        Listen<OnBuildingUpgradeCompleteSignal>(ShouldShowBallon);
        ShouldShowBallon();
    }

    /// <summary>The roof is looked for each time, since a building grows with its level.</summary>
    protected void Show(bool isShown)
    {
        if (isShown)
            (Node.Position, m_place.Tether) = (
                View.Picture?.GetPoint("top") ?? View.CenterBuildingView(),
                View.SpriteRenderer
            );
        m_hanging.SetActive(isShown);
    }

    public Node Template(string? icon) => Template(icon, out _);

    protected Node Template(string? icon, out Node pin)
    {
        pin = Balloon.Pin(out m_balloon, out m_balloonIcon, out m_checkMark);
        m_hanging = Balloon.Holding(out _, pin).With(m_place = new StaysInView(pin)).Hidden();
        m_balloonIcon.Sprite = icon is null ? null : Art.Get(icon);
        m_checkMark.SetActive(false);
        return new Node(GetType().Name).Add(m_hanging).With(this);
    }
}
