using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.Events.Offline;

namespace Solmira.Resort.Events;

/// <summary>Reads the definitions, and registers the device's events and the backend's. Only a bad table fails it.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class EventsLoadingOperation : LoadingOperation
{
    [Inject]
    private readonly ICacheManager m_cacheManager = null!;

    [Inject]
    private readonly IEventDataStorage m_definitions = null!;

    [Inject]
    private readonly IOfflineEventManager m_offlineEventManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    public override bool HasTimeout => false;
    public override string DisplayMessage => "Loading events...";
    public override string FailTitle => "Events Loading Failed!";
    public override string FailDescription => FailMessage;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        // Without their definitions, the backend's events would each be reported as unknown.
        if (!TryLoadOwnEvents())
            yield break;
        var isAnswered = false;
        m_eventManager.RegisterEvents(
            () => isAnswered = true,
            error =>
            {
                isAnswered = true;
                Log.Error($"[EventsLoadingOperation]: Error: {error.Message}");
                m_eventManager.RegisterLastKnownEvents(m_timeManager.UtcNow);
            }
        );
        yield return Wait.Until(() => isAnswered);
        Succeed();
    }

    private bool TryLoadOwnEvents()
    {
        try
        {
            LoadDefinitions();
            m_offlineEventManager.LoadSavedEvents();
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            Fail(e.Message);
            return false;
        }
    }

    private void LoadDefinitions()
    {
        Table<EventData>("event").ForEach(m_definitions.AddEventData);
        m_definitions.AddEventData(new EventData { Id = EventData.DEFAULT_ID });
        LoadModules<ExperienceMultiplierEventModuleData>("experiencemultipliereventmodule");
        LoadModules<SoftCurrencyMultiplierEventModuleData>("softcurrencymultipliereventmodule");
        LoadModules<CollectProductsEventModuleData>("collectproductseventmodule");
        LoadModules<MilestonesEventModuleData>("milestoneseventmodule");
        LoadModules<LeaderboardEventModuleData>("leaderboardeventmodule");
        LoadModules<TradeLaneCurrencyAcquisitionEventModuleData>("tradelanecurrencyacquisitioneventmodule");
        LoadModules<InterludeEventModuleData>("interludeeventmodule");
        m_definitions.AddEventModuleData(new AnalyticsEventModuleData { Id = EventFactory.ANALYTICS_MODULE_ID });
    }

    private void LoadModules<T>(string table)
        where T : class, IEventModuleData => Table<T>(table).ForEach(m_definitions.AddEventModuleData);

    private List<T> Table<T>(string key)
    {
        List<T>? rows = null;
        m_cacheManager.TryGetLatestGameData(key, ref rows);
        return rows ?? [];
    }
}
