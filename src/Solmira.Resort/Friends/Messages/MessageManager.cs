using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.SDK;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Messages;

/// <summary>Fetches the player's messages every few minutes and hands each kind to its handler; collects and sends them.</summary>
internal sealed class MessageManager : IOnLoadComplete, IDisposable
{
    [Inject]
    private readonly MessagePersistence m_persistence = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private readonly Dictionary<Type, MessageHandler> m_handlers = [];
    private readonly HashSet<string> m_collecting = [];
    private int m_fetchPeriod;
    private bool m_isFetching;
    private bool m_isDisposed;
    private Routine? m_nextFetch;

    public void OnLoadComplete()
    {
        m_fetchPeriod = m_settings.Get("General", "time_to_fetch_new_messages", 300);
        BuildHandlers();
        FetchMessages();
        ScheduleFetch();
    }

    public MessageHandler? GetHandler<T>()
        where T : MessageContent
    {
        BuildHandlers();
        return m_handlers.GetValueOrDefault(typeof(T));
    }

    public bool CheckIfMessageWasReceived(CustomMessage message) => m_persistence.CheckIfMessageWasReceived(message);

    public void SaveMessage(CustomMessage message) => m_persistence.SaveMessage(message);

    public void FetchMessages()
    {
        if (m_isFetching)
            return;
        m_isFetching = true;
        CorvaneSDK.MessagesController.GetActivePlayerMessages(
            answer => OnFetched(answer.Messages),
            _ => OnFetched(null)
        );
    }

    /// <inheritdoc cref="CollectMessage(Message, Action, Action?)"/>
    public void CollectMessage(CustomMessage message, Action onCollect, Action? onFail = null)
    {
        if (message.OriginalMessage is { } original)
            CollectMessage(original, (() => message.Collected = true) + onCollect, onFail);
    }

    /// <summary>Does nothing for a message that is collected or on its way, since the backend would agree a second time.</summary>
    public void CollectMessage(Message message, Action onCollect, Action? onFail = null)
    {
        if (m_persistence.IsCollected(message.Id) || !m_collecting.Add(message.Id))
            return;
        CorvaneSDK.MessagesController.CollectPlayerMessages([message], _ => OnAnswer(true), _ => OnAnswer(false));
        ScheduleFetch();

        void OnAnswer(bool isCollected)
        {
            m_collecting.Remove(message.Id);
            if (m_isDisposed)
                return;
            if (isCollected)
                OnCollected(message, onCollect);
            else
                OnCollectFailed(message, onFail);
        }
    }

    /// <summary>Pays what a collected message has brought.</summary>
    public void GrantGifts(List<Reward> gifts, Vector2 from)
    {
        m_rewardService.ForceClaim(gifts, new RewardClaimerInfo(Vector2.Zero, ActionType.Other, AnalyticsOrigin.Mail));
        m_explosionService.DoRewardExplosion(gifts, from);
        m_announcer.SayGained(gifts);
    }

    /// <param name="expiration">In hours.</param>
    public void CreateServerMessage(
        string targetPlayerId,
        string title,
        MessageContent message,
        long expiration,
        bool automaticDisplay,
        string externalLink,
        string imageUrl,
        List<CreatePlayerMessage.Request.GiftData> gifts,
        Action<CreatePlayerMessage.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        CorvaneSDK.MessagesController.CreatePlayerMessage(
            targetPlayerId,
            title,
            message.Write(),
            expiration,
            automaticDisplay,
            externalLink,
            imageUrl,
            gifts,
            m_timeManager.UtcNow,
            onSuccess,
            onFailure
        );

    /// <summary>The wait ends with the scene, but an answer may still come.</summary>
    public void Dispose() => m_isDisposed = true;

    private void BuildHandlers()
    {
        if (m_handlers.Count > 0)
            return;
        foreach (
            var type in GameAssemblies.Types.Where(type =>
                !type.IsAbstract && type.IsSubclassOf(typeof(MessageHandler))
            )
        )
        {
            var handler = (MessageHandler)m_container.Create(type);
            m_handlers.Add(handler.GetMessageType(), handler);
            handler.OnLoad();
        }
    }

    private void OnCollected(Message message, Action onCollect)
    {
        onCollect();
        m_persistence.AddCollectedMessage(message);

        // Once it has expired, the backend will not offer the gifts again.
        m_container.Resolve<ScheduledSaver>().ExecuteLocalSaveLogic(nameof(CollectMessage));
        FetchMessages();
    }

    private void OnCollectFailed(Message message, Action? onFail)
    {
        m_announcer.Refuse("floating_text.unable_to_collect");
        Log.Warning($"Unable to collect message, mail id: {message.Id}");
        onFail?.Invoke();
    }

    private void OnFetched(List<Message>? fetched)
    {
        m_isFetching = false;
        if (m_isDisposed)
            return;
        ScheduleFetch();
        if (fetched is null)
        {
            Log.Warning("Failed to fetch messages from the server.");
            return;
        }
        m_persistence.CheckForExpiredMessages(fetched);
        DistributeMessagesByType([
            .. fetched
                .Where(message => !m_persistence.IsCollected(message.Id))
                .Select(message => new CustomMessage(message))
                .Concat(m_persistence.GetCollectedMessages())
                .OrderBy(message => message.Collected)
                .ThenByDescending(message => message.CreationDate)
                .ThenByDescending(message => message.Gifts.Count),
        ]);
    }

    private void DistributeMessagesByType(List<CustomMessage> messages)
    {
        foreach (var kind in messages.GroupBy(message => message.Content?.GetType()))
            if (kind.Key is null)
                kind.ToList().ForEach(m_persistence.RemoveMessage);
            else
                m_handlers[kind.Key].HandleMessages([.. kind]);
    }

    private void ScheduleFetch()
    {
        m_nextFetch?.Stop();
        m_nextFetch = Coroutiner.DoCoroutine(FetchLater());
    }

    private IEnumerator<Wait> FetchLater()
    {
        yield return Wait.Seconds(m_fetchPeriod);
        m_nextFetch = null;
        FetchMessages();
    }
}
