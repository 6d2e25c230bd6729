namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>Marks the screens between two fights, whatever their controller.</summary>
internal interface ICampaignScreen : IUIScreen;

/// <summary>
/// A screen between two fights. It covers the window, and never lets the arena show through while another takes its place.
/// </summary>
internal abstract class CampaignScreen<T> : UIScreen<T>, ICampaignScreen
    where T : class, IScreenController
{
    private const float FADE_SECONDS = 0.14f;

    protected CampaignScreen() => AllowHideUsingEscape = false;

    public override bool TakeBackKey()
    {
        if (CanvasGroup.Interactable)
            OnBack();
        return true;
    }

    /// <summary>Puts the screen and its clips on the root of its tree.</summary>
    protected Node On(Node root) =>
        root.With(
            new Animator { Unscaled = true }
                .Clip(ScreenClips.SHOW, FadeIn)
                .Clip(ScreenClips.HIDE, FadeOut),
            this
        );

    /// <summary>The back key went down.</summary>
    protected virtual void OnBack() { }

    protected override void OnCreate()
    {
        Listen<OnScreenBeforeHideSignal>(AnswerOnceAllHaveClosed);
        Listen<OnScreenAfterHideSignal>(AnswerOnceAllHaveClosed);
    }

    /// <summary>Going back to a screen that is still closing would leave none open.</summary>
    private void AnswerOnceAllHaveClosed() =>
        CanvasGroup.Interactable = !m_screenManager.ScreensStack.Any(static screen =>
            screen is ICampaignScreen { IsClosing: true }
        );

    private Tween FadeIn()
    {
        AnswerOnceAllHaveClosed();
        return CanvasGroup.TweenAlpha(1, FADE_SECONDS).From(0);
    }

    // Under a screen that is fading in, it stays whole to the end.
    private Tween FadeOut() =>
        Tween.Value(
            1,
            0,
            FADE_SECONDS,
            alpha =>
                CanvasGroup.Alpha = m_screenManager.GetLastScreen() is ICampaignScreen { IsClosing: false } ? 1 : alpha
        );
}
