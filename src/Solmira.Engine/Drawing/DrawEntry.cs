namespace Solmira.Engine.Drawing;

/// <summary>A place in the drawing order; greater is further in front.</summary>
/// <param name="Layer">An index into <see cref="Renderer.SortingLayers"/>.</param>
public readonly record struct SortKey(int Layer, bool IsOnScreen, int Order) : IComparable<SortKey>
{
    public int CompareTo(SortKey other) =>
        Layer != other.Layer ? Layer.CompareTo(other.Layer)
        : IsOnScreen != other.IsOnScreen ? IsOnScreen.CompareTo(other.IsOnScreen)
        : Order.CompareTo(other.Order);
}

/// <summary>One visual of the draw list, with all above it that decides how it is shown.</summary>
public readonly record struct DrawEntry
{
    public Visual Visual { get; internal init; }

    /// <summary>Null on a screen canvas.</summary>
    public Camera? Camera { get; internal init; }

    /// <summary>The nearest canvas; null for a visual of the world.</summary>
    public Canvas? Canvas { get; internal init; }
    public SortKey Order { get; internal init; }

    /// <summary>The visual's alpha with that of its groups.</summary>
    public float Alpha => Visual.Alpha * (Group?.TotalAlpha ?? 1);

    /// <summary>The upright bounds on the screen of what the masks and the window leave of the visual.</summary>
    public Rect ScreenRect =>
        (Mask is null ? Visual.Bounds : Visual.Bounds.Intersect(Mask.Window))
            .Transform(ToScreen)
            .Intersect(new Rect(Vector2.Zero, Runtime.Current.ScreenSize));

    public bool IsInView => !ScreenRect.IsEmpty;

    /// <summary>In view and not faded out.</summary>
    public bool IsShown => Alpha > 0.01f && IsInView;

    /// <summary>A pointer target that no group opens to the pointer.</summary>
    public bool TakesPointer => Visual.IsPointerTarget && Group is not { LetsPointerThrough: true };

    internal Mask? Mask { get; init; }
    internal CanvasGroup? Group { get; init; }

    /// <summary>Keeps the sort stable.</summary>
    internal int Sequence { get; init; }

    internal Matrix3x2 ToScreen => Camera?.ToScreen ?? Matrix3x2.Identity;

    /// <summary>Whether the pointer at a screen point stops on this visual.</summary>
    public bool IsHit(Vector2 screenPoint)
    {
        if (!TakesPointer || !Matrix3x2.Invert(Visual.Node.WorldMatrix, out var toLocal))
            return false;
        var point = Camera?.ScreenToWorld(screenPoint) ?? screenPoint;
        return Visual.HitTest(Vector2.Transform(point, toLocal)) && (Mask?.Contains(point) ?? true);
    }
}
