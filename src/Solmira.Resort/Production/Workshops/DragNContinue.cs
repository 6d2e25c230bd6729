using Solmira.Common.UI.Dragging;

namespace Solmira.Resort.Production.Workshops;

/// <summary>A drag that hits on every move instead of at its end, so that one sweep can fill several slots.</summary>
public class DragNContinue : DragNDrop
{
    private PointerEvent? m_pointerEventData;

    public Action? OnDragging { get; set; }

    public override void OnDrag(PointerEvent pointer)
    {
        m_pointerEventData = pointer;
        Node.Position = GetTransformPosition(pointer.Position);
        if (Hit is null)
            Log.Warning("[DragNContinue.OnDrag]: No Hit function is set");
        Hit?.Invoke(Pointer.NodesAt(pointer.Position));
        OnDragging?.Invoke();
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        CancelDrag();
        ActiveDrag = null;
        NotifyDragFinished(pointer);
    }

    /// <summary>Breaks the drag off, although the pointer may still be down.</summary>
    public override void CancelDrag()
    {
        m_pointerEventData?.IsDragging = false;
        AnimateToInitialSpot();
    }
}
