namespace Solmira.Resort.World.Pointing;

/// <summary>Takes pointer events from the <see cref="ClickHandler"/> on or above its node.</summary>
internal interface IClickReceiver;

internal interface IPointerDownReceiver : IClickReceiver
{
    void OnPointerDown(PointerEvent eventData);
}

internal interface IPointerUpReceiver : IClickReceiver
{
    void OnPointerUp(PointerEvent eventData);
}

internal interface IPointerClickReceiver : IClickReceiver
{
    void OnPointerClick(PointerEvent eventData);
}

internal interface IPointerExitReceiver : IClickReceiver
{
    void OnPointerExit(PointerEvent eventData);
}

internal interface IBeginDragReceiver : IClickReceiver
{
    void OnBeginDrag(PointerEvent eventData);
}

internal interface IDragReceiver : IClickReceiver
{
    void OnDrag(PointerEvent eventData);
}

internal interface IEndDragReceiver : IClickReceiver
{
    void OnEndDrag(PointerEvent eventData);
}

/// <summary>Marks a receiver that still gets events while a building is being moved.</summary>
internal interface IAllowReceiverOnEditMode;
