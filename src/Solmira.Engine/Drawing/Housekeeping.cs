using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>Gives back the memory that drawing no longer needs, at the moments when that is noticed least.</summary>
internal sealed class Housekeeping
{
    // Worth the trouble once so many rasters have been painted, and no more for a while.
    private const int MUCH_ART = 40;
    private const int CALM_FRAMES = 40;

    // In bytes. The runtime collects garbage after 4 MB or more, which would often be in the middle of opening a screen.
    private const long MUCH_GARBAGE = 2_000_000;

    private string? m_scene;
    private int m_lastRasterCount;
    private int m_tidiedRasterCount;
    private int m_calmFrames;
    private long m_allocatedAtCollection;

    /// <summary>For a frame that waits while other threads paint: collects what the last scene has left behind.</summary>
    public void TidyUpAfterScene()
    {
        var scene = Runtime.Current.Scenes.Active.Name;
        if (m_scene is not null && m_scene != scene)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        m_scene = scene;
    }

    /// <summary>For every other frame. Painting leaves the memory that it took free but in use, until somebody gives it back.</summary>
    /// <param name="rasterCount">How many have been painted so far.</param>
    public void TidyUpAfterPainting(int rasterCount)
    {
        m_calmFrames = rasterCount == m_lastRasterCount ? m_calmFrames + 1 : 0;
        m_lastRasterCount = rasterCount;
        if (m_calmFrames < CALM_FRAMES)
            return;
        CollectGarbage();
        if (rasterCount - m_tidiedRasterCount < MUCH_ART)
            return;
        m_tidiedRasterCount = rasterCount;
        Task.Run(NativeHeap.Trim);
    }

    /// <summary>Before the runtime does it in a frame that has much to do already.</summary>
    private void CollectGarbage()
    {
        var allocated = GC.GetTotalAllocatedBytes();
        if (allocated - m_allocatedAtCollection < MUCH_GARBAGE)
            return;
        GC.Collect(0);
        m_allocatedAtCollection = allocated;
    }
}
