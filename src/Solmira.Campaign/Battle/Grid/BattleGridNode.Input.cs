using Solmira.Common.UI.Dragging;

namespace Solmira.Campaign.Battle.Grid;

// A unit can be picked up or tapped by its cell as well as by its body.
internal sealed partial class BattleGridNode
    : IPointerDownHandler,
        IPointerUpHandler,
        IBeginDragHandler,
        IDragHandler,
        IEndDragHandler,
        IPointerClickHandler
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private DragNDrop? m_currentDragUnit;

    private DragNDrop? Handle => m_currentDragUnit is { IsActiveAndEnabled: true } handle ? handle : null;

    public void OnPointerDown(PointerEvent pointer)
    {
        m_currentDragUnit = NodeUnit?.DraggableUnit;
        Handle?.OnPointerDown(pointer);
    }

    public void OnPointerUp(PointerEvent pointer) => Handle?.OnPointerUp(pointer);

    public void OnBeginDrag(PointerEvent pointer) => Handle?.OnBeginDrag(pointer);

    public void OnDrag(PointerEvent pointer) => Handle?.OnDrag(pointer);

    public void OnEndDrag(PointerEvent pointer)
    {
        Handle?.OnEndDrag(pointer);
        m_currentDragUnit = null;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        m_signalBus.Fire(new OnTapOnGridSignal(this));
        NodeUnit?.OnPointerClick(pointer);
    }
}
