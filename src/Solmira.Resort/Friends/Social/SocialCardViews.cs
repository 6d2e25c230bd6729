using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Friends.Account;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Friends.Social;

[Flags]
internal enum SocialTabType
{
    HelpFriend = 1,
    Requests = 2,
    Guild = 4,
    MyFriends = 8,
    SearchFriend = 16,
    Visitants = 32,
}

/// <summary>A postcard on the ferry stop's board.</summary>
internal abstract class SocialCardView : Component
{
    internal SocialTabType m_showInTab = SocialTabType.MyFriends;

    /// <summary>Whether the remote settings allow it at all.</summary>
    protected virtual bool IsOffered => true;

    public virtual void SetState(SocialTabType tab) => Node.SetActive(IsOffered && (tab & m_showInTab) != 0);

    protected static Node Postcard(string art, Node content) =>
        Kit.Stack(Kit.Picture($"resort/places/friends/{art}"), content.Pinned(Anchor.Center, 0, -6));
}

/// <summary>Invites the player to log in, with the gift for doing so.</summary>
internal sealed class SocialFacebookView : SocialCardView
{
    internal required FacebookLoginButton m_loginButton;
    internal required Node m_rewardContainer;
    internal required ItemRewardView m_rewardView;

    [Inject]
    private readonly FacebookManager m_facebookManager = null!;

    [Inject]
    private readonly PlayerPersistence m_playerPersistence = null!;

    protected override bool IsOffered => m_facebookManager.IsFacebookActive;

    public static Node Template() =>
        Postcard(
                "card-club",
                Kit.Column(
                        Kit.Heading("screen.social.card.login.title"),
                        Kit.Text(Theme.Note, "screen.social.card.login.description").Sized(320, 100).Shrinking(),
                        Kit.Row(
                                FacebookLoginButton.Template(out var login),
                                Kit.Stack(ResortKit.Reward(out var reward, 68)).Named("LoginReward").Out(out var gift)
                            )
                            .Gap(8)
                            .Tall(84)
                    )
                    .Gap(2)
            )
            .Named("LoginCard")
            .With(
                new SocialFacebookView
                {
                    m_loginButton = login,
                    m_rewardContainer = gift,
                    m_rewardView = reward,
                }
            );

    protected override void OnEnable()
    {
        var reward = m_playerPersistence.FacebookRewardCollected
            ? null
            : m_facebookManager.GetRewards().FirstOrDefault();
        m_rewardContainer.SetActive(reward is not null);
        m_rewardView.Construct(reward);
        m_loginButton.Setup(() => m_rewardContainer.SetActive(false), null);
    }
}

/// <summary>Tells whether the player is signed in to the platform, and offers it if not.</summary>
internal sealed class SocialSignInView : SocialCardView
{
    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    protected override bool IsOffered => m_settings.Get("", "social_login_active", false);

    public static Node Template(InternalLoadingView loadingView)
    {
        var signedIn = Kit.Row(Kit.Icon("check", 56), Kit.Text(Theme.Subheading, "screen.social.card.sign_in.done"));
        return Postcard(
                "card-ticket",
                Kit.Column(
                        Kit.Heading("screen.social.card.sign_in.title"),
                        Kit.Text(Theme.Note, "screen.social.card.google_page.description").Sized(320, 100).Shrinking(),
                        SocialLoginButton.Template(loadingView, out _, signedIn.Gap(8).Tall(84))
                    )
                    .Gap(2)
            )
            .Named("SignInCard")
            .With(new SocialSignInView());
    }
}
