namespace Solmira.Engine.Input;

/// <summary>The keys that the game and its text fields answer to.</summary>
public enum Key
{
    Escape,
    F1,
    Enter,
    Space,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Digit1,
    Digit2,
    A,
    C,
    S,
    V,
    X,
    Z,
}

/// <summary>Keys held while another is pressed.</summary>
[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,

    /// <summary>The platform's shortcut key: Control, or Command where there is one.</summary>
    Control = 2,
}
