/*
 * Compares the visibility of watched visuals with the last known state at the end of a frame and
 * calls the listeners of those that changed.
 */
namespace Solmira.Engine.Drawing;

/// <summary>Tells listeners when a visual enters or leaves the view. Only visuals that have listeners cost anything.</summary>
internal sealed class VisibilityWatch : IFrameSystem
{
    private readonly List<Watch> m_watches = [];

    public FramePhase Phase => FramePhase.EndOfFrame;

    public void Add(Visual visual, Action<bool> listener) => m_watches.Add(new Watch(visual, listener));

    /// <summary>
    /// Clears the listener only, since taking the entry out during RunFrame would shift the
    /// indices; the next sweep drops it.
    /// </summary>
    public void Remove(Visual visual, Action<bool> listener) =>
        m_watches.Find(watch => watch.Visual == visual && watch.Listener == listener)?.Listener = null;

    public void RunFrame()
    {
        m_watches.RemoveAll(static watch => watch.Listener is null || watch.Visual.IsDestroyed);
        for (var i = 0; i < m_watches.Count; i++)
        {
            var watch = m_watches[i];
            // Starts false, so a visual already in view is reported with true; flips before the
            // call, so a failing listener is not told again.
            if (watch.Listener is not null && watch.WasVisible != watch.Visual.IsVisible)
                Log.Guard(watch.WasVisible = !watch.WasVisible, watch.Listener);
        }
    }

    private sealed class Watch(Visual visual, Action<bool> listener)
    {
        public Visual Visual => visual;
        public Action<bool>? Listener { get; set; } = listener;
        public bool WasVisible { get; set; }
    }
}
