namespace Solmira.Common.UI.Dialogs;

/// <summary>The message box among the screens.</summary>
internal sealed partial class GenericScreen : UIScreen<GenericScreenController>, IFreeToLeave
{
    internal required MessageBox m_box;

    /// <summary>For a notice. A question wants a click.</summary>
    internal required ReadOnKeys m_closingKeys;
    internal required Image m_picture;
    internal required Button m_dontShowAgainRow;
    internal required Toggle m_dontShowAgainToggle;
    internal required Label m_DontShowAgainButtonText;
    internal required UIScreenCloseButton m_uIScreenCloseButton;

    private long m_shownInFrame;
    private bool m_answered;

    public Button ConfirmButton => m_box.m_confirmButton;

    private GenericScreenData Data => Controller.Data;

    /// <summary>Waits for a message that is closing: what its button has begun may fail at once.</summary>
    public override void Show(
        GenericScreenController? controller = null,
        Action? onAfterShow = null,
        Action? onAfterHide = null
    )
    {
        if (IsClosing)
            Coroutiner.DoCoroutine(ShowAfterwards());
        else
            base.Show(controller, onAfterShow, onAfterHide);

        IEnumerator<Wait> ShowAfterwards()
        {
            yield return Wait.While(IsShown);
            Show(controller, onAfterShow, onAfterHide);
        }
    }

    /// <summary>Cancels a question, or closes it as a tap beside the box would if its second button calls for help.</summary>
    public override bool TakeBackKey()
    {
        if (Data.OnCancelCallback is null)
            return base.TakeBackKey();
        (Data.OffersHelp ? m_uIScreenCloseButton.Node.Get<Button>() : m_box.m_cancelButton).Click();
        return true;
    }

    protected override void OnInit()
    {
        m_box.m_confirmButton.Clicked += OnConfirmClicked;
        m_box.m_cancelButton.Clicked += OnCancelClicked;
        m_dontShowAgainRow.Clicked += () => m_dontShowAgainToggle.IsOn = !m_dontShowAgainToggle.IsOn;
    }

    protected override void OnBeforeShow() => Fill();

    protected override void OnRefresh() => Fill();

    protected override void OnUpdate() =>
        m_closingKeys.Enabled = Time.FrameCount > m_shownInFrame && Data.OnCancelCallback is null;

    private void Fill()
    {
        m_shownInFrame = Time.FrameCount;
        m_closingKeys.Enabled = m_answered = false;
        Node.AppearAnew();
        m_box.m_descriptionText.Literal = Data.IsLiteral;
        m_box.SetTexts(
            Controller.TitleText,
            Controller.DescriptioinText,
            Controller.ConfirmText,
            Controller.CancelText
        );
        m_picture.Sprite = Data.Picture;
        m_picture.Node.SetActive(Data.Picture is not null);
        m_box.SetDanger(Data.IsDangerous);
        m_box.SetButtons(confirm: true, cancel: Data.OnCancelCallback is not null);
        m_dontShowAgainRow.Node.SetActive(Data.OnDontShowAgainCallback is not null);
        m_DontShowAgainButtonText.Text = Controller.DontShowAgainText is { Length: > 0 } text
            ? text
            : "Don't Show Again";
        m_dontShowAgainToggle.IsOn = false;
        m_uIScreenCloseButton.Enabled = Data.CloseByOverlay;
        m_uIScreenCloseButton.SetCallback(Data.OnUIScreenCloseButtonCallback);
    }

    private void OnConfirmClicked() => Answer(Data.OnConfirmCallback);

    private void OnCancelClicked() => Answer(Data.OnCancelCallback);

    private void Answer(Action? callback)
    {
        if (m_answered)
            return;
        m_answered = true;
        var dontShowAgain = m_dontShowAgainToggle.IsOn ? Data.OnDontShowAgainCallback : null;
        callback?.Invoke();
        dontShowAgain?.Invoke();

        // A callback that has shown another message has also made the box unanswered again.
        if (m_answered)
            Hide();
    }
}
