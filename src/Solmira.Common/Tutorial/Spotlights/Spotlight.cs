namespace Solmira.Common.Tutorial.Spotlights;

/// <summary>A shade on a canvas of its own, with its hole over what the player should look at. It takes no input.</summary>
internal abstract class Spotlight : Shade
{
    private const float FADE_SECONDS = 0.2f;

    protected readonly Node m_rect = new("Hole");

    private Action? m_place;
    private Vector2 m_placedFor;

    public bool IsShown => Node.IsActiveSelf;
    public Node CanvasRect => Node;
    public Canvas VignetteCanvas => Node.Get<Canvas>();

    // A width may be negative.
    public override Rect Hole =>
        Rect.Between(m_rect.AnchoredPosition + m_rect.Rect.Min, m_rect.AnchoredPosition + m_rect.Rect.Max);

    protected abstract float HeavyAlpha { get; }

    public Node Template(string name) =>
        new Node(name).With(new Canvas(), new CanvasGroup(), this).Add(m_rect).Hidden();

    public float GetDarknessAlpha(OverlayDarkness darkness) =>
        darkness switch
        {
            OverlayDarkness.Light => 0.25f,
            OverlayDarkness.Normal => 0.5f,
            OverlayDarkness.Heavy => HeavyAlpha,
            _ => 1,
        };

    public void SetOffset(Vector2 offset) => m_rect.AnchoredPosition += offset;

    /// <summary>Runs what sets the overlay: now, and again whenever the window changes its shape.</summary>
    public void KeepPlaced(Action place)
    {
        Node.SetActive(true);
        place();
        (m_place, m_placedFor) = (place, Node.Size);
    }

    public virtual void HideOverlay()
    {
        m_place = null;
        Node.SetActive(false);
    }

    protected void Show(Node? target, Vector2 size, Vector2 position, OverlayDarkness darkness, string overlayLayer)
    {
        Node.SetActive(true);
        VignetteCanvas.SortingLayer = overlayLayer;
        Color = Theme.Ink.WithAlpha(GetDarknessAlpha(darkness));
        m_rect.Size = size;
        m_rect.AnchoredPosition = target is null
            ? position
            : CameraService.GetWorldToScreenPosition(target, CanvasRect);
        m_place = null;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Node.Get<CanvasGroup>().TweenAlpha(1, FADE_SECONDS).From(0).Unscaled();
    }

    protected override void OnLateUpdate()
    {
        if (m_place is { } place && m_placedFor != Node.Size)
            KeepPlaced(place);
    }
}
