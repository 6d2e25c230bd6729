namespace Solmira.Engine.Drawing;

/// <summary>Where a root canvas lives. A nested one follows its root.</summary>
public enum CanvasSpace
{
    /// <summary>Covers the window, in front of the world's part of its sorting layer. A world position is a screen point.</summary>
    Screen,

    /// <summary>Lies in the world like a sprite. Scale its node by 0.01 to lay it out in design pixels.</summary>
    World,
}

/// <summary>
/// Draws everything below its node in hierarchy order, at one place in the sorting. On the screen its rectangle is at
/// least 1920x1080 and grows along one axis to match the window, so nothing of the design is ever cut off.
/// </summary>
public sealed class Canvas : SortedComponent
{
    public static Vector2 DesignSize => new(1920, 1080);

    /// <summary>Screen pixels to a design pixel.</summary>
    public static float ScreenScale
    {
        get
        {
            var scales = Runtime.Current.ScreenSize / DesignSize;
            return MathF.Max(0.001f, MathF.Min(scales.X, scales.Y));
        }
    }

    public CanvasSpace Space { get; init; }

    /// <summary>Lets a nested canvas take its own layer and order, free of the masks above it.</summary>
    public bool OverrideSorting
    {
        get;
        set => Resort(ref field, value);
    }

    /// <summary>The outermost canvas at or above this one.</summary>
    public Canvas Root => Node.Parent?.FindInParents<Canvas>()?.Root ?? this;

    /// <summary>The canvas whose layer and order this one is drawn at.</summary>
    public Canvas Sorter => OverrideSorting ? this : Node.Parent?.FindInParents<Canvas>()?.Sorter ?? this;

    /// <summary>Where a node's world point is seen, whether it lies on a screen canvas or under the main camera.</summary>
    public static Vector2 WorldToScreen(Node node, Vector2 point) => CameraOf(node)?.WorldToScreen(point) ?? point;

    /// <summary>The reverse of <see cref="WorldToScreen"/>.</summary>
    public static Vector2 ScreenToWorld(Node node, Vector2 point) => CameraOf(node)?.ScreenToWorld(point) ?? point;

    /// <summary>The camera that shows a node; null on a screen canvas.</summary>
    public static Camera? CameraOf(Node node) =>
        node.FindInParents<Canvas>()?.Root is { } root
            ? root.Space == CanvasSpace.Screen
                ? null
                : Runtime.Current.Get<Renderer>().CameraFor(root.Node)
            : Runtime.Current.Get<Renderer>().CameraFor(node);

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Space != CanvasSpace.Screen || Root != this)
            return;
        Runtime.Current.Get<Renderer>().ScreenResized += CoverScreen;
        CoverScreen();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Runtime.Current.Get<Renderer>().ScreenResized -= CoverScreen;
    }

    private void CoverScreen()
    {
        if (Root != this)
            return;
        var screen = Runtime.Current.ScreenSize;
        Node.LocalScale = new Vector2(ScreenScale);
        Node.Size = screen / ScreenScale;
        Node.Position = screen * Node.Pivot;
    }
}
