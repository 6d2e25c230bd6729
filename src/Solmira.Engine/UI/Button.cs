using Solmira.Engine.Drawing;
using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control, IPointerClickHandler
{
    /// <summary>Listeners run in the order in which they were added, and may remove themselves meanwhile.</summary>
    public event Action? Clicked;

    /// <summary>A click while the button itself is switched off, for whoever can say why.</summary>
    public event Action? Refused;

    /// <summary>Runs the listeners as a click would, whether or not the button is usable.</summary>
    public void Invoke() => Clicked?.Invoke();

    public void RemoveAllListeners() => Clicked = null;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!IsNewToPress)
            Click();
    }

    /// <summary>Does what a click on it would do, for a key that stands for it.</summary>
    public void Click()
    {
        if (IsUsable)
            Invoke();
        else if (!Interactable && CanvasGroup.AllowsInteraction(Node))
            Refused?.Invoke();
    }
}
