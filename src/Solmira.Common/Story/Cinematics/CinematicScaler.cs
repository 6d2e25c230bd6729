namespace Solmira.Common.Story.Cinematics;

/// <summary>
/// Fits a cinematic's frame to the shape of the window, and moves the camera where that shape would hide some of what
/// the shot is about. It lies on a node that covers the window.
/// </summary>
internal sealed class CinematicScaler : Component
{
    private const float EDGE = 10;

    /// <summary>A caption of one line, and what lies below it.</summary>
    private const float CAPTION_HEIGHT = 140;

    internal required Node m_container;
    internal required CinematicStage m_stage;
    internal required Vector2 m_referenceSize;

    /// <summary>The scale in a window of the reference's shape.</summary>
    internal required float m_margin;

    protected override void OnLateUpdate()
    {
        var window = Node.Size;
        var stretch = window.X / window.Y / (m_referenceSize.X / m_referenceSize.Y);

        // In a narrower window the canvas grows taller instead of narrower, so the frame must grow there too.
        var scale = m_margin * MathF.Max(stretch, 1 / stretch);
        var place = Vector2.Zero;
        if (m_stage.CurrentShot is { } shot)
            (scale, place) = Aim(shot, scale, Rect.Around(Vector2.Zero, window));
        m_container.LocalScale = new Vector2(scale);
        m_container.LocalPosition = place;
    }

    /// <summary>Steps back and turns no further than it must, and never shows what lies beside the backdrop.</summary>
    private static (float Scale, Vector2 Place) Aim(Shot shot, float scale, Rect window)
    {
        var free = Rect.Between(window.Min + new Vector2(EDGE, CAPTION_HEIGHT), window.Max - new Vector2(EDGE));
        var fitting = free.Size / shot.Subject.Size;
        var covering = window.Max / Vector2.Min(shot.Backdrop.Max, -shot.Backdrop.Min);
        scale = MathF.Min(scale, MathF.Max(MathF.Min(fitting.X, fitting.Y), MathF.Max(covering.X, covering.Y)));

        var place = Vector2.Min(Vector2.Zero, free.Max - shot.Subject.Max * scale);
        place = Vector2.Max(place, free.Min - shot.Subject.Min * scale);
        return (
            scale,
            Vector2.Clamp(
                place,
                Vector2.Min(Vector2.Zero, window.Max - shot.Backdrop.Max * scale),
                Vector2.Max(Vector2.Zero, window.Min - shot.Backdrop.Min * scale)
            )
        );
    }
}

/// <summary>Where the stage now has a backdrop, and the part of it that must be seen.</summary>
internal readonly record struct Shot(Rect Backdrop, Rect Subject);
