/*
 * Passes each analytics call on to the adapters, in the order in which the constructor received
 * them. Events go through Deliver, which picks a list of adapters by event class; exceptions,
 * tracking changes, deletions and user IDs go straight to the full list. Experiment groups are not
 * sent by themselves but stored through AnalyticsExtensions, whose default parameters carry them
 * in later events.
 */
namespace Solmira.Common.Services.Analytics;

/// <inheritdoc cref="IAnalyticsManager"/>
public sealed class AnalyticsManager : IAnalyticsManager
{
    private readonly Dictionary<Type, List<IAnalyticsAdapter>> m_adapters = [];

    public AnalyticsManager(params IAnalyticsAdapter[] adapters)
    {
        m_adapters[typeof(BaseEvent)] = [.. adapters];
        foreach (var (index, adapter) in adapters.Index())
        {
            // Each adapter is started in its own try block, so one that throws is logged and the
            // next still starts. It also stays in the list and receives later calls.
            try
            {
                adapter.Initialize();
            }
            catch (Exception)
            {
                Log.Error($"[AnalyticsManager] Failed to initalize adapter on index {index}.");
            }
        }
        Initialized = true;
    }

    public bool Initialized { get; }

    private List<IAnalyticsAdapter> All => m_adapters[typeof(BaseEvent)];

    public void UpdateGameDataAbGroup(string group) => AnalyticsExtensions.GameDataAB = group;

    public void UpdateLocalizationAbGroup(string group) => AnalyticsExtensions.LocalizationAB = group;

    public void UpdateFirebaseAbGroup(string group) => AnalyticsExtensions.FirebaseABGroup = group;

    public void SendEvent<T>(string name)
        where T : BaseEvent => Deliver<T>(adapter => adapter.SendEvent(name));

    public void SendEvent<T>(string name, string parameterName, string parameterValue)
        where T : BaseEvent => Deliver<T>(adapter => adapter.SendEvent(name, parameterName, parameterValue));

    public void SendEvent<T>(string name, Parameter[] parameters)
        where T : BaseEvent => Deliver<T>(adapter => adapter.SendEvent(name, [.. parameters]));

    public void SendEvent<T>(T analyticsEvent)
        where T : BaseEvent
    {
        try
        {
            Deliver<T>(adapter => adapter.SendEvent(analyticsEvent.Name, analyticsEvent.Parameters));
        }
        finally
        {
            // The object is shared by later sends of the same name, so it is emptied even if an
            // adapter throws; otherwise the next send would repeat these parameters.
            analyticsEvent.ResetParameters();
        }
    }

    public void SendException(VorskException exception) => All.ForEach(adapter => adapter.SendException(exception));

    public void OnTrackingAuthorizationChanged(bool authorized) =>
        All.ForEach(adapter => adapter.OnTrackingAuthorizationChanged(authorized));

    public void DeletePlayerData() => All.ForEach(adapter => adapter.DeletePlayerData());

    public void SetUserID(string userID)
    {
        FennickPlayerPrefs.SetPlayerUniqueID(userID);
        All.ForEach(adapter => adapter.SetUserID(userID));
        Log.Info($"[AnalyticsManager] Adapters UserID changed to: {userID}");
    }

    /// <summary>
    /// The type argument decides, not the object's class: a FirebaseEvent passed as BaseEvent
    /// reaches the adapters, while one passed as FirebaseEvent finds no list and is dropped without
    /// an error.
    /// </summary>
    private void Deliver<T>(Action<IAnalyticsAdapter> send) => m_adapters.GetValueOrDefault(typeof(T))?.ForEach(send);
}
