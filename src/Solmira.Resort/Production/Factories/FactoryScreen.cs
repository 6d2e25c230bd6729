using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dragging;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;

namespace Solmira.Resort.Production.Factories;

/// <summary>
/// A factory's room: cards are dragged from the counter onto the belt, the machine makes one product at a time, and
/// the cabinet keeps them. It holds no state of the factory's, and redraws itself on production's signals.
/// </summary>
internal sealed partial class FactoryScreen : UIScreen<FactoryScreenController>, IProducerRoom
{
    public const string FACTORY_AD_PLACEMENT_BASE_KEY = "{0}_speed_up";
    public const string FACTORY_AD_PERCENTAGE_BASE_KEY = "{0}_speed_up_percentage";
    public const string FACTORY_AD_MIN_VALUE_BASE_KEY = "{0}_speed_up_min_value";
    public const string FACTORY_AD_BASE_TEXT = "screen.{0}.speed_up_ad_cooldown_text";
    public const string FACTORY_AD_BASE_TYPE_PLACEMENT = "factory";

    internal required Label m_factoryName;
    internal required FactoryRoom m_room;
    internal required ProducerPlaque m_plaque;
    internal required ProducerArrows m_arrows;
    internal required HostFigure m_host;
    internal required Node m_jobViewContainer;
    internal required EasyTweenPositionComponent m_jobContainerTween;

    [Inject]
    private readonly FactoryScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly JobView.Factory m_jobViewFactory = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private int m_maxAutoShowTooltipLevel;
    private AdvertiseSpeedUpBase? m_adCooldown;

    /// <summary>The product cards from left to right; those that are not needed are hidden.</summary>
    public List<JobView> Jobs { get; } = [];
    public List<BuildingView> Factories => m_arrows.Producers;
    public FactoryScreenController FactoryScreenController => Controller;
    public Guid FactoryId => Controller.FactoryId;
    public string BuildingModelKey => Controller.Building.ModelKey;
    public Predicate<Job>? IsWanted { private get; set; }

    private bool IsBeginner => m_playerManager.CurrentLevel <= m_maxAutoShowTooltipLevel;

    protected override void OnInit()
    {
        m_plaque.UpgradeStarted += Hide;
        m_arrows.Turned += ChangeFactory;
        m_maxAutoShowTooltipLevel = m_settings.Get("General", "factory_tooltip_auto_open_max_level", 5);
        InitQueue();
    }

    protected override void OnBeforeShow()
    {
        ListenWhileShown<OnAddFactoryJobSignal>(OnAddProductToQueue);
        ListenWhileShown<OnCollectFactoryJobSignal>(OnCollectFactoryJobSignal);
        ListenWhileShown<OnRemoveFactoryProductSignal>(OnRemoveFactoryProductSignal);
        ListenWhileShown<OnBuildingPowerupUpgradeSignal>(OnPowerupUpgrade);
        ListenWhileShown<OnPlayerLevelUpSignal>(OnPlayerLevelUp);
        m_arrows.UpdateAvailableFactories(Controller.Building);
        Refresh();
        m_eventManager.OnEventStarted += ReloadScreen;
        m_eventManager.OnEventFinished += ReloadScreen;
    }

    protected override void OnAfterShow()
    {
        StartRoutine(AnimateItens());
        StartRoutine(ShowTooltipOnOpen());
    }

    protected override void OnRefresh()
    {
        SetAdInfo();
        m_factoryName.Text = Controller.GetFactoryLocalizedName();
        m_room.Furnish(BuildingModelKey);
        m_host.Skeleton.Skin = m_room.HostCostume;
        m_plaque.Show(Controller.Building, Controller.IsFactoryMaxLevel());
        MainJobItemView.CurrentBuilding = Controller.Building;
        LoadJobs();
        LoadShelves(bySignal: false);
        UpdateMainJobCard();
        UpdateQueuedJobsCards();
    }

    protected override void OnBeforeHide()
    {
        IsWanted = null;
        m_adCooldown?.UnsubscribeSignals();
        m_eventManager.OnEventStarted -= ReloadScreen;
        m_eventManager.OnEventFinished -= ReloadScreen;
    }

    protected override void OnLateUpdate()
    {
        m_room.IsWorking = MainJobItemView.IsCounting;

        // A drag that is broken off, as by the loss of the window's focus, reports no end.
        if (m_slotsZone.IsPointerTarget && DragNDrop.ActiveDrag is null)
            StopItemQueueContainerAnimation();
    }

    private void ReloadScreen(IEvent evt) => Refresh();

    // The badge opens the observatory over this room, where a shelf or a shorter time may be bought.
    private void OnPowerupUpgrade(OnBuildingPowerupUpgradeSignal signal) => Refresh();

    // Only the cards: the level comes in the middle of a sweep, under which the products must not close ranks.
    private void OnPlayerLevelUp(OnPlayerLevelUpSignal signal) => LoadJobs();

    private void SetAdInfo()
    {
        m_adCooldown?.UnsubscribeSignals();
        m_adCooldown = Controller.GetGameFactory().GetAdvertiseSpeedUp();
        m_adCooldown.SetPlayerFactory(Controller.PlayerFactory);
        m_adCooldown.SubscribeSignals();
    }

    private void ChangeFactory(IBuilding building)
    {
        m_controllerFactory.Open(building);
        m_room.Jolt();
        m_jobContainerTween.Animate();
        StartRoutine(ShowTooltipOnOpen());
    }

    /// <summary>A card for each product that can be made, and one for the next that is locked.</summary>
    private void LoadJobs()
    {
        DeactivateItems(0, Jobs);
        var (factory, count) = (Controller.PlayerFactory, 0);
        foreach (var job in OfferedJobs(factory))
        {
            InstantiateItems(++count, Jobs, () => m_jobViewFactory.Create(m_jobViewContainer));
            var (card, unmetLevel) = (Jobs[count - 1], FindUnmetLevel(job));
            if (unmetLevel is null)
                card.SetJob(
                    job,
                    factory,
                    _ => AnimateItemQueueContainer(job),
                    _ => StopItemQueueContainerAnimation(),
                    OnDragging
                );
            else
                card.SetJob(job, factory, unmetLevel);
            card.Node.SetActive(true);
            if (unmetLevel is not null)
                break;
        }
        FitCards(count);
    }

    private IEnumerable<Job> OfferedJobs(IPlayerFactory factory)
    {
        foreach (var job in factory.Jobs)
        {
            if (job.Requirements is null)
                Log.Warning($"Job id {job.Id} requirements is null");
            else if (job.Product is not { } product)
            {
                Log.Warning($"Job id {job.Id} reward is null");
                yield break;
            }
            else if (IsInSeason(m_itemManager.GetItem(product.ItemId)))
                yield return job;
        }
    }

    private bool IsInSeason(IItem product) =>
        string.IsNullOrEmpty(product.EventId) || m_eventManager.IsEventExclusiveItemAndTheEventIsRunning(product);

    private Requirement? FindUnmetLevel(Job job)
    {
        var level = job.Requirements.OfType<PlayerLevelRequirement>().LastOrDefault();
        var rank = job.Requirements.OfType<ResortLevelRequirement>().LastOrDefault();
        return level?.Level > m_playerManager.CurrentLevel ? level
            : rank?.Level > m_resortLevelManager.CurrentLevel ? rank
            : null;
    }

    private IEnumerator<Wait> ShowTooltipOnOpen()
    {
        while (m_jobContainerTween.IsPlaying)
            yield return Wait.Frame;
        if (m_tutorialManager.HasActiveTutorial)
            yield break;
        var wanted = Jobs.Find(card => card.Node.IsActiveSelf && IsWanted?.Invoke(card.Job) == true);
        wanted?.Node.Hop();
        if (IsBeginner && !HasCompletedJob() && Jobs is [var first, ..])
            (wanted ?? first).ForceTooltipShow();
    }
}
