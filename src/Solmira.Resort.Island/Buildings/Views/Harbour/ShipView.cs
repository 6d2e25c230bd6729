using Solmira.Common.Core.Audio;

namespace Solmira.Resort.Buildings.Views.Harbour;

/// <summary>A cargo ship at its pier, sailing out or coming home. Each voyage is shown once.</summary>
internal sealed class ShipView : Component
{
    private const string IDLE = "Idle";
    private const string GOING = "ShipGoingAnimation";
    private const string ARRIVING = "ShipArrivingAnimation";
    private const float VOYAGE_SECONDS = 6;

    /// <summary>Where it is lost from sight: twelve cells out to sea.</summary>
    private static readonly Vector2 s_horizon = new(-10.3f, -6);
    private static readonly AudioEvent s_goingSound = new("play_cargo_ship_going");
    private static readonly AudioEvent s_returnSound = new("play_cargo_ship_return");

    internal required Animator m_animator;
    internal required SpriteRenderer m_renderer;
    internal required Int2 m_cell;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly BuildingsTilemapSort m_buildingsTilemapSort = null!;

    private bool m_alreadyAnimateGoing;
    private bool m_alreadyAnimateArriving;

    public static Node Template(Int2 cell)
    {
        var ship = new ShipView
        {
            m_animator = new Animator(),
            m_renderer = new AnimatedSprite(),
            m_cell = cell,
        };
        var events = new ShipAnimatorEventHolder(ship);
        ship.m_animator.Clip(IDLE, () => Tween.Call(() => ship.Sail(0)))
            .Clip(
                GOING,
                () => Tween.Value(0, 1, VOYAGE_SECONDS, ship.Sail).Ease(Ease.InSine).OnComplete(events.SetInvisible)
            )
            .Clip(
                ARRIVING,
                () => Tween.Value(1, 0, VOYAGE_SECONDS, ship.Sail).Ease(Ease.OutSine).OnComplete(events.Arrived)
            );
        return new Node("Ship").With(ship, events, ship.m_animator).Add(Berths.Part("Hull", ship.m_renderer));
    }

    public void SetIdle()
    {
        Play(IDLE, isFront: true);
        m_alreadyAnimateGoing = false;
    }

    public void PlayAnimation(bool isGoing)
    {
        if (isGoing ? m_alreadyAnimateGoing : m_alreadyAnimateArriving)
            return;
        m_alreadyAnimateArriving = false;
        SetAnimationTime(isGoing, 0);
        m_audioManager.PostEvent(isGoing ? s_goingSound : s_returnSound, Node);
    }

    /// <summary>Shows a voyage from part of the way.</summary>
    public void SetAnimationTime(bool isGoing, float percentage)
    {
        m_alreadyAnimateGoing |= isGoing;
        m_alreadyAnimateArriving |= !isGoing;
        Play(isGoing ? GOING : ARRIVING, isGoing, percentage / 100);
    }

    /// <summary>For a ship that left while the game was closed.</summary>
    public void SetAlreadyAnimatedState()
    {
        m_alreadyAnimateGoing = true;
        SetInvisible();
    }

    public void SetInvisible() => Node.SetActive(false);

    public void SetLayerAndOrder(string layer)
    {
        m_renderer.SortingLayer = layer;
        m_renderer.SortingOrder = m_buildingsTilemapSort.GetSortValueAt(m_cell);
    }

    private void Play(string state, bool isFront, float normalizedTime = 0)
    {
        Node.SetActive(true);
        m_renderer.Sprite = m_assetService.GetShipSprite(isFront);
        m_animator.Play(state, normalizedTime);
    }

    private void Sail(float share) =>
        (m_renderer.Node.LocalPosition, m_renderer.Alpha) = (s_horizon * share, MathX.Clamp01(4 * (1 - share)));
}

/// <summary>What the ends of a ship's clips call.</summary>
internal sealed class ShipAnimatorEventHolder(ShipView shipView) : Component
{
    public void Arrived() => shipView.SetIdle();

    public void SetInvisible() => shipView.SetInvisible();
}
