using Corvane.Models.Entities;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Guilds.Regattas.Screens.Tasks;

/// <summary>A task that nobody has taken. One that has just replaced another has to wait, or be paid for.</summary>
internal sealed class RegattaTaskView : RegattaBaseTaskView
{
    internal required Node m_speedUpContainer;
    internal required Countdown m_speedUpTime;
    internal required GemPriceButton m_speedUpButton;

    [Inject]
    private readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public bool InCooldown => m_speedUpContainer.IsActiveSelf;

    public static Node Template()
    {
        var cover = Kit.Stack(
            RegattaArt.Picture("card-cover"),
            ResortKit.Clock(out var time, Theme.Small with { Size = 26 }).Pinned(Anchor.Top, 0, -70),
            ResortKit.GemPrice(out var price).Scaled(0.85f).Pinned(Anchor.Bottom, 0, 62)
        );
        return new RegattaTaskView
        {
            m_speedUpContainer = cover,
            m_speedUpTime = time,
            m_speedUpButton = price,
        }.Card("card", cover);
    }

    public override void Setup(RegattaTask task)
    {
        base.Setup(task);
        m_speedUpTime.Run(task.AvailableDate);
        RefreshCooldown();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_speedUpTime.Ticked += RefreshCooldown;
        m_speedUpButton.Confirmed += SpeedUp;
    }

    private void RefreshCooldown()
    {
        m_speedUpContainer.SetActive(Content.Data is not null && Content.Task.AvailableDate > m_timeManager.UtcNow);
        if (InCooldown)
            m_speedUpButton.Price = PriceOf(Content.Task);
    }

    private int PriceOf(RegattaTask task) =>
        m_speedUpManager.Cost(
            SpeedUpType.REGATTA_TASK,
            new Duration(seconds: (task.AvailableDate - m_timeManager.UtcNow).TotalSeconds)
        );

    private void SpeedUp()
    {
        var task = Content.Task;
        Board.LookAgain(task, ifUnchanged: () => SpeedUp(task));
    }

    /// <summary>The price is paid once the backend has agreed. By then the task may have come free.</summary>
    private void SpeedUp(RegattaTask task) =>
        m_endPoints.RequestSpeedUpTask(
            task.Id,
            _ =>
            {
                m_storageManager.RemoveHardCurrency(
                    PriceOf(task),
                    ActionType.SpeedUp,
                    AnalyticsOrigin.Regatta,
                    $"{task.GameDataTaskId}"
                );
                m_persistence.AddSpeedUpTask();
                Board.RefreshTasks();
                m_signalBus.Fire<OnRegattaTaskSpeedUpedSignal>();
            },
            m_regattaManager.RegattaScreen.HandleRequestError,
            RegattaScreenTabType.TASKS
        );
}
