using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Screens;

/// <summary>Closes the screens, or with <paramref name="onlyAlpha"/> leaves them open but unseen.</summary>
internal sealed class HideAllScreensTutorialStep(string screenException = "", bool onlyAlpha = false)
    : InstantTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void Execute()
    {
        if (onlyAlpha)
            m_screenManager.HideAllScreens(screenException);
        else
            m_screenManager.CloseAllScreens(screenException);
    }
}

/// <summary>Brings back the screens that were left open but unseen. Nothing calls this yet.</summary>
internal sealed class ShowAllHiddenScreensTutorialStep : InstantTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override void Execute() => m_screenManager.ReShowAllScreens();
}
