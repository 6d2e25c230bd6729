using Solmira.Hosting.Seeing;

namespace Solmira.Driving;

// Everything here goes through the queue that a window fills, so the game cannot tell the driver from a player.
public sealed partial class GameDriver
{
    private const double LONGEST_SETTLING = 0.5;

    private Vector2 m_pointer;

    /// <summary>How long a step waits for its target to come within reach.</summary>
    public double Patience { get; set; } = 5;

    /// <summary>Whether the map is dragged to what is looked at, as a player would. Otherwise the camera is set.</summary>
    public bool DragsMap { get; set; }

    private InputSystem Input => Runtime.Get<InputSystem>();

    public void Tap(Target target) => Hold(target, 0);

    /// <summary>As a touchpad does it: pressed and released between two frames.</summary>
    public void Touch(Target target)
    {
        Input.PressPointer(m_pointer = Aim(target));
        Release();
    }

    /// <summary>Taps, and waits until what that has opened stands still.</summary>
    public void TapAndWait(Target target, double seconds = 1)
    {
        Tap(target);
        Wait(seconds);
    }

    /// <summary>The second click lands on the same spot, whatever is there by then.</summary>
    /// <param name="seconds">Between the two: a slow hand finds what has opened in the meantime.</param>
    public void DoubleClick(Target target, double seconds = 0)
    {
        Tap(target);
        if (seconds > 0)
            Wait(seconds);
        Input.PressPointer(m_pointer);
        Step();
        Release();
    }

    public void Hold(Target target, double seconds)
    {
        Press(target);
        if (seconds > 0)
            Wait(seconds);
        if (IsRunning)
            Release();
    }

    public void Drag(Target from, Target to, double seconds = 0.25)
    {
        Press(from);
        MoveTo(to, seconds);
        Release();
    }

    /// <summary>Drags with the right or the middle button.</summary>
    public void Drag(MouseButton button, Target from, Target to, double seconds = 0.25)
    {
        Glide(Locate(from), 0);
        Input.SetButton(button, isHeld: true);
        Step();
        Glide(Locate(to), seconds);
        Input.SetButton(button, isHeld: false);
        Step();
    }

    /// <summary>Puts two fingers down, left and right of something, and changes their distance, which is in pixels.</summary>
    public void Pinch(Target target, float fromDistance, float toDistance, double seconds = 0.25)
    {
        var (middle, frames) = (Locate(target), FramesIn(seconds));
        Both(Input.PressFinger, fromDistance);
        for (var frame = 1f; frame <= frames; frame++)
            Both(Input.MovePointer, float.Lerp(fromDistance, toDistance, frame / frames));
        Both(Input.ReleasePointer, toDistance);
        Input.RemovePointer(1);

        void Both(Action<Vector2, int> report, float distance)
        {
            report(m_pointer = middle - new Vector2(distance / 2, 0), 0);
            report(middle + new Vector2(distance / 2, 0), 1);
            Step();
        }
    }

    /// <summary>Puts the pointer down and leaves it there.</summary>
    public void Press(Target target)
    {
        Input.PressPointer(m_pointer = Aim(target));
        Step();
    }

    /// <summary>Glides the pointer, pressed or not. The target may be one that shows only once a drag has begun.</summary>
    public void MoveTo(Target target, double seconds = 0.25)
    {
        if (target.In(See()) is null && Pointer.IsDown)
            Glide(m_pointer + new Vector2(0, 16), 0);
        Glide(Locate(target), seconds);
    }

    public void Release()
    {
        Input.ReleasePointer(m_pointer);
        Step();
    }

    /// <summary>Turns the wheel over something; positive is away from the player.</summary>
    public void Wheel(Target target, float notches)
    {
        Glide(Locate(target), 0);
        Input.Scroll(new Vector2(0, notches));
        Step();
    }

    public void Key(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Input.PressKey(key, modifiers);
        Input.ReleaseKey(key);
        Step();
    }

    public void Type(string text)
    {
        if (Input.Focus is null)
            throw Failure("No text field has the keyboard: tap one first.");
        Input.TypeText(text);
        Step();
    }

    private void Glide(Vector2 end, double seconds)
    {
        for (var left = FramesIn(seconds); left > 0; left--)
        {
            Input.MovePointer(m_pointer = Vector2.Lerp(m_pointer, end, 1f / left));
            Step();
        }
    }

    private Vector2 Locate(Target target)
    {
        Sighting? seen = null;
        return Poll(() => (seen = target.In(See())) is not null, Patience, FramesIn(SECONDS_BETWEEN_LOOKS))
            ? Sight.ToScreen(seen!.Point)
            : throw Failure($"{target} is not on the screen.");
    }

    /// <summary>
    /// Waits, as a player would, until the target can be hit and has stopped sliding in, and the last click is over.
    /// </summary>
    private Vector2 Aim(Target target)
    {
        Sighting? seen = null;
        var settling = FramesIn(LONGEST_SETTLING);
        return Poll(IsReady, Patience + LONGEST_SETTLING, 1)
            ? Sight.ToScreen(seen!.Point)
            : throw Failure($"{target} {Excuse(seen)}.");

        bool IsReady()
        {
            var before = seen;
            seen = target.In(See());
            return seen is { CanBeTapped: true }
                && (seen.Point == before?.Point || --settling < 0)
                && !Input.WouldStray(Sight.ToScreen(seen.Point));
        }
    }

    private static string Excuse(Sighting? seen) =>
        seen?.Reach switch
        {
            null => "is not on the screen",
            Reach.Covered => $"is covered by [{seen.Obstacle}]",
            Reach.Locked => "is locked",
            _ => "does not take the pointer",
        };
}
