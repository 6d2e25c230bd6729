using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Payments;

namespace Solmira.Resort.Production.Workshops;

/// <summary>One workshop or university as its screen sees it, with the rules of the advert that hurries all its machines.</summary>
internal sealed class WorkshopScreenController(IBuilding building) : IScreenController
{
    private const string AD_SECTION = "ADs";

    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    [Inject]
    private readonly GameFactoryService m_factoryService = null!;

    [Inject]
    private readonly FactoryPersistence m_persistence = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    public IBuilding Building => building;
    public IPlayerFactory PlayerFactory => m_factoryManager.GetPlayerFactory(building.Id)!;
    public int ItemIdToBuySlot => m_factoryManager.GetItemIdToBuySlot(PlayerFactory);
    public string WorkshopAdPercentageKey { get; private set; } = "";
    public string WorkshopAdMinValueKey { get; private set; } = "";
    public string WorkshopAdPlacementKey { get; private set; } = "";

    private List<JobItem> RunningJobs => m_factoryManager.GetUncompletedJobs(PlayerFactory);

    public GameFactory GetGameFactory() => m_factoryManager.GetGameFactory(building.Id, building.Model.Id);

    public List<JobItem> GetAllJobsInTheQueue() => PlayerFactory.JobsInTheQueue;

    public List<JobItem> GetActiveJobsInTheQueue() => GetAllJobsInTheQueue().FindAll(item => item.IsActive);

    public JobItem? GetLastActiveJobInTheQueue() => GetAllJobsInTheQueue().FindLast(item => item.IsActive);

    public int GetLastInactiveJobIndex() => GetAllJobsInTheQueue().FindLastIndex(item => !item.IsActive);

    public bool HasActiveJob() => RunningJobs.Count > 0;

    public bool HasUncompletedJobInTheQueue() => GetAllJobsInTheQueue().Exists(item => !item.IsCompleted);

    public Job? GetJobById(int jobId) => m_factoryService.GetJobById(PlayerFactory, jobId);

    public string GetWorkshopLocalizedName() => m_i18N.Get($"screen.workshop.{building.ModelKey}.title");

    public int GetWorkshopLevel() => PlayerFactory.Level;

    public bool IsWorkshopMaxLevel() => m_factoryManager.IsFactoryMaxLevel(PlayerFactory);

    public bool IsWorkshopMaxSlots() => !m_factoryManager.CanBuySlot(PlayerFactory);

    public int GetTotalSlots() => m_factoryManager.GetTotalSlotsByFactory(PlayerFactory);

    public int GetSlotCost() => m_factoryManager.GetSlotPrice(PlayerFactory, GetTotalSlots());

    public void BuySlot() => m_factoryManager.BuySlot(PlayerFactory);

    public void SpeedUp(JobItem jobItem) => m_factoryManager.SpeedUp(PlayerFactory, jobItem);

    public void SetAdVariables(string percentageKey, string minValueKey, string placement) =>
        (WorkshopAdPercentageKey, WorkshopAdMinValueKey, WorkshopAdPlacementKey) = (
            percentageKey,
            minValueKey,
            placement
        );

    public bool IsWorkshopAdAvailable() =>
        !m_tutorialManager.HasActiveTutorial
        && HasActiveJob()
        && GetGameFactory().GetAdvertiseSpeedUp().IsReady()
        && m_advertiseManager.CanShowAdPlacement(WorkshopAdPlacementKey);

    /// <summary>The first running job whose share of its time beats the minimum sets the value for all.</summary>
    public float GetValueToDecreaseInSeconds()
    {
        var minimum = m_settings.Get(AD_SECTION, WorkshopAdMinValueKey, 120);
        var share = m_settings.Get(AD_SECTION, WorkshopAdPercentageKey, 25) / 100f;
        return RunningJobs.Select(item => share * item.TimeToComplete).FirstOrDefault(cut => cut > minimum, minimum);
    }

    public void DecreaseJobsTime()
    {
        var cut = TimeSpan.FromSeconds(GetValueToDecreaseInSeconds());
        foreach (var item in RunningJobs)
            item.StartTime -= cut;
    }

    /// <summary>Until the slowest machine is done.</summary>
    public void SetAdCooldown()
    {
        var now = m_timeManager.UtcNow;
        var longest = RunningJobs.Select(item => (int)(item.GetDateToComplete() - now).TotalSeconds).Append(0).Max();
        m_persistence.SetSpeedUpCooldown(building.Id, now.AddSeconds(longest));
    }

    public sealed class Factory : TavishFactory<IBuilding, WorkshopScreenController>
    {
        /// <summary>Shows a producer's screen, or turns the open one to it.</summary>
        public void Open(IBuilding building)
        {
            if (Container.Resolve<GameFactoryManager>().FetchPlayerFactory(building) is not null)
                Container.Resolve<ScreenManager>().GetScreen<WorkshopScreen>().Show(Create(building));
        }
    }
}
