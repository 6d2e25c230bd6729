namespace Solmira.Engine.Input;

/// <summary>The buttons besides the left one, which is the <see cref="Pointer"/>.</summary>
public enum MouseButton
{
    Right,
    Middle,
}

/// <summary>What the mouse does besides pointing, as the device reports it, whatever lies under it.</summary>
public static class Mouse
{
    /// <summary>The notches that the wheel has turned in this frame; positive is away from the player.</summary>
    public static float Wheel => Runtime.Current.Get<InputSystem>().Wheel;

    public static bool IsHeld(MouseButton button) => Runtime.Current.Get<InputSystem>().IsHeld(button);
}
