using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Services.Help;

/// <summary>Holds the help texts, and a handler for each type of help.</summary>
internal sealed class HelperManager : IHelperManager
{
    public const string BUTTON_TRIGGER = Helper.BUTTON_TRIGGER;
    public const string POPUP_TRIGGER = Helper.POPUP_TRIGGER;

    private static readonly Type[] s_handlerClasses =
    [
        typeof(FactoryHelper),
        typeof(NeighborhoodHelper),
        typeof(UpgradeBuildingHelper),
        typeof(PiggyBankHelper),
        typeof(StorageHelper),
        typeof(QuestHelper),
        typeof(TradingPostHelper),
        typeof(CargoShipHelper),
        typeof(ResortRankHelper),
        typeof(PartyRoomHelper),
        typeof(DailyTaskHelper),
        typeof(GuildHelper),
        typeof(EventScreenHelper),
        typeof(ResortActivitiesHelper),
        typeof(RegattaHelper),
        typeof(DopeMarketHelper),
        typeof(RuinsHelper),
        typeof(WorkshopHelper),
        typeof(FennickUniversityHelper),
        typeof(TechnologyCenterHelper),
    ];

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly IHelperPersistence m_persistence = null!;

    private Dictionary<string, Helper> m_systemLanguageHelpers = [];
    private Dictionary<string, Helper> m_defaultLanguageHelpers = [];
    private Dictionary<HelperScreenType, HelperHandler> m_handlers = [];

    public void SetHelpers(
        Dictionary<string, Helper> systemLanguageHelpers,
        Dictionary<string, Helper> defaultLanguageHelpers
    )
    {
        (m_systemLanguageHelpers, m_defaultLanguageHelpers) = (systemLanguageHelpers, defaultLanguageHelpers);
        m_handlers = s_handlerClasses
            .Select(type => (HelperHandler)m_container.Create(type))
            .ToDictionary(handler => handler.Type);
    }

    public IHelperScreenBaseType? GetHelperScreenType(HelperScreenType type) => m_handlers.GetValueOrDefault(type);

    public Helper? GetHelper(string key)
    {
        var helper = m_systemLanguageHelpers.GetValueOrDefault(key) ?? m_defaultLanguageHelpers.GetValueOrDefault(key);
        if (helper is null)
            Log.Info($"[HelperManager][GetHelper] Helper {key} is does not exist");
        return helper;
    }

    public bool CanOpenByTrigger(Helper helper) =>
        helper.TriggerType != BUTTON_TRIGGER && !m_persistence.ContainsInPersistence(helper.ScreenType);

    public void AddScreenTypeInPersistence(string key) => m_persistence.AddScreenType(key);
}
