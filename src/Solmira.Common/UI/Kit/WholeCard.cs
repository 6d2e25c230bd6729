namespace Solmira.Common.UI;

/// <summary>Lets a click anywhere on a card count for its button: the first of these that it shows.</summary>
internal sealed class WholeCard(Button[] buttons) : Component, IPointerClickHandler
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (Array.Find(buttons, button => button.Node.IsActive) is not { } shown)
            return;
        foreach (var listener in shown.Node.Components.OfType<IPointerClickHandler>().ToList())
            listener.OnPointerClick(pointer);
    }
}
