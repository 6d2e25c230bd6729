using Solmira.Common.Hud;
using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Friends;
using Solmira.Resort.Friends.Likes;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Friends.Statistics;
using Solmira.Resort.Guilds;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Loading;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud;

/// <summary>A visit's whole HUD: whose resort this is, a like for it, and the way home.</summary>
internal sealed partial class HUDFriendInfo : HUDBase, IOnFriendLoadComplete
{
    private const string FLOATING_ALREADY_LIKED_KEY = "floating_text.already_liked_this_resort";
    private const string FLOATING_DONT_HAVE_LIKES_KEY = "floating_text.dont_have_enough_likes";
    private const string FLOATING_LIKE_SENT_KEY = "floating_text.like_sent";
    private const string FLOATING_LIKE_FAILED_KEY = "floating_text.like_failed";

    internal required PlayerLevels m_levels;
    internal required Label m_playerName;
    internal required Node m_guildContainer;
    internal required Label m_guildName;
    internal required Image m_profileAvatar;
    internal required Button m_profileButton;
    internal required Image m_heart;
    internal required Label m_likeText;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly StatisticsManager m_statisticsManager = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ProfileAvatarPersistence m_profileAvatarPersistence = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly FriendModeManager m_friendModeManager = null!;

    [Inject]
    private readonly ProfileScreenController.Factory m_profileScreenControllerFactory = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly MessageManager m_messageManager = null!;

    private bool m_canLike = true;
    private bool m_hasLiked;
    private IDisposable? m_awaitingLesson;

    public required Button LikeButton { get; init; }
    public required Button ExitButton { get; init; }

    public void OnLoadComplete()
    {
        m_awaitingLesson = m_signalBus.Subscribe<OnTutorialInitialized>(OnTutorialInitialized);
        SetPlayerData();
        m_profileButton.Clicked += OnProfileAvatarClick;
        ExitButton.Clicked += OnBackButtonClick;
        LikeButton.Clicked += OnLikeButtonClick;
        Visible();
    }

    public void SetPlayerData()
    {
        m_statisticsManager.SetRemainingLikesAmount();
        m_playerName.Text = m_friendModeManager.FriendNickname;
        m_guildName.Text = m_guildManager.PlayerGuild?.Name ?? "";
        m_guildContainer.SetActive(m_guildManager.PlayerGuild is not null);
        m_profileAvatar.Sprite = m_assetService.GetAvatarSprite(m_profileAvatarPersistence.GetPlayerAvatarKey());
        m_levels.Show(m_playerManager.ShownLevel, m_resortLevelManager.CurrentLevel);
        m_canLike = m_statisticsManager.CanLike() || m_tutorialManager.HasActiveTutorial;
        m_hasLiked = m_statisticsManager.HasLiked;
        UpdateLikeButtonState();
    }

    public override void Visible()
    {
        if (m_friendModeManager.IsFriendMode)
            Node.SetActive(true);
    }

    public override void Invisible() => Node.SetActive(false);

    /// <summary>The lesson of the first visit needs a like, whatever the day's allowance.</summary>
    public void OnTutorialInitialized()
    {
        if (m_tutorialManager.CurrentTutorial?.TutorialCategory != TutorialCategory.VISITING_NPC)
            return;
        m_canLike = true;
        UpdateLikeButtonState();
        m_awaitingLesson?.Dispose();
    }

    /// <summary>The grey button still takes a tap, to say why it is grey.</summary>
    public void UpdateLikeButtonState()
    {
        LikeButton.Dress(m_canLike ? ButtonStyle.Secondary : ButtonStyle.Stone);
        m_heart.OwnLook.Grey = m_canLike || m_hasLiked ? 0 : 1;
        m_likeText.Text = m_i18N.Get(m_hasLiked && !m_canLike ? "hud.visit.liked" : "hud.visit.like");
    }

    public void OnProfileAvatarClick() => m_profileScreenControllerFactory.Open(m_friendModeManager.FriendPlayerId);

    public void OnBackButtonClick()
    {
        m_signalBus.Fire(new OnReturnToHomeSignal());
        m_friendModeManager.LoadGameAsDefaultMode();
    }

    public void OnLikeButtonClick()
    {
        if (!m_canLike)
        {
            ExplainGreyButton();
            return;
        }
        (m_canLike, m_hasLiked) = (false, true);
        LikeButton.Node.Bump();
        UpdateLikeButtonState();
        if (m_friendModeManager.IsNpc)
        {
            m_statisticsManager.LikeShowplace();
            m_announcer.Say(FLOATING_LIKE_SENT_KEY);
        }
        else if (m_friendModeManager.FriendPlayerId is not "" and var hostId)
            ((LikeManager)m_messageManager.GetHandler<Like>()!).SendLike(hostId, OnLikeFailed);
    }

    private void ExplainGreyButton()
    {
        if (m_statisticsManager.HasLiked)
            m_announcer.Refuse(FLOATING_ALREADY_LIKED_KEY);
        else if (!m_statisticsManager.CanLike())
            m_announcer.Refuse(FLOATING_DONT_HAVE_LIKES_KEY);

        // Otherwise the like is still on its way.
    }

    private void OnLikeFailed()
    {
        if (IsDestroyed)
            return;
        (m_canLike, m_hasLiked) = (true, false);
        UpdateLikeButtonState();
        m_announcer.Refuse(FLOATING_LIKE_FAILED_KEY);
    }
}
