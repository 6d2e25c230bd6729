namespace Solmira.Resort.UI.Widgets;

/// <summary>Tells whether the button on its node is being held. Nothing calls this yet.</summary>
internal sealed class HoldableButton : Component, IPointerDownHandler, IPointerUpHandler
{
    public bool Pressed { get; private set; }

    public void OnPointerDown(PointerEvent pointer) => Pressed = true;

    public void OnPointerUp(PointerEvent pointer) => Pressed = false;
}
