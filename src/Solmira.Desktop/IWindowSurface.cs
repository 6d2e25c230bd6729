using SkiaSharp;

namespace Solmira.Desktop;

/// <summary>A way of getting pictures into a window.</summary>
internal interface IWindowSurface : IDisposable
{
    /// <summary>True when <see cref="Present"/> was promised to wait for the display.</summary>
    bool WaitsForDisplay { get; }

    SKCanvas BeginFrame(Int2 size);

    /// <summary>Has the driver begin on what has been drawn so far, while the rest of the frame is put together.</summary>
    void Submit();

    void Present();
}
