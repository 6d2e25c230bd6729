namespace Solmira.Resort.UI.Widgets;

/// <summary>Fades its node while the screens that are open have something else in its place.</summary>
internal abstract class Curtain : Component
{
    private const float FADE_SECONDS = 0.12f;

    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    private CanvasGroup Group => field ??= Node.GetOrAdd<CanvasGroup>();

    protected abstract bool IsDrawn();

    protected override void OnLateUpdate() =>
        Group.Alpha = MathX.Clamp01(Group.Alpha + (IsDrawn() ? -1 : 1) * Time.UnscaledDelta / FADE_SECONDS);
}

/// <summary>For the HUD, while a place is open: its own purses and buttons stand where the HUD's do.</summary>
internal sealed class HUDCurtain : Curtain
{
    /// <summary>A place that leaves room for this part of the HUD.</summary>
    public Type? ExceptFor { get; init; }

    protected override bool IsDrawn()
    {
        foreach (var screen in m_screenManager.ScreensStack)
            if (screen.Node.Find<FillsWindow>() is not null && screen.GetType() != ExceptFor)
                return true;
        return false;
    }
}

/// <summary>For a place's ribbon, while another place is open over it: a wider one would peep out behind that one's.</summary>
internal sealed class RibbonCurtain : Curtain
{
    protected override bool IsDrawn()
    {
        var screens = m_screenManager.ScreensStack;
        for (var at = screens.Count - 1; at >= 0 && !Node.IsWithin(screens[at].Node); at--)
            if (screens[at].Node.Find<FillsWindow>() is not null && !screens[at].IsClosing)
                return true;
        return false;
    }
}
