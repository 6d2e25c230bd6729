namespace Solmira.Engine.Drawing;

/// <summary>
/// A large picture that hid much of what lies behind it in the last frame, as a screen's scenery hides the world. While it
/// only moves and grows, what it hides need not be drawn.
/// </summary>
/// <param name="Index">Its place in the draw list.</param>
/// <param name="Part">What it fills without a gap, in the space of its node.</param>
internal readonly record struct Cover(int Index, Cover.State Look, Rect Part)
{
    private const float LEAST_SHARE = 0.2f;

    /// <summary>Null if the entry does not hide enough to matter, or may do so in this frame only.</summary>
    /// <param name="filled">The pixels that it has filled.</param>
    public static Cover? Of(int index, in DrawEntry entry, Rect filled, Rect window, in Matrix3x2 toSurface) =>
        filled.Width * filled.Height > window.Width * window.Height * LEAST_SHARE
        && State.Of(entry) is { } look
        && Matrix3x2.Invert(entry.Visual.Node.WorldMatrix * toSurface, out var toNode)
            ? new Cover(index, look, filled.Transform(toNode))
            : null;

    /// <summary>The pixels that it fills now, for certain; empty if it has changed or is turned.</summary>
    public Rect AreaNow(ListView<DrawEntry> entries, in Matrix3x2 toSurface)
    {
        if (Index >= entries.Count || State.Of(entries[Index]) != Look)
            return default;
        var place = Look.Image.Node.WorldMatrix * toSurface;
        return place is { M12: 0, M21: 0 } ? Part.Transform(place).Inflate(-1) : default;
    }

    /// <summary>All that decides which part of itself a picture on the screen fills.</summary>
    internal readonly record struct State(Image Image, Sprite? Sprite, Rect Rect, float Alpha, Vector2 Screen)
    {
        public static State? Of(in DrawEntry entry) =>
            entry is { Camera: null, Mask: null, Visual: Image { Look: null, FillAmount: 1 } image }
                ? new State(image, image.Sprite, image.Node.Rect, entry.Alpha, Runtime.Current.ScreenSize)
                : null;
    }
}
