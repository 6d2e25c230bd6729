namespace Solmira.Engine.Input;

/// <summary>The keys, as far as no text field has taken them. Escape is the back key.</summary>
public static class Keyboard
{
    private static InputSystem System => Runtime.Current.Get<InputSystem>();

    public static bool IsDown(Key key) => System.IsHeld(key);

    /// <summary>True for the one frame in which the key was pressed.</summary>
    public static bool WentDown(Key key) => System.WentDown(key);
}
