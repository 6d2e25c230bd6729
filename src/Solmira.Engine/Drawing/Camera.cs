namespace Solmira.Engine.Drawing;

/// <summary>
/// An orthographic view of the world, centred on its node. Screen points are pixels from the bottom left corner;
/// viewport points run from 0 to 1.
/// </summary>
public sealed class Camera : DrawingComponent
{
    /// <summary>The enabled camera of the lowest <see cref="Depth"/>, if there is one.</summary>
    public static Camera? Main => Runtime.Current.Get<Renderer>().Cameras is [var first, ..] ? first : null;

    /// <summary>Half the height of the view in units. The default shows the design's 1080 pixels.</summary>
    public float Size { get; set; } = 5.4f;

    /// <summary>If set, replaces <see cref="Size"/>: the view is the smallest that holds an area this wide and high.</summary>
    public Vector2? Fit { get; set; }

    /// <summary>
    /// Set it on a main camera that roams and zooms over a large world. Its art is then painted ahead and in the
    /// background, for a few steps of zoom instead of pixel for pixel.
    /// </summary>
    public bool IsZoomable { get; init; }

    /// <summary>How far the drawings with <c>data-quiet</c> step back, from 0 to 1. Only a crowd needs all of it.</summary>
    public float Quietness { get; set; } = 1;

    /// <summary>The main camera's fills whatever nothing covers.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>The node layers that it shows; null for all. Of several cameras, the first that can shows a node.</summary>
    public IReadOnlySet<string>? Layers
    {
        get;
        set => Resort(ref field, value);
    }

    public int Depth
    {
        get;
        set => Resort(ref field, value);
    }

    public float PixelsPerUnit =>
        Fit is { } fit ? MathF.Min(Screen.X / fit.X, Screen.Y / fit.Y) : Screen.Y / (2 * Size);

    /// <summary>The part of the world that is on screen.</summary>
    public Rect View => Rect.Around(Node.Position, Screen / PixelsPerUnit);

    internal Matrix3x2 ToScreen =>
        Matrix3x2.CreateScale(PixelsPerUnit) with
        {
            Translation = WorldToScreen(Vector2.Zero),
        };

    private static Vector2 Screen => Runtime.Current.ScreenSize;

    public bool Shows(Node node) => Layers?.Contains(node.Layer) ?? true;

    public Vector2 WorldToScreen(Vector2 point) => (point - Node.Position) * PixelsPerUnit + Screen / 2;

    public Vector2 ScreenToWorld(Vector2 point) => (point - Screen / 2) / PixelsPerUnit + Node.Position;

    public Vector2 WorldToViewport(Vector2 point) => WorldToScreen(point) / Screen;

    public Vector2 ViewportToWorld(Vector2 point) => ScreenToWorld(point * Screen);

    protected override void OnEnable()
    {
        base.OnEnable();
        Runtime.Current.Get<Renderer>().AddCamera(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Runtime.Current.Get<Renderer>().RemoveCamera(this);
    }
}
