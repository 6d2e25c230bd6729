namespace Solmira.Common.Core.Animation;

/// <summary>
/// Lets a figure's animation rest while none of its <see cref="VisibilityHandler"/>s is in sight.
/// Nothing calls this yet.
/// </summary>
internal sealed class SpineVisibilityController : Component
{
    internal Skeleton? m_skeletonAnimation = null;

    /// <summary>For a skeleton whose clips are chosen by an animator.</summary>
    internal Animator? m_skeletonMecanim = null;

    private int m_visibleCount;

    public void OnHandlerBecameVisible()
    {
        m_visibleCount++;
        CheckSpineState();
    }

    public void OnHandlerBecameInvisible()
    {
        m_visibleCount--;
        CheckSpineState();
    }

    public void CheckSpineState()
    {
        var isVisible = m_visibleCount > 0;
        m_skeletonAnimation?.IsAnimating = isVisible;
        m_skeletonMecanim?.Enabled = isVisible;
    }
}
