using Solmira.Hosting.Seeing;

namespace Solmira.Driving.Monkeying;

// All that is not aimed at a control. It can also come in the middle of a drag.
internal sealed partial class Monkey
{
    private const int SECOND_FINGER = 1;
    private const double CLOCK_SETTING_SHARE = 0.2;
    private const double UPDATE_SHARE = 0.3;

    private static readonly string[] s_texts = ["Sunny", " ", "<color=#f00>", "{0}%s\\", "é日本🙂", new('W', 80)];
    private static readonly int[] s_clockChanges = [-3653, -1, 1, 3653];
    private static readonly Int2[] s_sizes = [new(1280, 720), new(1024, 768), new(2560, 1080), new(640, 480)];

    private void Disturb()
    {
        (double Weight, Action Do)[] disturbances =
        [
            (10, ClickAnywhere),
            (6, () => PressKey(Key.Escape)),
            (4, () => PressKey(OneOf<Key>(Enum.GetValues<Key>()))),
            (Input.Focus is null ? 1 : 30, TypeText),
            (4, TurnWheel),
            (3, TouchWithSecondFinger),
            (3, Resize),
            (3, LoseFocus),
            (2, Minimise),
            (1, Idle),
            (game.IsAtHome ? 3 : 0, HaveWindfall),
            (game.IsInResort ? 3 : 0, HoldSecondFinger),
            (MayLeave ? (game.IsInResort ? 1.5 : 0.15) : 0, () => Restart()),
            (MayLeave ? (game.IsInResort ? 0.5 : 0.1) : 0, PullThePlug),
        ];
        Weighted(disturbances, disturbance => disturbance.Weight).Do();
    }

    private void ClickAnywhere()
    {
        var point = AnyPoint();
        Click(point, $"at {point.X:F0},{game.Runtime.ScreenSize.Y - point.Y:F0}");
    }

    private void PressKey(Key key)
    {
        Note($"key {key}");
        Input.PressKey(key, (KeyModifiers)m_random.Next(4));
        Input.ReleaseKey(key);
        Pass(0);
    }

    private void TypeText()
    {
        var text = OneOf<string>(s_texts);
        Note($"type {text}");
        Input.TypeText(text);
    }

    private void TurnWheel()
    {
        var notches = m_random.Next(-12, 13);
        Note($"wheel {notches}");
        Input.MovePointer(AnyPoint());
        Input.Scroll(new Vector2(0, notches));
    }

    private void TouchWithSecondFinger()
    {
        if (game.See().Controls.Where(IsAllowed).ToList() is not [_, ..] controls)
            return;
        var control = Choose(controls);
        Note($"touch {control}");
        Input.PressPointer(Sight.ToScreen(control.Point), SECOND_FINGER);
        Input.ReleasePointer(Sight.ToScreen(control.Point), SECOND_FINGER);
        Input.RemovePointer(SECOND_FINGER);
        Pass(0);
    }

    private void HoldSecondFinger()
    {
        var point = Vector2.Lerp(game.Runtime.ScreenSize / 2, AnyPoint(), 0.5f);
        Note("hold a second finger down");
        Input.PressFinger(point, SECOND_FINGER);
        Pass(Between(0, 1.2));
        if (!game.IsRunning)
            return;
        Input.ReleasePointer(point, SECOND_FINGER);
        Input.RemovePointer(SECOND_FINGER);
    }

    private void Resize()
    {
        var size = OneOf<Int2>(s_sizes);
        if (m_isWild && Chance(0.4))
            size = new Int2(m_random.Next(640, 3000), m_random.Next(360, 1600));
        Note($"resize {size.X}x{size.Y}");
        game.Resize(size.X, size.Y);
    }

    private void LoseFocus()
    {
        Note("lose focus");
        game.Runtime.SetFocus(false);
        Pass(Between(0, 1));
        if (game.IsRunning)
            game.Runtime.SetFocus(true);
    }

    private void Minimise()
    {
        var away = TimeSpan.FromSeconds(OneOf([1, 600, 200_000]));
        Note($"minimise for {away}");
        game.SetMinimised(true);
        if (!game.IsRunning)
            return;
        game.Sleep(away);
        game.SetMinimised(false);
    }

    private void Idle()
    {
        var seconds = Between(2, 12);
        Note($"idle for {seconds:F0} s");
        Pass(seconds);
    }

    private void PullThePlug()
    {
        Note("lose what is not saved");
        game.Runtime.Scenes.Find<ScheduledSaver>()?.LockSave();
        Restart(isSaving: false);
    }

    private void Restart(bool isSaving = true)
    {
        Note("restart");
        if (game.IsRunning)
        {
            m_watchdog.BeforeQuit(isSaving);
            if (game.IsAtHome && Chance(UPDATE_SHARE))
                game.PretendOldVersion();
        }
        m_restarts++;
        if (Chance(CLOCK_SETTING_SHARE))
        {
            var days = OneOf<int>(s_clockChanges);
            Note($"set the clock by {days} days");
            game.RestartWithClockSet(TimeSpan.FromDays(days));
        }
        else
            game.Restart();
        Pass(0);
    }
}
