using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.Memory;
using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.UI.Quality;

namespace Solmira.Resort.Services.Analytics;

/// <summary>
/// Turns the resort's signals into analytics events; its owner calls the handlers. Nothing calls this yet.
/// </summary>
internal sealed partial class GameSceneAnalyticsListener
{
    [Inject]
    private readonly IAnalyticsManager m_analyticsManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly TrackerService m_trackerService = null!;

    [Inject]
    private readonly QuestManager m_questManager = null!;

    [Inject]
    private readonly DailyTaskManager m_dailyTaskManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    private readonly int m_facebookCompletedTutorialEventPlayerLevel = 0;

    private int Level => m_playerManager.CurrentLevel;
    private int Xp => m_playerManager.CurrentXp;

    public void OnStartQuest(OnStartQuest signal)
    {
        var quest = signal.Quest;
        m_analyticsManager.SendQuestStartEvent(
            Level,
            quest.Key,
            m_questManager.ActiveQuests.Count,
            quest.Goals.Count,
            Xp,
            m_playerManager.XpLeftToLevelUp,
            quest.GetExpRewardAmount(),
            quest.IsTimedQuest,
            quest.Duration,
            quest.DataOrder
        );
    }

    public void OnCompleteQuest(OnCompleteQuest signal)
    {
        var quest = signal.Quest;
        m_analyticsManager.SendQuestCompletedEvent(
            Level,
            quest.Key,
            m_questManager.ActiveQuests.Count,
            quest.Goals.Count,
            Xp,
            m_playerManager.XpLeftToLevelUp,
            quest.GetExpRewardAmount(),
            quest.IsTimedQuest,
            SecondsUntil(quest.TimeLimit),
            quest.CompletedInTime,
            quest.RewardsUnlocked,
            quest.DataOrder
        );
    }

    public void OnDailyTaskStart(OnDailyTaskStartedSignal signal) =>
        SendDailyTaskEvent(signal.DailyTask, AnalyticsDailyTaskActionType.TaskTriggered);

    public void OnDailyTaskGoalCompleted(OnDailyTaskGoalCompletedSignal signal) =>
        SendGoalEvent(signal.GoalBase, AnalyticsDailyTaskActionType.GoalCompleted);

    public void OnDailyTaskGoalClaimed(OnDailyTaskGoalRewardClaimedSignal signal) =>
        SendGoalEvent(signal.GoalBase, AnalyticsDailyTaskActionType.GoalClaimed);

    public void OnDailyTaskCompleted(OnDailyTaskCompletedSignal signal) =>
        SendDailyTaskEvent(signal.DailyTask, AnalyticsDailyTaskActionType.TaskCompleted);

    public void OnDailyTaskRequiredGoalsClaimed(OnDailyTaskRequiredGoalsClaimedSignal signal) =>
        SendDailyTaskEvent(signal.DailyTask, AnalyticsDailyTaskActionType.RequiredCompleted);

    public void OnDailyTaskClaimed(OnDailyTaskRewardClaimedSignal signal) =>
        SendDailyTaskEvent(signal.DailyTask, AnalyticsDailyTaskActionType.TaskClaimed);

    public void OnDailyTaskTimeFinished(OnDailyTaskTimeFinishedSignal signal) =>
        SendDailyTaskEvent(signal.DailyTask, AnalyticsDailyTaskActionType.TimeEnded);

    public void OnCompleteTutorialSignal(OnCompleteTutorialSignal signal) =>
        m_analyticsManager.SendTutorialCompletedEvent(Level, signal.TutorialName);

    public void OnPlayerLevelUpSignal(OnPlayerLevelUpSignal signal)
    {
        var completed = signal.Level - 1;
        if (!m_trackerService.TrackerByLevel.ContainsKey(completed))
            m_trackerService.OnPlayerLevelUp(completed);
        m_analyticsManager.SendLevelUpEvent(completed);
    }

    public void OnReachedFirebaseTargetLevelSignal(OnPlayerLevelUpSignal signal)
    {
        if (signal.Level == m_facebookCompletedTutorialEventPlayerLevel)
            m_analyticsManager.SendUserReachedFirebaseTargetLevelFacebookEvent();
    }

    public void OnResortRankLevelUp(OnResortLevelUpSignal signal) =>
        m_analyticsManager.SendResortRankLevelUpEvent(Level, "resortRankLevelUp", signal.Level);

    public void OnScreenAfterHideSignal(OnScreenAfterHideSignal signal) =>
        m_analyticsManager.SendScreenViewEvent(Level, GetScreenName(signal.Screen), signal.Screen.OpenScreenTime);

    public void OnDialogHide(OnNextDialogSignal signal) =>
        m_analyticsManager.SendDialogEvent(
            Level,
            signal.Duration,
            signal.AmountOfTextChars,
            signal.Localization,
            signal.Key,
            signal.Index,
            signal.TotalDialogs
        );

    public void OnNarrativeStarted(OnNarrativeEventStartedSignal signal) =>
        m_analyticsManager.SendNarrativeEvent(Level, signal.NarrativeKey, signal.NarrativeType);

    public void OnBuildingUpgrade(OnBuildingUpgradeCompleteSignal signal)
    {
        var (level, model) = (signal.Building.Level, signal.Building.Model);
        m_analyticsManager.SendBuildingUpgradeCompleteEvent(
            Level,
            model.Key,
            m_buildingService.BuildingViews.Count(view => view.Building is { Model.Type: not BuildingType.Decoration }),
            model.ShownStage(level),
            model.UpgradesCount()
        );
    }

    public void OnBuildingUpgraded(OnBuildingPowerupUpgradeSignal signal) =>
        m_analyticsManager.SendTechnologyCenterInfo(
            signal.BuildingKey,
            signal.UpgradeType,
            signal.CurrentBuildingStage,
            signal.TotalStages,
            signal.CouponUsed
        );

    public void OnBlueprintProduced(OnBlueprintProducedSignal signal) =>
        m_analyticsManager.SendUniversityInfo(signal.ItemName, signal.IsSpeedUpTask);

    public void MemorySignal(OnMemorySignal signal) =>
        m_analyticsManager.SendLowMemoryEvent(
            Level,
            (int)signal.UsedMemory,
            (int)signal.FreeMemory,
            (int)signal.TotalMemory
        );

    public void OnSetFinalQuality(OnSetFinalQualitySignal signal) =>
        m_analyticsManager.SendOnSetFinalQuality(signal.CurrentFps, (int)signal.DeviceTier);

    private static string GetScreenName(IUIScreen screen) =>
        screen switch
        {
            FactoryScreen factory => $"{factory.BuildingModelKey}_screen",
            WorkshopScreen workshop => $"{workshop.BuildingModelKey}_screen",
            _ => screen.GetType().Name.ToLowerInvariant().Replace("screen", "_screen"),
        };

    private int SecondsUntil(DateTime time) => (int)(time - m_timeManager.UtcNow).TotalSeconds;

    private void SendGoalEvent(GoalBase goal, AnalyticsDailyTaskActionType action)
    {
        if (goal.ParentQuest is DailyTask task)
            SendDailyTaskEvent(task, action, goal);
        else
            Log.Warning($"{goal.Key} hasn't a parent quest or it isn't a Daily Task");
    }

    private void SendDailyTaskEvent(DailyTask task, AnalyticsDailyTaskActionType action, GoalBase? goal = null) =>
        m_analyticsManager.SendDailyTaskEvent(
            Level,
            m_resortLevelManager.CurrentLevel,
            task.Key,
            task.Day,
            task.MinLevel,
            task.MaxLevel,
            goal?.Type.ToString() ?? "",
            goal?.Key ?? "",
            goal?.Quantity ?? -1,
            task.RequiredTasks,
            task.GetCompletedGoalsAmount(),
            m_dailyTaskManager.GetCollectGoalsAmount(task.Key),
            action,
            SecondsUntil(task.GetEndTime())
        );
}
