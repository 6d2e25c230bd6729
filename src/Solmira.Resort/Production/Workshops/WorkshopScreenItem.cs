using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using static Solmira.Resort.Production.Workshops.WorkshopMachineState;

namespace Solmira.Resort.Production.Workshops;

/// <summary>One machine: empty, counting a job down over its speed-ups, or holding a product for a press or a swipe.</summary>
internal partial class WorkshopScreenItem : Component, IPointerDownHandler, IDragHandler
{
    internal required WorkshopMachineState m_machineState;
    internal required Image m_requirementItemImage;
    internal required Controls m_controls;

    [Inject]
    protected readonly IItemManager m_itemManager = null!;

    [Inject]
    protected readonly SignalBus m_signalBus = null!;

    [Inject]
    protected readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    [Inject]
    private readonly GameFactoryService m_factoryService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    private IPlayerFactory m_playerFactory = null!;
    private ItemReward? m_itemReward;
    private Action<JobItem>? m_speedUpCallback;
    private Action<ItemReward, ExperienceReward?, Vector2>? m_collectedCallback;

    /// <summary>The swipe that is under way has been told here that the storage is full.</summary>
    private bool m_hasRefused;

    public JobItem? JobItem { get; private set; }
    public int QueueIndex { get; private set; }
    public DateTime DateToComplete { get; private set; }
    public bool CanTimer { get; private set; }
    public bool HasUsedSpeedUp { get; private set; }
    public bool IsEmptySlot { get; private set; }

    /// <summary>Beyond the machines that the player owns: it is there only until its job has been collected.</summary>
    public bool IsSurplus { get; set; }
    public bool IsCompleted => JobItem is { IsCompleted: true };
    public int SpeedUpCost => m_factoryManager.GetSpeedUpCost(m_playerFactory, JobItem!).Quantity;
    public Button SpeedUpButton => m_controls.SpeedUp.Button;
    public Button ActiveSpeedUpButton => SpeedUpButton.Node.IsActive ? SpeedUpButton : m_controls.Coupon.Button;
    public Node ItemIcon => m_machineState.ItemView.Node;

    protected TimeSpan Duration { get; private set; }
    protected virtual string EmptyTextKey => "screen.workshop.empty";
    protected virtual string CompletedTextKey => "screen.workshop.completed";

    /// <summary>Collects what is under the pointer.</summary>
    public static void Sweep(PointerEvent pointer)
    {
        foreach (var machine in Pointer.ComponentsAt<WorkshopScreenItem>(pointer.Position))
            machine.Collect();
    }

    public void SetQueueIndex(int index) => QueueIndex = index;

    /// <param name="collected">Gets what the player was given, and where.</param>
    public void SetCallbacks(Action<JobItem> speedUp, Action<ItemReward, ExperienceReward?, Vector2> collected) =>
        (m_speedUpCallback, m_collectedCallback) = (speedUp, collected);

    public void SetupItemPlaceholder(IPlayerFactory playerFactory)
    {
        m_playerFactory = playerFactory;
        SetEmpty();
    }

    /// <summary>A job that was queued beside others starts to run here.</summary>
    public void StartTimer(JobItem jobItem)
    {
        JobItem = jobItem;
        jobItem.StartTime ??= m_timeManager.UtcNow;
        (DateToComplete, Duration) = (jobItem.GetDateToComplete(), TimeSpan.FromSeconds(jobItem.TimeToComplete));
        CanTimer = !jobItem.IsCompleted;
        if (!CanTimer)
            return;
        m_controls.Timer.Run(DateToComplete, Duration);
        UpdateSpeedUpPriceText();
    }

    public virtual void LoadItem()
    {
        IsEmptySlot = false;
        Node.SetActive(true);
        SetRequirementItemImage();
        ShowState();
        m_controls.Coupon.CheckButtonState();
    }

    public void LoadWorkshopScreenItem(ItemReward? product)
    {
        m_itemReward = product;
        if (product is not null)
            m_machineState.SetItemView(
                new ItemViewParam(
                    m_itemManager.GetItem(product.ItemId),
                    DisableBG: true,
                    EventItem: m_eventManager.GetProductBadge()
                )
            );
    }

    /// <summary>Fills the product's cell anew, since the next event has another token.</summary>
    public void UpdateEventIcon(IEvent changed) => LoadWorkshopScreenItem(m_itemReward);

    public void AddProduct(IPlayerFactory playerFactory, int jobId)
    {
        m_factoryManager.AddProductInQueue(playerFactory, jobId, QueueIndex);
        m_machineState.Bounce();
        m_audioManager.PostEvent(m_machineState.AddedItemSound, Node);
    }

    public void CollectProduct() => m_machineState.SetMachineState(WorkshopMachineStateType.standingBy);

    public void OnPointerDown(PointerEvent pointer) => Collect();

    public void OnDrag(PointerEvent pointer) => Sweep(pointer);

    protected override void OnCreate()
    {
        m_controls.SpeedUp.Confirmed += OnSpeedUpClick;
        m_controls.Coupon.Button.Clicked += UseCoupon;
        m_controls.Timer.Ticked += UpdateSpeedUpPriceText;
        m_eventManager.OnEventStarted += UpdateEventIcon;
        m_eventManager.OnEventFinished += UpdateEventIcon;
    }

    protected override void OnDestroy()
    {
        m_eventManager.OnEventStarted -= UpdateEventIcon;
        m_eventManager.OnEventFinished -= UpdateEventIcon;
    }

    protected override void OnUpdate()
    {
        m_hasRefused &= Pointer.IsDown;
        if (!CanTimer)
            return;
        if (IsCompleted)
            StopTimer();
        else
            UpdateViews();
    }

    /// <summary>Every frame of a running job. The countdown and its price keep themselves.</summary>
    protected virtual void UpdateViews() { }

    protected virtual void StopTimer()
    {
        CanTimer = false;
        ShowState();
    }

    protected virtual void SetTimerActiveState(bool state)
    {
        m_controls.Running.SetActive(state);
        m_requirementItemImage.Node.SetActive(state);
    }

    protected void UpdateTexts()
    {
        m_controls.FinishTag.Node.SetActive(!CanTimer);
        m_controls.FinishTag.Color = IsEmptySlot ? Theme.Night.Shade : Theme.Primary.Shade;
        m_controls.FinishText.Text = m_i18N.Get(IsEmptySlot ? EmptyTextKey : CompletedTextKey);
    }

    private void SetEmpty()
    {
        (JobItem, m_itemReward, IsEmptySlot) = (null, null, true);
        StopTimer();
        Node.SetActive(!IsSurplus);
    }

    private void ShowState()
    {
        SetTimerActiveState(CanTimer);
        m_machineState.SetMachineState(
            CanTimer ? WorkshopMachineStateType.working
            : IsEmptySlot ? WorkshopMachineStateType.standingBy
            : WorkshopMachineStateType.readyToCollect
        );
        UpdateTexts();
    }

    private void SetRequirementItemImage()
    {
        if (JobItem!.Job.GetItemRequirement() is { } input)
            m_requirementItemImage.Sprite = m_assetService.GetItemSprite(m_itemManager.GetItem(input.ItemId));
    }

    private void UpdateSpeedUpPriceText() => m_controls.SpeedUp.Price = SpeedUpCost;

    private void OnSpeedUpClick()
    {
        if (JobItem is { IsCompleted: false })
            SpeedUp();
    }

    private void UseCoupon()
    {
        if (JobItem is not { IsCompleted: false })
            return;
        m_storageManager.RedeemSpeedUpCoupon(
            m_factoryManager.GetSpeedUpCost(m_playerFactory, JobItem),
            m_playerFactory.FactoryKey,
            DateToComplete - m_timeManager.UtcNow,
            AnalyticsOrigin.Workshop
        );
        SpeedUp();
    }

    private void SpeedUp()
    {
        HasUsedSpeedUp = true;
        m_speedUpCallback?.Invoke(JobItem!);
        StopTimer();
    }

    private void Collect()
    {
        if (m_itemReward is not { } product || JobItem is not { IsCompleted: true } jobItem || m_hasRefused)
            return;
        if (!m_storageManager.HasCapacity(product.ItemId, product.Quantity))
        {
            m_hasRefused = true;
            m_signalBus.Fire(new OnStorageFullSignal(ItemType.FACTORY_PRODUCT, ActionType.WorkshopJobCollect));
            m_announcer.Refuse("floating_text.harvest_storage_full");
            return;
        }
        m_itemReward = null;
        var position = ItemIcon.Position;
        m_factoryManager.CollectWorkshopProduct(m_playerFactory, jobItem, product.ItemId, position);
        m_factoryService.ClaimWorkshopJob(m_playerFactory, jobItem);
        var experience = ClaimExperience(product);
        m_collectedCallback?.Invoke(product, experience, position);
        SetEmpty();
        PlayCollectedSound();
        m_signalBus.Fire(new OnCollectWorkshopJobSignal(m_playerFactory));
    }

    /// <returns>Null if it was not granted.</returns>
    private ExperienceReward? ClaimExperience(ItemReward product)
    {
        var reward = new ExperienceReward(
            (int)MathF.Ceiling(m_itemManager.GetItem(product.ItemId).BaseXp * product.Quantity)
        );
        var origin = $"Workshop Key: {m_playerFactory.FactoryKey}";
        var info = new RewardClaimerInfo(Vector2.Zero, ActionType.Produce, AnalyticsOrigin.Factory, origin);
        return m_rewardService.TryClaim(reward, info) ? reward : null;
    }

    private void PlayCollectedSound()
    {
        if (m_machineState.CollectedItemSound is { } own)
            m_audioManager.PostEvent(own, Node);
        else
            m_audioManager.PostEvent("play_workshop_general_add_item", m_audioManager.Node);
    }

    public sealed class WorkshopScreenItemFactory : TavishFactory<Node, Func<Node>, WorkshopScreenItem>
    {
        protected override WorkshopScreenItem OnCreate(Node parent, Func<Node> template) =>
            Container.Instantiate<WorkshopScreenItem>(template(), parent);
    }
}
