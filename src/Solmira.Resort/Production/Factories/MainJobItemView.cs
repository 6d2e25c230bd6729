using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Production.Factories;

/// <summary>The job in the machine: it counts down, finishes when its time is up, and can be hurried.</summary>
internal sealed partial class MainJobItemView : JobItemView
{
    private static readonly AudioEvent s_doneSound = new("play_ui_factory_done");

    /// <summary>Holds the countdown and the buttons.</summary>
    internal required Node m_timerContainer;
    internal required Node m_fullTextContainer;
    internal required Countdown m_countdown;
    internal required PlantBed m_bed;
    internal required GemPriceButton m_speedUpButton;
    internal required CouponButton m_couponButton;

    [Inject]
    private readonly GameFactoryManager m_gameFactoryManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private IPlayerFactory m_playerFactory = null!;
    private Action<JobItem>? m_speedUpCallback;
    private DateTime m_shownEnd;

    public JobItem? JobItem { get; private set; }

    /// <summary>False while the job waits for a shelf, and once it has finished.</summary>
    public bool CanUpdate { get; private set; }
    public bool IsCounting => m_timerContainer.IsActiveSelf;
    public IBuilding CurrentBuilding { get; set; } = null!;
    public Button SpeedUpButton => m_speedUpButton.Button;
    public int SpeedUpCost => m_gameFactoryManager.GetSpeedUpCost(m_playerFactory, JobItem!).Quantity;

    public void SetCallbacks(Action<JobItem> speedUp) => m_speedUpCallback = speedUp;

    public override void SetupItemPlaceholder()
    {
        base.SetupItemPlaceholder();
        StopTimer();
    }

    /// <param name="isFull">No shelf is free, so the job has to wait.</param>
    public void LoadMainJobItem(IPlayerFactory playerFactory, JobItem jobItem, bool isFull)
    {
        (m_playerFactory, JobItem, CanUpdate) = (playerFactory, jobItem, !isFull);

        // This also closes a confirmation that was opened for the job before.
        StopTimer();
        m_fullTextContainer.SetActive(isFull);
        if (CanUpdate)
            StartTimer(jobItem);
    }

    /// <summary>The queue is empty.</summary>
    public void CollectProduct()
    {
        SetupItemPlaceholder();
        m_fullTextContainer.SetActive(false);
    }

    protected override void OnCreate()
    {
        m_speedUpButton.Confirmed += SpeedUpCallback;
        m_couponButton.Button.Clicked += UseCoupon;
        m_speedAdButton.Clicked += OnAdButtonClicked;
        m_countdown.Ticked += RefreshButtons;
    }

    protected override void OnUpdate()
    {
        if (CurrentBuilding.ModelKey == PlantBed.GREENHOUSE)
            m_bed.Grow(Progress, m_itemView.Icon.Sprite);
        else
            m_bed.ShowProduct(isFaint: IsWaiting);
        if (JobItem is null || !CanUpdate)
            return;
        if (JobItem.IsCompleted)
            CompleteItem();
        else if (IsCounting)
            Count(JobItem);
    }

    private bool IsWaiting => m_fullTextContainer.IsActiveSelf;

    /// <summary>Of the job in the machine; 1 without one.</summary>
    private float Progress =>
        IsWaiting ? 0
        : IsCounting && JobItem is { TimeToComplete: > 0 } job
            ? 1 - (float)((job.GetDateToComplete() - m_timeManager.UtcNow).TotalSeconds / job.TimeToComplete)
        : 1;

    private void Count(JobItem jobItem)
    {
        var end = jobItem.GetDateToComplete();
        if (end < m_timeManager.UtcNow)
            jobItem.CompleteJob(isSpeedUp: false);
        else if (end != m_shownEnd)
            UpdateTimerText(jobItem);
    }

    private void StartTimer(JobItem jobItem)
    {
        jobItem.StartTime ??= m_timeManager.UtcNow;
        m_timerContainer.SetActive(true);
        UpdateTimerText(jobItem);
    }

    private void StopTimer() => m_timerContainer.SetActive(false);

    private void CompleteItem()
    {
        (CanUpdate, JobItem) = (false, null);
        StopTimer();
        m_audioManager.PostEvent(s_doneSound);
    }

    private void UpdateTimerText(JobItem jobItem)
    {
        m_shownEnd = jobItem.GetDateToComplete();
        m_countdown.Run(m_shownEnd, TimeSpan.FromSeconds(jobItem.TimeToComplete));
        RefreshButtons();
    }

    // The price falls with the time, and an ad's cooldown may run out or be lifted while the job runs.
    private void RefreshButtons()
    {
        m_speedUpButton.Price = SpeedUpCost;
        m_couponButton.CheckButtonState();
        RefreshAdButton();
    }

    private void SpeedUpCallback()
    {
        if (JobItem is { IsCompleted: false })
            m_speedUpCallback?.Invoke(JobItem);
    }

    private void UseCoupon()
    {
        if (JobItem is not { IsCompleted: false })
            return;
        m_storageManager.RedeemSpeedUpCoupon(
            m_gameFactoryManager.GetSpeedUpCost(m_playerFactory, JobItem),
            m_playerFactory.FactoryKey,
            JobItem.GetDateToComplete() - m_timeManager.UtcNow,
            AnalyticsOrigin.Factory
        );
        SpeedUpCallback();
    }

    public sealed class MainJobFactory : TavishFactory<Node, MainJobItemView>
    {
        protected override MainJobItemView OnCreate(Node parent) =>
            Container.Instantiate<MainJobItemView>(Template(), parent);
    }
}
