using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.SDK;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.Friends.Statistics;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Likes;

/// <summary>A like has arrived that had not been seen before.</summary>
internal sealed record OnLikeReceivedSignal;

/// <summary>Floats the likes that the player gets over their resort, and sends those that they give.</summary>
internal sealed class LikeManager : MessageHandler<Like>
{
    private const int ITEM_GIFT = 1;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly FriendModeManager m_friendModeManager = null!;

    [Inject]
    private readonly MessageManager m_messageManager = null!;

    [Inject]
    private readonly LikeBallonSpawnManager m_spawnManager = null!;

    [Inject]
    private readonly StatisticsPersistence m_statisticsPersistence = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly Scene m_scene = null!;

    private readonly List<CustomMessage> m_currentLikes = [];
    private readonly Queue<CustomMessage> m_pendingLikes = [];
    private int m_expirationTime;
    private int m_ballonLimit;
    private string m_messageTitle = "";

    private static string OwnId => CorvaneSDK.Player.Player!.PlayerId;

    public override void OnLoad()
    {
        m_messageTitle = m_i18N.Get("social.received_like_gift.title");
        m_expirationTime = m_settings.Get("", "received_like_gift_expiration_time", 24);
        m_ballonLimit = m_settings.Get("", "ballon_limit", 8);
        if (!m_friendModeManager.IsFriendMode)
            CollectPendingRewards();
    }

    public override void HandleMessages(List<CustomMessage> messages)
    {
        m_pendingLikes.Clear();
        foreach (var like in messages)
        {
            CountIfNew(like);
            if (like.Collected || m_currentLikes.Exists(shown => shown.Id == like.Id))
                continue;
            if (m_currentLikes.Count < m_ballonLimit)
                SpawnBallon(like);
            else
                m_pendingLikes.Enqueue(like);
        }
    }

    /// <summary>Its balloon is gone, which makes room for one that waits.</summary>
    public void CollectLike(CustomMessage message)
    {
        m_currentLikes.Remove(message);
        if (m_pendingLikes.TryDequeue(out var next))
            SpawnBallon(next);
    }

    /// <param name="friendId">Empty for the visited player. A stored city gets no like.</param>
    public void SendLike(string friendId, Action? onFailure = null)
    {
        if (m_friendModeManager.IsNpc)
            return;
        var target = friendId == "" ? m_friendModeManager.FriendPlayerId : friendId;
        CorvaneSDK.AttributesController.GetPlayerAttributes(
            answer => CreateLike(target, AvatarKeyIn(answer.Attributes), Fail),
            Fail
        );

        void Fail(CorvaneError error)
        {
            Log.Warning(error.Message);
            onFailure?.Invoke();
        }
    }

    private void CollectPendingRewards()
    {
        if (!m_statisticsPersistence.HasPendingRewards)
            return;
        m_statisticsPersistence.SetLikeRewards(false);
        var rewards = m_friendModeManager.GetRandomLikeReward(isLikeSent: true);
        m_rewardService.ForceClaim(
            rewards,
            new RewardClaimerInfo(Vector2.Zero, ActionType.Like, AnalyticsOrigin.LootBox)
        );

        // Under the loading screen nobody would read it.
        IDisposable? wait = null;
        wait = m_signalBus.Subscribe<OnEndLoadingSignal>(() =>
        {
            wait!.Dispose();
            m_announcer.SayGained(rewards);
        });
    }

    private void CountIfNew(CustomMessage like)
    {
        if (m_messageManager.CheckIfMessageWasReceived(like))
            return;
        m_messageManager.SaveMessage(like);
        m_signalBus.Fire(new OnLikeReceivedSignal());
    }

    private void SpawnBallon(CustomMessage like)
    {
        m_currentLikes.Add(like);
        m_signalBus.Fire(new OnMessageInfoSignal(MessageInfoActionType.LikeReceived, like));
        m_spawnManager.SpawnBallon().SetBallon(like);
    }

    private string? AvatarKeyIn(AttributeItem[] attributes) =>
        Array.Find(attributes, attribute => attribute.Name == "avatar_id") is { } avatar
            ? m_avatarManager.GetProfileDataById((int)avatar.Value)?.Key
            : null;

    private void CreateLike(string target, string? avatarKey, Action<CorvaneError> onFailure) =>
        m_messageManager.CreateServerMessage(
            target,
            m_messageTitle,
            new Like(OwnId, avatarKey),
            m_expirationTime,
            automaticDisplay: true,
            externalLink: "",
            imageUrl: "",
            [
                .. m_friendModeManager
                    .GetRandomLikeReward(isLikeSent: false)
                    .OfType<ItemReward>()
                    .Select(item => new CreatePlayerMessage.Request.GiftData(
                        ITEM_GIFT,
                        $"{item.ItemId}",
                        item.Quantity
                    )),
            ],
            _ => OnLikeCreated(target),
            onFailure
        );

    private void OnLikeCreated(string target)
    {
        CorvaneSDK.AttributesController.IncrementOtherPlayerAttribute(
            target,
            IncrementOtherPlayerAttribute.ValidAttribute.LIKES_AMOUNT,
            amount: 1,
            createIfNotExist: true,
            answer =>
                Log.Info(
                    $"Success request to increment attribute name: {answer.Attributes?.Name} | new value: {answer.Attributes?.Value}"
                ),
            error => Log.Error($"[HUDFriendMode] Error incrementing player like attribute: {error.Message}")
        );
        if (Runtime.Current.Scenes.Active == m_scene)
        {
            m_announcer.Say("floating_text.like_sent");
            m_signalBus.Fire(new OnLikeFriendResortSignal(target));
        }
        else
            m_friendModeManager.LateLikes.Enqueue(target);
        m_signalBus.Fire(
            new OnMessageInfoSignal(
                MessageInfoActionType.LikeSent,
                OwnId,
                m_messageTitle,
                AutomaticDisplay: true,
                HasExternalLink: false,
                HasImage: false,
                HasGift: true
            )
        );
    }
}
