using SkiaSharp;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>
/// Knows what the game shows and in which order, and draws it when the host asks. A game that is never drawn
/// rasterises nothing.
/// </summary>
public sealed class Renderer : IFrameSystem, IDisposable
{
    public const string DEFAULT_LAYER = "Default";

    private readonly Runtime m_runtime = Runtime.Current;
    private readonly List<string> m_layers = [DEFAULT_LAYER];
    private readonly List<Camera> m_cameras = [];
    private readonly DrawListBuilder m_list;
    private readonly PointerTargetList m_targets;
    private FramePainter? m_painter;
    private Warmer? m_warmer;
    private Vector2 m_screenSize;
    private long m_listVersion = -1;
    private long m_targetsVersion = -1;

    public Renderer()
    {
        m_list = new DrawListBuilder(this);
        m_targets = new PointerTargetList(m_list);
    }

    /// <summary>Raised at the start of the first frame after the window changed its size.</summary>
    public event Action? ScreenResized;

    /// <summary>Back to front. A layer that is used without being listed goes in front of the rest.</summary>
    public IReadOnlyList<string> SortingLayers
    {
        get => m_layers;
        set
        {
            string[] layers = [.. value];
            m_layers.Clear();
            m_layers.AddRange(layers);
            Invalidate();
        }
    }

    /// <summary>Every visual that is switched on, back to front. Reading it after a change to the scene rebuilds it.</summary>
    public ListView<DrawEntry> DrawList
    {
        get
        {
            if (CatchUp(ref m_listVersion))
                m_list.Rebuild(m_runtime.Scenes);
            else
                m_list.Reorder();
            return m_list.Entries;
        }
    }

    /// <summary>The entries of <see cref="DrawList"/> that are pointer targets, in no particular order.</summary>
    public ListView<DrawEntry> PointerTargets
    {
        get
        {
            if (CatchUp(ref m_targetsVersion))
                m_targets.Rebuild();
            return m_targets.Entries;
        }
    }

    /// <summary>The enabled cameras, by depth.</summary>
    public ListView<Camera> Cameras
    {
        get
        {
            for (var i = 1; i < m_cameras.Count; i++)
            for (var at = i; at > 0 && m_cameras[at].Depth < m_cameras[at - 1].Depth; at--)
                m_cameras.Reverse(at - 1, 2);
            return m_cameras;
        }
    }

    /// <summary>The batches of the last frame that was drawn.</summary>
    public int DrawCalls => m_painter?.DrawCalls ?? 0;

    /// <summary>How often a sprite has been rasterised so far.</summary>
    public int RasterCount => m_painter?.RasterCount ?? 0;

    /// <summary>
    /// Whether the last frame was not drawn, because much of its art is new and still being painted. Its canvas is
    /// then not worth showing.
    /// </summary>
    public bool IsAwaitingArt => m_painter?.IsAwaitingArt ?? false;

    /// <summary>Whether sprites given to <see cref="Warm"/> are being prepared right now.</summary>
    public bool IsWarming => m_warmer?.IsBusy ?? false;

    /// <summary>Whether a window has shown the game. Without one, nothing need be prepared for drawing.</summary>
    public bool HasWindow { get; private set; }

    FramePhase IFrameSystem.Phase => FramePhase.SceneSwitch;

    private PictureCache Cache => new(m_runtime.Host);

    /// <summary>Draws the game onto a canvas of <see cref="Runtime.ScreenSize"/>, be it OpenGL or a bitmap.</summary>
    /// <param name="submit">Called now and then, for the driver to begin on what has been drawn so far.</param>
    public void Draw(SKCanvas canvas, Action? submit = null)
    {
        NoticeResize();
        (m_painter ??= new FramePainter(Cache)).Draw(canvas, DrawList, Camera.Main, submit);
        HasWindow |= canvas.Context is not null;
        if (canvas.Context is not null)
            m_warmer?.Start();
    }

    /// <summary>A still picture of what a camera shows now, without the screen's canvases. It is painted without the GPU: slow.</summary>
    /// <param name="size">Of the picture, in pixels.</param>
    /// <param name="blur">In those pixels.</param>
    public Sprite Capture(Camera camera, Int2 size, float blur = 0)
    {
        using var surface = SKSurface.Create(Pixels.Format(size.X, size.Y));
        using var painter = new FramePainter(Cache);
        surface.Canvas.Scale(size.X / m_runtime.ScreenSize.X, size.Y / m_runtime.ScreenSize.Y);
        painter.Draw(surface.Canvas, DrawList.Where(entry => entry.Camera == camera).ToList(), camera);

        var area = SKRect.Create(size.X, size.Y);
        using var recorder = new SKPictureRecorder();
        using var image = surface.Snapshot();
        using var filter = blur > 0 ? SKImageFilter.CreateBlur(blur, blur, SKShaderTileMode.Clamp, null, area) : null;
        using var paint = new SKPaint { ImageFilter = filter };
        recorder.BeginRecording(area).DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), paint);
        var picture = recorder.EndRecording();
        return Sprite.FromPicture("capture", () => picture, area);
    }

    /// <summary>
    /// Prepares sprites on other threads, so that their first appearance does not stall a frame. Nothing happens until
    /// a window draws, so a windowless game pays nothing.
    /// </summary>
    /// <param name="sprites">Walked on one of those threads.</param>
    public void Warm(IEnumerable<Sprite> sprites) => (m_warmer ??= new Warmer(Cache)).Add(sprites);

    /// <summary>Paints a sprite into a square bitmap, such as a window takes for its icon. Safe on any thread.</summary>
    public SKBitmap Paint(Sprite sprite, int side)
    {
        var bitmap = new SKBitmap(side, side, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(side / MathF.Max(sprite.Size.X, sprite.Size.Y));
        canvas.Translate(-sprite.Area.Left, -sprite.Area.Top);
        using var drawing = sprite.Source.Open(Cache);
        canvas.DrawPicture(drawing.Picture);
        return bitmap;
    }

    /// <summary>The visual's entry in the draw list; null if it is switched off or no camera shows its layer.</summary>
    public DrawEntry? EntryOf(Visual visual) => m_list.EntryOf(visual);

    /// <summary>Where a node stands in the drawing order: with its canvas, its sorting group, or the nearest visual.</summary>
    public SortKey SortKeyOf(Node node)
    {
        SortedComponent? sorter = node.FindInParents<Canvas>()?.Sorter;
        if (sorter is Canvas canvas && canvas.Root.Space == CanvasSpace.Screen)
            return KeyOf(canvas, isOnScreen: true);
        for (var above = node; above is not null; above = above.Parent)
            if (above.Find<SortingGroup>() is { Enabled: true } group)
                sorter = group;
        sorter ??= node.FindInChildren<Visual>();
        return sorter is null ? new SortKey(LayerIndex(DEFAULT_LAYER), false, 0) : KeyOf(sorter, isOnScreen: false);
    }

    public Camera? CameraFor(Node node)
    {
        foreach (var camera in Cameras)
            if (camera.Shows(node))
                return camera;
        return null;
    }

    /// <summary>Frees the textures, so the window's OpenGL context must still be alive.</summary>
    public void Dispose()
    {
        m_warmer?.Dispose();
        m_painter?.Dispose();
    }

    void IFrameSystem.RunFrame() => NoticeResize();

    internal void Invalidate() => m_listVersion = m_targetsVersion = -1;

    /// <summary>A visual that sorts by itself only moves within the list, as a walker does at every step.</summary>
    internal void NoteResorted(SortedComponent sorted)
    {
        if (sorted is Visual { IsPointerTarget: false } visual && DrawListBuilder.SortsAlone(visual))
            m_list.NoteResorted(visual);
        else
            Invalidate();
    }

    internal void AddPointerTarget(Visual visual) => m_targets.Add(visual);

    internal void RemovePointerTarget(Visual visual) => m_targets.Remove(visual);

    internal void AddCamera(Camera camera) => m_cameras.Add(camera);

    internal void RemoveCamera(Camera camera) => m_cameras.Remove(camera);

    internal SortKey KeyOf(SortedComponent sorted, bool isOnScreen) =>
        new(LayerIndex(sorted.SortingLayer), isOnScreen, sorted.SortingOrder);

    /// <summary>Whether the scenes have changed since a list was built, which the caller then builds anew.</summary>
    private bool CatchUp(ref long builtVersion)
    {
        var isStale = builtVersion != m_runtime.Scenes.HierarchyVersion;
        builtVersion = m_runtime.Scenes.HierarchyVersion;
        return isStale;
    }

    private int LayerIndex(string layer)
    {
        if (m_layers.IndexOf(layer) is >= 0 and var index)
            return index;
        m_layers.Add(layer);
        return m_layers.Count - 1;
    }

    private void NoticeResize()
    {
        if (m_screenSize == m_runtime.ScreenSize)
            return;
        m_screenSize = m_runtime.ScreenSize;
        ScreenResized?.Invoke();
    }
}
