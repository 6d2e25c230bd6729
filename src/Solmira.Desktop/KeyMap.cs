/*
 * Translates SDL key events and modifier masks into the engine's own by plain lookups that hold no
 * state. Digits are matched first by scancode, the key's place on the board; the rest fall through
 * to the keycode, which follows the user's layout. A key without an entry gives null.
 */
using SDL;
using static SDL.SDL_Keycode;

namespace Solmira.Desktop;

/// <summary>SDL's keys as the engine's.</summary>
internal static class KeyMap
{
    // Digits go by their place, since some layouts need Shift to type them.
    public static Key? KeyOf(in SDL_KeyboardEvent key) =>
        key.scancode switch
        {
            SDL_Scancode.SDL_SCANCODE_1 or SDL_Scancode.SDL_SCANCODE_KP_1 => Key.Digit1,
            SDL_Scancode.SDL_SCANCODE_2 or SDL_Scancode.SDL_SCANCODE_KP_2 => Key.Digit2,
            _ => KeyOf(key.key),
        };

    public static KeyModifiers ModifiersOf(SDL_Keymod held)
    {
        // Command on a Mac and Ctrl elsewhere both come out as Control, so shortcuts need only one
        // test. Each mask covers the left and the right key, hence the comparison with zero.
        var shortcut = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        return ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : KeyModifiers.None)
            | ((held & shortcut) != 0 ? KeyModifiers.Control : KeyModifiers.None);
    }

    private static Key? KeyOf(SDL_Keycode code) =>
        code switch
        {
            SDLK_ESCAPE or SDLK_AC_BACK => Key.Escape,
            SDLK_F1 => Key.F1,
            SDLK_RETURN or SDLK_KP_ENTER => Key.Enter,
            SDLK_SPACE => Key.Space,
            SDLK_TAB => Key.Tab,
            SDLK_BACKSPACE => Key.Backspace,
            SDLK_DELETE => Key.Delete,
            SDLK_LEFT => Key.Left,
            SDLK_RIGHT => Key.Right,
            SDLK_UP => Key.Up,
            SDLK_DOWN => Key.Down,
            SDLK_HOME => Key.Home,
            SDLK_END => Key.End,
            SDLK_A => Key.A,
            SDLK_C => Key.C,
            SDLK_S => Key.S,
            SDLK_V => Key.V,
            SDLK_X => Key.X,
            SDLK_Z => Key.Z,
            _ => null,
        };
}
