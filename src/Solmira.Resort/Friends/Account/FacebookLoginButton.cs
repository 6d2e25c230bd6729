using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Levels;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Account;

/// <summary>Logs in to the social network, or out of it.</summary>
internal sealed class FacebookLoginButton : Component
{
    private const string TEXTS = "screen.settings.facebook.";

    internal required Button m_button;
    internal required Label m_label;
    internal required string m_loginKey;

    [Inject]
    private readonly FacebookManager m_facebookManager = null!;

    [Inject]
    private readonly PlayerPersistenceManager m_persistenceManager = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly AccountDialogs m_dialogs = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private Action? m_onSuccess;
    private Action? m_onFailure;

    /// <param name="namesClub">Whether the button says what one joins, for where nothing else does.</param>
    public static Node Template(out FacebookLoginButton login, bool namesClub = false) =>
        Kit.SmallButton(
                ButtonStyle.Secondary,
                out var button,
                Kit.Icon("resort/icons/friends", 50),
                Kit.Caption(out var label)
            )
            .Named("FriendsLogin")
            .With(
                login = new FacebookLoginButton
                {
                    m_button = button,
                    m_label = label,
                    m_loginKey = namesClub ? "login_by_name" : "login",
                }
            );

    public void Setup(Action? onSuccess, Action? onFailure)
    {
        (m_onSuccess, m_onFailure) = (onSuccess, onFailure);
        Refresh();
    }

    protected override void OnCreate() => m_button.Clicked += OnClick;

    protected override void OnEnable()
    {
        if (m_facebookManager.IsFacebookActive)
            Refresh();
        else
            Node.SetActive(false);
    }

    private void Refresh() => m_label.Text = m_i18N.Get(TEXTS + (m_facebookManager.IsLoggedIn ? "logout" : m_loginKey));

    private void OnClick()
    {
        if (m_facebookManager.IsLoggedIn)
            m_dialogs.ShowAlone(TEXTS + "logout", Logout, onCancel: () => { });
        else
            m_facebookManager.Login(OnLoginSuccess, OnLoginFailure);
    }

    private void OnLoginSuccess()
    {
        if (IsDestroyed)
            return;
        var welcome = new GenericScreenData(
            OnConfirmCallback: null,
            OnCancelCallback: null,
            m_i18N.Get(TEXTS + "login_success_title"),
            Greeting(),
            m_i18N.Get("button.ok"),
            UseLocalizedText: false
        );
        m_dialogs.Show(welcome with { IsLiteral = true }, onAfterHide: m_lootBoxService.ShowLootBoxScreen);
        m_facebookManager.ClaimLoginRewards();
        Refresh();
        m_onSuccess?.Invoke();
    }

    private string Greeting()
    {
        var socialLevel = m_levelUpManager.GetLevelOfFeature(FeatureKeys.SOCIAL);
        var greeting = m_i18N.Get(TEXTS + "login_success_message", m_facebookManager.UserName, socialLevel);
        return m_facebookManager.OwesLoginGift ? $"{greeting} {m_i18N.Get(TEXTS + "login_gift")}" : greeting;
    }

    private void OnLoginFailure(string errorMessage)
    {
        if (IsDestroyed)
            return;
        m_persistenceManager.OnSocialMediaConnectFailure(
            errorMessage,
            m_facebookManager.UserID,
            FacebookManager.PLATFORM,
            Report
        );
        m_onFailure?.Invoke();

        void Report()
        {
            m_announcer.Refuse("floating_text.facebook_login_failure");
            if (!string.IsNullOrWhiteSpace(errorMessage))
                Log.Error($"[FacebookLoginButton].[OnLoginFailure]: errorMessage: {errorMessage}");
        }
    }

    private void Logout()
    {
        m_facebookManager.Logout();
        Refresh();
        m_announcer.Say(TEXTS + "disconnected_message");
    }
}
