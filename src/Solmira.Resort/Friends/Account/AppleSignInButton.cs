namespace Solmira.Resort.Friends.Account;

/// <summary>Starts a login with the device's own credential, and tells how it went.</summary>
internal sealed class AppleSignInButton : Component
{
    private const string TEXTS = "screen.settings.apple.";

    internal required Button m_button;

    [Inject]
    private readonly AppleSignInManager m_manager = null!;

    [Inject]
    private readonly AccountDialogs m_dialogs = null!;

    private bool m_isWaiting;

    public static Node Template() =>
        Kit.SmallButton(ButtonStyle.Secondary, TEXTS + "login", out var button)
            .With(new AppleSignInButton { m_button = button });

    protected override void OnCreate()
    {
        m_button.Clicked += OnClick;
        Listen<AppleQuickLoginSuccessSignal>(OnSuccess);
        Listen<AppleLoginWithIDSuccessSignal>(OnSuccess);
        Listen<AppleLoginWithIDErrorSignal>(OnFailure);
    }

    private void OnClick()
    {
        if (!m_manager.IsSupported || AppleSignInManager.LoggedInUserID != AppleSignInManager.INVALID)
            return;
        m_isWaiting = true;
        m_manager.TryLogin();
    }

    private void OnSuccess()
    {
        if (!m_isWaiting)
            return;
        m_isWaiting = false;
        Node.SetActive(false);
        m_dialogs.ShowAlone(TEXTS + "login_success");
    }

    private void OnFailure()
    {
        if (m_isWaiting)
            m_dialogs.ShowAlone(TEXTS + "login_failure");
    }
}
