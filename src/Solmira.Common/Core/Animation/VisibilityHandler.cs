namespace Solmira.Common.Core.Animation;

/// <summary>
/// Reports to a controller when the visual on its node comes into view or leaves it. Nothing calls this yet.
/// </summary>
internal sealed class VisibilityHandler : Component
{
    internal required SpineVisibilityController m_spineVisibilityController;

    protected override void OnCreate() => Node.Get<Visual>().VisibilityChanged += OnVisibilityChanged;

    private void OnVisibilityChanged(bool isVisible)
    {
        if (isVisible)
            m_spineVisibilityController.OnHandlerBecameVisible();
        else
            m_spineVisibilityController.OnHandlerBecameInvisible();
    }
}
