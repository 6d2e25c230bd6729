namespace Solmira.Engine.Drawing;

/// <summary>
/// The base of all that is drawn. Under a <see cref="Canvas"/> it follows the hierarchy and its own sorting layer and
/// order do not count; elsewhere a <see cref="Camera"/> shows it.
/// </summary>
public abstract class Visual : SortedComponent
{
    private Look? m_ownLook;
    private bool m_isListed;

    /// <summary>Raised with true when the visual comes into view and with false when it leaves it or is switched off.</summary>
    public event Action<bool> VisibilityChanged
    {
        add => Runtime.Current.Get<VisibilityWatch>().Add(this, value);
        remove => Runtime.Current.Get<VisibilityWatch>().Remove(this, value);
    }

    /// <summary>Multiplies everything that is drawn.</summary>
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    public Look? Look { get; set; }

    /// <summary>A look that no other visual has: on first use, a copy of <see cref="Look"/> that takes its place.</summary>
    public Look OwnLook =>
        Look is not null && ReferenceEquals(Look, m_ownLook)
            ? Look
            : Look = m_ownLook = Look is null ? new Look() : Look with { };

    /// <summary>Whether the pointer stops here instead of passing through.</summary>
    public bool IsPointerTarget
    {
        get;
        set
        {
            Resort(ref field, value);
            ListAsPointerTarget(value && IsActiveAndEnabled);
        }
    }

    /// <summary>What the visual covers, in its node's space.</summary>
    public virtual Rect LocalBounds => Node.Rect;

    /// <summary>What the visual covers, in the world.</summary>
    public Rect Bounds => LocalBounds.Transform(Node.WorldMatrix);

    /// <summary>Whether it is switched on and its bounds reach into the view, whether or not anything is ever drawn.</summary>
    public bool IsVisible => Runtime.Current.Get<Renderer>().EntryOf(this)?.IsInView ?? false;

    /// <summary>
    /// Null if the visual may look different in the next frame. One that stands still at the back of a zoomable world gives a
    /// number that only changes with its looks, and need not be drawn every time.
    /// </summary>
    protected internal virtual int? StillVersion => null;

    /// <summary>Whether its entry in the draw list still has an earlier layer or order.</summary>
    internal bool IsResorted { get; set; }

    public virtual bool HitTest(Vector2 localPoint) => LocalBounds.Contains(localPoint);

    /// <summary>May be called several times a frame, or never: it must change nothing that the game can see.</summary>
    protected internal abstract void Draw(Painter painter);

    protected override void OnEnable()
    {
        base.OnEnable();
        ListAsPointerTarget(IsPointerTarget);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ListAsPointerTarget(false);
    }

    private void ListAsPointerTarget(bool isListed)
    {
        if (m_isListed == isListed)
            return;
        m_isListed = isListed;
        if (isListed)
            Runtime.Current.Get<Renderer>().AddPointerTarget(this);
        else
            Runtime.Current.Get<Renderer>().RemovePointerTarget(this);
    }
}
