using System.Runtime.InteropServices;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Collects consecutive quads that share a <see cref="Brush"/>, and draws them in one call.</summary>
internal sealed partial class QuadBatch : IDisposable
{
    private const string SKIA = "libSkiaSharp";

    /// <summary>In one call, and before the driver is told to begin: it should not wait for a whole world.</summary>
    private const int MAX_QUADS = 1000;

    private static readonly ushort[] s_indices =
    [
        .. Enumerable.Range(0, MAX_QUADS * 6).Select(i => (ushort)(i / 6 * 4 + ("012023"[i % 6] - '0'))),
    ];

    private readonly Vector2[] m_positions = new Vector2[MAX_QUADS * 4];
    private readonly Vector2[] m_texels = new Vector2[MAX_QUADS * 4];
    private readonly uint[] m_colors = new uint[MAX_QUADS * 4];
    private readonly SKPaint m_paint = new() { Color = SKColors.White };
    private Brush m_brush;
    private int m_count;
    private int m_unsubmitted;

    /// <summary>Change it only after a <see cref="Flush"/>.</summary>
    public SKCanvas Canvas { get; set; } = null!;

    /// <summary>The atlas page that the waiting quads use, if they use one.</summary>
    public Texture? Page => m_brush.IsPage ? m_brush.Texture : null;

    public int DrawCalls { get; private set; }

    /// <summary>Has the driver begin on the quads so far, while others are still being collected.</summary>
    public Action? Submit { get; set; }

    public void Begin(SKCanvas canvas)
    {
        Canvas = canvas;
        DrawCalls = 0;
        m_count = m_unsubmitted = 0;
        m_brush = default;
    }

    /// <summary>Makes room for one quad, whose four corners must be added next.</summary>
    public void BeginQuad(in Brush brush)
    {
        if (brush == m_brush && m_count < m_positions.Length)
            return;
        Flush();
        m_brush = brush;
    }

    public void Add(Vector2 position, Vector2 texel, uint color)
    {
        m_positions[m_count] = position;
        m_texels[m_count] = texel;
        m_colors[m_count++] = color;
    }

    public void Flush()
    {
        if (m_count == 0)
            return;
        m_paint.Shader = m_brush.Texture?.Shader(m_brush.IsExact);
        m_paint.ColorFilter = m_brush.Filter;
        m_paint.BlendMode = m_brush.IsOpaque ? SKBlendMode.Src : SKBlendMode.SrcOver;
        var vertices = MakeVertices(
            SKVertexMode.Triangles,
            m_count,
            in m_positions[0].X,
            in m_texels[0].X,
            m_colors,
            m_count / 4 * 6,
            s_indices
        );
        DrawVertices(Canvas.Handle, vertices, SKBlendMode.Modulate, m_paint.Handle);
        ReleaseVertices(vertices);
        m_paint.Shader = null;
        m_unsubmitted += m_count / 4;
        m_count = 0;
        DrawCalls++;
        if (m_unsubmitted < MAX_QUADS)
            return;
        m_unsubmitted = 0;
        Submit?.Invoke();
    }

    public void Dispose() => m_paint.Dispose();

    // SkiaSharp's own wrapper takes only whole arrays and makes an object for each call, which is garbage every frame.
    [LibraryImport(SKIA, EntryPoint = "sk_vertices_make_copy")]
    private static partial nint MakeVertices(
        SKVertexMode mode,
        int count,
        in float positions,
        in float texels,
        ReadOnlySpan<uint> colors,
        int indexCount,
        ReadOnlySpan<ushort> indices
    );

    [LibraryImport(SKIA, EntryPoint = "sk_canvas_draw_vertices")]
    private static partial void DrawVertices(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    [LibraryImport(SKIA, EntryPoint = "sk_vertices_unref")]
    private static partial void ReleaseVertices(nint vertices);
}
