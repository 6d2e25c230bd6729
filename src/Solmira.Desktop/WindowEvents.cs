/*
 * Drains SDL's event queue and translates each event into a call on the input system or the
 * runtime. Mouse and touch positions arrive in different units, but both are turned into screen
 * pixels with y counted from the bottom. Fingers keep a slot from touch to release, and that slot
 * is the pointer id which the input system sees.
 */
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>Passes the window's events on to the game.</summary>
internal sealed class WindowEvents(GameWindow window, Runtime runtime)
{
    private const int MAX_FINGERS = 10;

    private readonly InputSystem m_input = runtime.Get<InputSystem>();

    // A finger's pointer id is its place here, so the first one down is pointer 0, like the left button.
    private readonly SDL_FingerID?[] m_fingers = new SDL_FingerID?[MAX_FINGERS];

    public unsafe void Deliver()
    {
        // Text input follows the focus as it stands before this batch; a focus that changes during
        // the batch takes effect at the next call.
        window.SetTextInput(m_input.Focus is not null);
        SDL_Event next;
        while (SDL_PollEvent(&next))
            Deliver(next);
    }

    private void Deliver(in SDL_Event next)
    {
        switch (next.Type)
        {
            case SDL_EVENT_QUIT:
                runtime.RequestQuit();
                break;
            case SDL_EVENT_LOW_MEMORY:
                runtime.ReportLowMemory();
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EVENT_WINDOW_FOCUS_LOST:
                runtime.SetFocus(next.Type == SDL_EVENT_WINDOW_FOCUS_GAINED);
                break;
            case SDL_EVENT_WINDOW_MOUSE_LEAVE:
                m_input.RemovePointer();
                break;
            case SDL_EVENT_MOUSE_MOTION:
                m_input.MovePointer(MousePoint(next.motion.x, next.motion.y));
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN when next.button.Button == SDLButton.SDL_BUTTON_LEFT:
                m_input.PressPointer(MousePoint(next.button.x, next.button.y));
                break;
            case SDL_EVENT_MOUSE_BUTTON_UP when next.button.Button == SDLButton.SDL_BUTTON_LEFT:
                m_input.ReleasePointer(MousePoint(next.button.x, next.button.y));
                break;
            // The left button is caught by the cases above, since it acts as the pointer. Buttons
            // that ButtonOf does not know give null, match no case and are dropped.
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP when ButtonOf(next.button) is { } button:
                m_input.SetButton(button, next.Type == SDL_EVENT_MOUSE_BUTTON_DOWN);
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                m_input.Scroll(new Vector2(next.wheel.x, next.wheel.y));
                break;
            case SDL_EVENT_FINGER_DOWN or SDL_EVENT_FINGER_MOTION or SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED:
                Touch(next.tfinger);
                break;
            case SDL_EVENT_KEY_DOWN when KeyMap.KeyOf(next.key) is { } key:
                m_input.PressKey(key, KeyMap.ModifiersOf(next.key.mod));
                break;
            case SDL_EVENT_KEY_UP when KeyMap.KeyOf(next.key) is { } key:
                m_input.ReleaseKey(key);
                break;
            case SDL_EVENT_TEXT_INPUT:
                m_input.TypeText(next.text.GetText() ?? "");
                break;
        }
    }

    private static MouseButton? ButtonOf(in SDL_MouseButtonEvent press) =>
        press.Button switch
        {
            SDLButton.SDL_BUTTON_RIGHT => MouseButton.Right,
            SDLButton.SDL_BUTTON_MIDDLE => MouseButton.Middle,
            _ => null,
        };

    private void Touch(in SDL_TouchFingerEvent touch)
    {
        // A new finger looks for the first empty slot, any other event for the slot that holds its
        // finger. With all ten taken, an eleventh finger finds none, and its later movements and
        // release are ignored too.
        var id = Array.IndexOf(m_fingers, touch.type == SDL_EVENT_FINGER_DOWN ? null : touch.fingerID);
        if (id < 0)
            return;

        // SDL gives touches as shares of the window, with y downwards. On a screen of 1000 by 800,
        // (0.25, 0.1) becomes (250, 720).
        var point = new Vector2(touch.x, 1 - touch.y) * runtime.ScreenSize;
        switch (touch.type)
        {
            case SDL_EVENT_FINGER_DOWN:
                m_fingers[id] = touch.fingerID;
                m_input.PressFinger(point, id);
                break;
            case SDL_EVENT_FINGER_MOTION:
                m_input.MovePointer(point, id);
                break;
            // Lifted and cancelled fingers end alike. The slot is freed for the next finger, and
            // the pointer is removed after its release because a lifted finger, unlike a mouse, no
            // longer points anywhere.
            default:
                m_fingers[id] = null;
                m_input.ReleasePointer(point, id);
                m_input.RemovePointer(id);
                break;
        }
    }

    /// <summary>
    /// Mouse positions come in window units, which the density turns into pixels. At density 2 and
    /// a screen height of 1600, (100, 50) becomes (200, 1500).
    /// </summary>
    private Vector2 MousePoint(float x, float y) =>
        new(x * window.PixelDensity, runtime.ScreenSize.Y - y * window.PixelDensity);
}
