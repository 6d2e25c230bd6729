namespace Solmira.Common.UI.Dialogs;

/// <summary>The message box outside the screen system, for scenes that are still loading. It lies over everything.</summary>
internal sealed partial class GenericScreenNonUI : Component, IBackKeyTaker
{
    internal required MessageBox m_box;
    internal required Node m_screenContainer;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject(Optional = true)]
    private readonly ScreenManager? m_screenManager = null;

    private GenericScreenData? m_data;

    // Those with a button, the newest last.
    private readonly List<GenericScreenData> m_unanswered = [];

    /// <summary>Covers a message that has not been answered yet, which comes back after this one.</summary>
    public void Show(GenericScreenData data)
    {
        m_data = data;
        m_unanswered.Remove(data);
        if (data.OnConfirmCallback is not null || data.OnCancelCallback is not null)
            m_unanswered.Add(data);
        var texts = new GenericScreenController(data, m_i18N);
        m_box.SetTexts(texts.TitleText, texts.DescriptioinText, data.ConfirmText, data.CancelText);
        m_box.SetButtons(confirm: data.OnConfirmCallback is not null, cancel: data.OnCancelCallback is not null);
        SetShown(true);
    }

    /// <summary>The back key closes what may also be closed otherwise than by its buttons.</summary>
    public bool TakeBackKey()
    {
        if (m_data is { CloseByOverlay: true } notice)
            Answer(notice.OnCancelCallback ?? notice.OnConfirmCallback);
        return true;
    }

    protected override void OnCreate()
    {
        m_screenContainer.SetActive(false);
        m_box.m_confirmButton.Clicked += () => Answer(m_data?.OnConfirmCallback);
        m_box.m_cancelButton.Clicked += () => Answer(m_data?.OnCancelCallback);
        Listen<ShowGenericScreenNonUISignal>(signal => Show(signal.GenericScreenData));
    }

    // Before there are screens, nobody else hands out the key.
    protected override void OnUpdate()
    {
        if (m_screenManager is null && m_screenContainer.IsActiveSelf && Keyboard.WentDown(Key.Escape))
            TakeBackKey();
    }

    // Hidden first, so that a message which the callback shows stays up.
    private void Answer(Action? callback)
    {
        SetShown(false);
        m_unanswered.Remove(m_data!);
        callback?.Invoke();
        if (!m_screenContainer.IsActiveSelf && m_unanswered is [.., var covered])
            Show(covered);
    }

    private void SetShown(bool isShown)
    {
        m_screenContainer.SetActive(isShown);
        m_screenManager?.Cover = isShown ? this : null;
    }
}
