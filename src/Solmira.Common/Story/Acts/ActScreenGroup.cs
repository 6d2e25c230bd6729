/*
 * Fills in a title card and decides when its confirm button appears. SetScreenGroup comes first,
 * as it connects the clicks and hides the button; StartTimerToShowButton then reveals it after 1.5
 * seconds, unless a click on the overlay or GoOn does so earlier. A click on the shown button
 * closes the act screen.
 */
namespace Solmira.Common.Story.Acts;

/// <summary>An act's title card. Its button shows after a moment, or at the first click.</summary>
internal sealed partial class ActScreenGroup : Component
{
    private const string CHAPTER_TEXT_FORMAT = "cinematic.acts.{0}.chapter";
    private const string TITLE_TEXT_FORMAT = "cinematic.acts.{0}.title";

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    internal required Label m_chapterTitle;
    internal required Label m_titleText;
    internal required Button m_overlayButton;
    internal required Button m_confirmButton;

    private readonly float m_timeToShowButton = 1.5f;
    private Routine? m_delay;

    /// <summary>
    /// Meant for one call per card, since each call adds the click handlers again.
    /// </summary>
    public void SetScreenGroup(string actKey)
    {
        m_confirmButton.Clicked += OnButtonClick;
        m_overlayButton.Clicked += ShowConfirmButton;
        m_confirmButton.Node.SetActive(false);
        // The key "act_2" is looked up as "cinematic.acts.act_2.chapter".
        m_chapterTitle.Text = m_i18N.Get(string.Format(CHAPTER_TEXT_FORMAT, actKey));
        m_titleText.Text = m_i18N.Get(string.Format(TITLE_TEXT_FORMAT, actKey));
    }

    public void StartTimerToShowButton()
    {
        // A repeated call starts the wait afresh and leaves only one timer pending.
        m_delay?.Stop();
        m_delay = StartRoutine(Coroutiner.DoWaitForSeconds(ShowConfirmButton, m_timeToShowButton));
    }

    /// <summary>Does what the next click would.</summary>
    public void GoOn()
    {
        if (m_confirmButton.Node.IsActiveSelf)
            OnButtonClick();
        else
            ShowConfirmButton();
    }

    private void OnButtonClick() => ActScreen.Close(m_screenManager);

    /// <summary>
    /// Harmless to repeat, so the timer may still run out after a click has shown the button.
    /// </summary>
    private void ShowConfirmButton() => m_confirmButton.Node.SetActive(true);
}
