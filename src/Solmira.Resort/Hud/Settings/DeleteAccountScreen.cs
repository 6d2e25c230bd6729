using Corvane.SDK;
using Solmira.Common.Services.HelpDesk;
using Solmira.Resort.Friends.Account;
using Solmira.Resort.Levels;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Settings;

internal sealed record DeleteAccountScreenController(bool IsOnlyReset) : IScreenController
{
    public sealed class Factory : TavishFactory<bool, DeleteAccountScreenController>;
}

/// <summary>Resets or deletes the account of a player who types the word. The device keeps its save until the backend has agreed.</summary>
internal sealed partial class DeleteAccountScreen : UIScreen<DeleteAccountScreenController>
{
    private const string DELETE_WORD = "DELETE";
    private const string RESET_WORD = "RESET";

    internal required Node m_question;
    internal required Label m_title;
    internal required Label m_description;
    internal required TextField m_input;
    internal required Button m_confirmButton;
    internal required Label m_confirmText;
    internal required Button m_cancelButton;
    internal required InternalLoadingView m_loadingView;
    internal required Node m_feedbackPanel;
    internal required Label m_feedbackTitle;
    internal required Label m_feedbackDescription;
    internal required Button m_feedbackButton;

    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    [Inject]
    private readonly DeviceSave m_deviceSave = null!;

    [Inject]
    private readonly PlayerPersistenceManager m_persistenceManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly HelpshiftCustomManager m_helpDesk = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private bool IsConfirmed =>
        Controller.IsOnlyReset ? ValidateResetInput(m_input.Text) : ValidateDeleteInput(m_input.Text);

    public static bool ValidateDeleteInput(string text) => text.Equals(DELETE_WORD, StringComparison.OrdinalIgnoreCase);

    public static bool ValidateResetInput(string text) => text.Equals(RESET_WORD, StringComparison.OrdinalIgnoreCase);

    protected override void OnInit()
    {
        m_input.SharesEscape = true;
        m_input.ValueChanged += _ => CheckWord();
        m_confirmButton.Clicked += Confirm;
        m_cancelButton.Clicked += Hide;
        m_feedbackButton.Clicked += Runtime.Current.RequestQuit;
    }

    protected override void OnBeforeShow()
    {
        var (key, word) = Controller.IsOnlyReset
            ? ("screen.reset_account", RESET_WORD)
            : ("screen.delete_account", DELETE_WORD);
        m_title.Text = m_i18N.Get($"{key}.title");
        m_description.Text = m_i18N.Get($"{key}.description", word);
        m_feedbackTitle.Text = m_i18N.Get($"{key}_success.title");
        m_feedbackDescription.Text = m_i18N.Get($"{key}_success.description");
        m_confirmText.Text = m_i18N.Get($"{key}.confirm");
        m_input.Text = "";
        CheckWord();
    }

    protected override void OnAfterShow() => m_input.Focus();

    // Whatever closes it has cancelled: once an account is gone, the game ends.
    protected override void OnAfterHide() => m_screenManager.GetScreen<SettingsScreen>().Show();

    private void CheckWord() => m_confirmButton.AllowIf(IsConfirmed, "floating_text.word_typed_is_not_correct");

    private void Confirm()
    {
        m_confirmButton.Interactable = AllowHideUsingEscape = false;
        m_loadingView.Show();
        m_saver.LockSave();
        if (Controller.IsOnlyReset)
            CorvaneSDK.Player.ResetPlayer(_ => OnReset(), _ => OnResetFailure());
        else
            m_helpDesk.OpenIssue("Opened automatically by the game client to delete this player's data.", Delete);
    }

    private void OnReset()
    {
        Log.Info("Player Reset Data Success");
        m_deviceSave.EraseAndRestart();
    }

    private void OnResetFailure()
    {
        Log.Error("Player Reset Data Fail");
        OnFailure();
    }

    private void Delete(bool isIssueOpened)
    {
        if (!isIssueOpened)
            Log.Error("Error while trying to create helpshift issue");
        m_persistenceManager.DeletePlayer(_ => OnDeleted(), OnFailure);
    }

    private void OnDeleted()
    {
        m_deviceSave.Erase();
        m_playerManager.DeletePlayerData(); // After the wipe, as it leaves a mark for the next start.
        m_loadingView.Hide();
        m_question.SetActive(false);
        m_feedbackPanel.SetActive(true);
    }

    private void OnFailure()
    {
        m_saver.UnlockSave();
        m_loadingView.Hide();
        m_confirmButton.Interactable = AllowHideUsingEscape = true;
        m_announcer.Refuse("floating_text.account_request_failed");
    }
}
