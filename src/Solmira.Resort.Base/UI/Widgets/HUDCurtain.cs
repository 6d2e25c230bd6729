namespace Solmira.Resort.UI.Widgets;

/// <summary>Fades the HUD while a place is open, whose own purses and buttons stand where the HUD's do.</summary>
internal sealed class HUDCurtain : Component
{
    private const float FADE_SECONDS = 0.12f;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    /// <summary>A place that leaves room for this part of the HUD.</summary>
    public Type? ExceptFor { get; init; }

    private CanvasGroup Group => field ??= Node.GetOrAdd<CanvasGroup>();

    protected override void OnLateUpdate() =>
        Group.Alpha = MathX.Clamp01(Group.Alpha + (IsPlaceOpen() ? -1 : 1) * Time.UnscaledDelta / FADE_SECONDS);

    private bool IsPlaceOpen()
    {
        foreach (var screen in m_screenManager.ScreensStack)
            if (screen.Node.Find<FillsWindow>() is not null && screen.GetType() != ExceptFor)
                return true;
        return false;
    }
}
