using Corvane.SDK;
using Solmira.Common.Accounts;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Friends.Account;

/// <summary>Offers the platform's sign-in to a player for whom the silent one has failed.</summary>
internal sealed class SocialLoginButton : Component
{
    private const string TEXTS = "screen.settings.google.";

    internal required Button m_button;
    internal required InternalLoadingView m_loadingView;

    /// <summary>Stands in the button's place once the player is signed in.</summary>
    internal Node? m_signedIn;

    [Inject]
    private readonly BaseSocialManager m_socialManager = null!;

    [Inject]
    private readonly PlayerPersistenceManager m_persistenceManager = null!;

    [Inject]
    private readonly AccountDialogs m_dialogs = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    public static Node Template(InternalLoadingView loadingView, out SocialLoginButton login, Node? signedIn = null)
    {
        var face = Kit.SmallButton(
            ButtonStyle.Primary,
            out var button,
            Kit.Icon("person", 46),
            Kit.Caption("screen.settings.social_button.login")
        );
        login = new SocialLoginButton
        {
            m_button = button,
            m_loadingView = loadingView,
            m_signedIn = signedIn,
        };
        return Kit.Stack(face.Named("SignIn")).Add(signedIn is null ? [] : [signedIn]).With(login);
    }

    public void RefreshButton()
    {
        m_button.Node.SetActive(!m_socialManager.Authenticated);
        m_signedIn?.SetActive(m_socialManager.Authenticated);
    }

    protected override void OnCreate() => m_button.Clicked += OnClick;

    protected override void OnEnable() => RefreshButton();

    private void OnClick()
    {
        m_loadingView.Show();
        m_socialManager.SignIn(OnSignedIn, () => Finish("login_failure"), silent: false);
    }

    private void OnSignedIn()
    {
        var (id, platform) = (m_socialManager.GetID(), m_socialManager.MediaPlatform);
        Log.Info(
            $"[SocialLoginButton]: SUCCESS. Username = {m_socialManager.GetUsername()}, UserId = {id}, Platform = {m_socialManager.GetPlatform()} Media Platform = {platform}"
        );
        CorvaneSDK.SocialMediasController.Connect(
            id,
            platform,
            onSuccess: null,
            error => m_persistenceManager.OnSocialMediaConnectFailure(error.Message, id, platform, () => Report(error))
        );
        Finish("login_success");
    }

    private void Finish(string outcome)
    {
        m_dialogs.ShowAlone(TEXTS + outcome);
        RefreshButton();
        m_loadingView.Hide();
    }

    private void Report(CorvaneError error)
    {
        if (!IsDestroyed)
            m_announcer.Refuse(TEXTS + "login_failure_title");
        if (!string.IsNullOrWhiteSpace(error.Message))
            Log.Error(error.Message);
    }
}
