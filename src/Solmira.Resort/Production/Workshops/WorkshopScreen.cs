using Solmira.Common.Tutorial;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;

namespace Solmira.Resort.Production.Workshops;

/// <summary>The hall of a workshop or the university: job cards on the left, and machines that all run at once.</summary>
internal sealed partial class WorkshopScreen : UIScreen<WorkshopScreenController>, IProducerRoom
{
    internal required List<WorkshopJobView> m_workshopJobs;
    internal required Label m_workshopName;
    internal required ProducerArrows m_arrows;
    internal required ProducerPlaque m_plaque;
    internal required SlotPriceButton m_buySlotButton;
    internal required Node m_containerBuySlotButton;
    internal required Image m_newSlotImage;

    [Inject]
    private readonly WorkshopScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private int m_maxAutoShowTooltipLevel;

    public IReadOnlyList<WorkshopJobView> WorkshopJobs => m_workshopJobs;
    public string BuildingModelKey => Controller.Building.ModelKey;
    public IPlayerFactory CurrentFactory => Controller.PlayerFactory;
    public Predicate<Job>? IsWanted { private get; set; }

    protected override void OnInit()
    {
        m_plaque.UpgradeStarted += Hide;
        m_arrows.Turned += ChangeWorkshop;
        m_buySlotButton.Confirmed += BuySlot;
        m_speedUpAdButton.Clicked += OnSpeedUpAdButtonClicked;
        m_maxAutoShowTooltipLevel = m_settings.Get("General", "workshop_tooltip_auto_open_max_level", 5);
    }

    protected override void OnBeforeShow()
    {
        ListenWhileShown<OnAddFactoryJobSignal>(OnAddProductToQueue);
        ListenWhileShown<OnCollectFactoryJobSignal>(OnCollectWorkshopJobSignal);
        ListenWhileShown<OnRemoveFactoryProductSignal>(OnRemoveWorkshopProductSignal);
        ListenWhileShown<OnJobDoneAutomaticallySignal>(OnJobDoneSignal);
        ListenWhileShown<OnSpeedUpProductSignal>(OnJobDoneSignal);
        ListenWhileShown<OnPlayerLevelUpSignal>(LoadJobs);
        ListenWhileShown<OnResortLevelUpSignal>(LoadJobs);

        // The plaque's badge opens the observatory over the hall, where a shorter time may be bought.
        ListenWhileShown<OnBuildingPowerupUpgradeSignal>(Refresh);
        m_arrows.UpdateAvailableFactories(Controller.Building);
        Refresh();
        m_eventManager.OnEventStarted += ReloadScreen;
        m_eventManager.OnEventFinished += ReloadScreen;
    }

    protected override void OnRefresh()
    {
        SetAdInfo();
        SetScreenView();
        UpdateWorkshopText();
        LoadJobs();
        LoadAllQueueJobs();
        PlayJobSound();
        UpdateSpeedUpAdButton();
        UpdateSlotOffer();
    }

    protected override void OnAfterShow() => ShowTooltipOnOpen();

    protected override void OnBeforeHide()
    {
        IsWanted = null;
        m_adCooldown?.UnsubscribeSignals();
        ForceStopJobSound();
        m_eventManager.OnEventStarted -= ReloadScreen;
        m_eventManager.OnEventFinished -= ReloadScreen;
    }

    private void ReloadScreen(IEvent evt) => Refresh();

    private void ChangeWorkshop(IBuilding building)
    {
        ForceStopJobSound();
        m_controllerFactory.Open(building);
        StartRoutine(ShowTooltipAfterRelease());
    }

    // The release that taps the arrow would close it again.
    private IEnumerator<Wait> ShowTooltipAfterRelease()
    {
        yield return Wait.EndOfFrame;
        ShowTooltipOnOpen();
    }

    private void ShowTooltipOnOpen()
    {
        if (m_tutorialManager.HasActiveTutorial)
            return;
        var wanted = m_workshopJobs.Find(card => card.Node.IsActiveSelf && IsWanted?.Invoke(card.Job) == true);
        wanted?.Node.Hop();
        if (
            m_playerManager.CurrentLevel <= m_maxAutoShowTooltipLevel
            && !WorkshopScreenItemList.Exists(machine => machine.IsCompleted)
            && m_workshopJobs is [{ Node.IsActiveSelf: true } first, ..]
        )
            (wanted ?? first).ForceTooltipShow();
    }

    private void UpdateWorkshopText()
    {
        var name = Controller.GetWorkshopLocalizedName();
        m_workshopName.Text = m_isUniversity ? name.ToUpperInvariant() : name;
        m_plaque.Show(Controller.Building, Controller.IsWorkshopMaxLevel());
    }

    private void LoadJobs()
    {
        DisableAlljobs();
        SetJobPosition();
    }

    private void DisableAlljobs() => DeactivateItems(0, m_workshopJobs);

    private void SetJobPosition()
    {
        var factory = CurrentFactory;
        foreach (var (card, job) in m_workshopJobs.Zip(factory.Jobs))
        {
            card.SetJob(job, factory, OnStartDrag);
            card.Node.SetActive(true);
        }
        foreach (var job in factory.Jobs.Skip(m_workshopJobs.Count))
            Log.Error($"[WorkshopScreen][SetJobPosition] No card is left for job {job.Id} of {factory.FactoryKey}");
    }

    private void OnStartDrag(PointerEvent pointer) => m_signalBus.Fire(new OnFactoryProductStartDrag());

    private void UpdateSlotOffer()
    {
        m_containerBuySlotButton.SetActive(!Controller.IsWorkshopMaxSlots());
        if (!m_containerBuySlotButton.IsActiveSelf)
            return;
        UpdateLockedSprite();
        m_buySlotButton.Show(Controller.ItemIdToBuySlot, Controller.GetSlotCost());
        ChangeSlotPriceColorByItemType((ItemID)Controller.ItemIdToBuySlot);
    }

    private void UpdateLockedSprite() =>
        m_newSlotImage.Sprite = m_assetService.GetWorkshopNewSlotSprite(BuildingModelKey);

    private void ChangeSlotPriceColorByItemType(ItemID item) =>
        m_assetService.ChangeFontByPreset(
            m_buySlotButton.PriceText,
            item switch
            {
                ItemID.Soft_Currency => FontStyleType.Yellow,
                ItemID.Hard_Currency => FontStyleType.Purple,
                _ => FontStyleType.White,
            }
        );

    private void BuySlot()
    {
        if (Controller.IsWorkshopMaxSlots())
        {
            m_announcer.Refuse("floating_text.limit_reached");
            return;
        }
        Controller.BuySlot();
        Refresh();
        WorkshopScreenItemList[Controller.GetTotalSlots() - 1].m_machineState.Bounce();
        Host.Cheer();
    }
}
