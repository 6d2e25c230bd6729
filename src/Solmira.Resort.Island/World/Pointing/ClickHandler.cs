using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Pointing;

/// <summary>Passes pointer events to the receivers on the pressed node, or on its nearest ancestor that has any.</summary>
internal class ClickHandler
    : Component,
        IPointerDownHandler,
        IPointerUpHandler,
        IPointerClickHandler,
        IPointerExitHandler,
        IBeginDragHandler,
        IDragHandler,
        IEndDragHandler
{
    [Inject(Optional = true)]
    protected readonly IEditMode? m_editMode = null;

    [Inject(nameof(TilemapEnum.EditModeHiddenBuildingsTilemap), Optional = true)]
    private readonly Tilemap? m_editModeHiddenBuildingsTilemap = null;

    private Vector2 m_originClickPosition;

    public static List<T> GetReceivers<T>(Node node)
        where T : IClickReceiver => [.. node.Components.Where(component => component.Enabled).OfType<T>()];

    public List<T> GetReceivers<T>(PointerEvent? eventData)
        where T : IClickReceiver
    {
        for (var node = eventData?.PressHit?.Node; node.Exists(); node = node.Parent)
            if (GetReceivers<T>(node) is [_, ..] receivers)
                return receivers.FindAll(receiver => ShouldReceiveEvent(receiver));
        return [];
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        Log.Info("[ClickHandler] {OnPointerDown}");
        m_originClickPosition = pointer.Position;
        GetReceivers<IPointerDownReceiver>(pointer).ForEach(receiver => receiver.OnPointerDown(pointer));
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        Log.Info("[ClickHandler] {OnPointerUp}");
        GetReceivers<IPointerUpReceiver>(pointer).ForEach(receiver => receiver.OnPointerUp(pointer));
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        Log.Info("[ClickHandler] {OnPointerClick}");
        var pressed = pointer.PressHit?.Node;
        if (!ShouldDispatchOnPointerClick(pressed, m_originClickPosition, pointer.Position))
            return;

        // The lifted building jumps to a click; one on itself has moved it already, when the pointer went up.
        if (m_editMode is not { IsInEditMode: true, Lifted: { } lifted })
            GetReceivers<IPointerClickReceiver>(pointer).ForEach(receiver => receiver.OnPointerClick(pointer));
        else if (pressed == m_editModeHiddenBuildingsTilemap?.Node)
            pressed?.Find<IPointerClickReceiver>()?.OnPointerClick(pointer);
        else if (pressed?.IsWithin(lifted) != true)
            m_editMode.LeadLiftedToPointer();
    }

    public void OnPointerExit(PointerEvent pointer) =>
        GetReceivers<IPointerExitReceiver>(pointer).ForEach(receiver => receiver.OnPointerExit(pointer));

    public void OnBeginDrag(PointerEvent pointer) =>
        GetReceivers<IBeginDragReceiver>(pointer).ForEach(receiver => receiver.OnBeginDrag(pointer));

    public void OnDrag(PointerEvent pointer) =>
        GetReceivers<IDragReceiver>(pointer).ForEach(receiver => receiver.OnDrag(pointer));

    public void OnEndDrag(PointerEvent pointer) =>
        GetReceivers<IEndDragReceiver>(pointer).ForEach(receiver => receiver.OnEndDrag(pointer));

    protected virtual bool ShouldReceiveEvent(object receiver) => true;

    protected virtual bool ShouldDispatchOnPointerClick(
        Node? objectClicked,
        Vector2 originPosition,
        Vector2 actualPosition
    ) => true;
}
