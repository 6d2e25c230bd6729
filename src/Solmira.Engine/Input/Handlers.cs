namespace Solmira.Engine.Input;

/// <summary>
/// A component that takes pointer events. An event goes to the nearest node, from the one that was hit
/// upwards, with an enabled handler of its kind.
/// </summary>
public interface IPointerHandler;

/// <summary>Hears the pointer go down.</summary>
public interface IPointerDownHandler : IPointerHandler
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Hears the release of a press that it took, wherever the pointer is by then.</summary>
public interface IPointerUpHandler : IPointerHandler
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>
/// Hears a press and release on itself with no drag between them. In the world, what was pressed may have moved meanwhile.
/// </summary>
public interface IPointerClickHandler : IPointerHandler
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Hears the pointer arrive over its node or a descendant, also during a drag.</summary>
public interface IPointerEnterHandler : IPointerHandler
{
    void OnPointerEnter(PointerEvent pointer);
}

/// <summary>Hears the pointer leave its node and all its descendants, also during a drag.</summary>
public interface IPointerExitHandler : IPointerHandler
{
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>Hears a drag start, just before its first <see cref="IDragHandler.OnDrag"/>.</summary>
public interface IBeginDragHandler : IPointerHandler
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Makes its node draggable and hears every move of the drag.</summary>
public interface IDragHandler : IPointerHandler
{
    void OnDrag(PointerEvent pointer);
}

/// <summary>Hears a drag end, which comes after the release.</summary>
public interface IEndDragHandler : IPointerHandler
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>Hears the wheel turn over its node.</summary>
public interface IScrollHandler : IPointerHandler
{
    void OnScroll(PointerEvent pointer);
}

/// <summary>Takes the keys and typed text while it is the <see cref="InputSystem.Focus"/>.</summary>
public interface IKeyboardHandler
{
    /// <summary>Whether Escape reaches the game as the back key, too.</summary>
    bool SharesEscape => false;

    /// <summary>Whether a press on that, outside itself, leaves it the keyboard.</summary>
    bool OutlastsPressOn(Node? pressed) => false;

    /// <summary>Also called for the repeats of a held key.</summary>
    void OnKey(Key key, KeyModifiers modifiers);

    void OnText(string text);

    void OnFocusLost();
}
