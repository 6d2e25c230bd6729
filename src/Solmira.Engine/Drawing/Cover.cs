namespace Solmira.Engine.Drawing;

/// <summary>
/// A large picture that hid much of what lies behind it in the last frame, as a screen's scenery hides the world. While it
/// stands still, what it hides need not be drawn.
/// </summary>
/// <param name="Index">Its place in the draw list.</param>
/// <param name="Area">The pixels of the surface that it fills without a gap.</param>
internal readonly record struct Cover(int Index, Cover.State Look, Rect Area)
{
    private const float LEAST_SHARE = 0.2f;

    /// <summary>Null if the entry does not hide enough to matter, or may do so in this frame only.</summary>
    public static Cover? Of(int index, in DrawEntry entry, Rect filled, Rect window) =>
        filled.Width * filled.Height > window.Width * window.Height * LEAST_SHARE && State.Of(entry) is { } look
            ? new Cover(index, look, filled.Inflate(-1))
            : null;

    public bool Stands(ListView<DrawEntry> entries) =>
        Index < entries.Count && State.Of(entries[Index]) is { } look && look == Look;

    /// <summary>All that decides which pixels a picture on the screen fills.</summary>
    internal readonly record struct State(
        Image Image,
        Sprite? Sprite,
        Rect Rect,
        Matrix3x2 Place,
        float Alpha,
        Vector2 Screen
    )
    {
        public static State? Of(in DrawEntry entry) =>
            entry is { Camera: null, Mask: null, Visual: Image { Look: null, FillAmount: 1 } image }
                ? new State(
                    image,
                    image.Sprite,
                    image.Node.Rect,
                    image.Node.WorldMatrix,
                    entry.Alpha,
                    Runtime.Current.ScreenSize
                )
                : null;
    }
}
