using Newtonsoft.Json;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

internal enum QuestCategory
{
    Story,
    Side,
    Event,
}

/// <summary>When a quest opens its screen by itself.</summary>
internal enum QuestPopUpType
{
    NONE,
    RECEIVE,
    CAN_CLAIM,
    RECEIVE_AND_CAN_CLAIM,
}

internal enum TimerStatus
{
    New = -1,
    OnGoing,

    /// <summary>Less than an hour is left. Only the HUD tells it from <see cref="OnGoing"/>.</summary>
    Close,
    Expired,
    Done,
}

/// <summary>A row of the table "quest". The same object is the running quest, from its start to its claim.</summary>
[StoredAs("Quest")]
internal sealed class Quest : QuestBase, IExpiredQuest
{
    public const string DEFAULT_GIVER = "cappy";

    [JsonProperty("avatarKey")]
    public string? AvatarKey { get; init; }

    [JsonProperty("pop_up_type")]
    public QuestPopUpType PopUpType { get; init; }

    [JsonProperty("data_order")]
    public float DataOrder { get; init; }

    /// <summary>Seconds from the start in which the extra rewards can be won; 0 for a quest without a timer.</summary>
    [JsonProperty("bonus_reward_timer")]
    public int Duration { get; init; }

    [JsonProperty("extra_rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> ExtraRewards { get; init; } = [];

    [JsonProperty("category")]
    public QuestCategory Category { get; init; }

    /// <summary>What must hold before it starts. Nothing is spent.</summary>
    [JsonProperty("requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> RequirementList { get; init; } = [];

    /// <summary>The player has not looked at it yet.</summary>
    public bool IsNew { get; set; }

    /// <summary>The HUD has announced that it is ready.</summary>
    public bool Completed { get; set; }

    public DateTime TimeLimit { get; private set; }
    public bool CompletedInTime { get; private set; }

    /// <summary>The extra rewards were bought after the deadline.</summary>
    public bool RewardsUnlocked { get; private set; }

    public override QuestType QuestType => QuestType.QUEST;
    public string GiverKey => string.IsNullOrEmpty(AvatarKey) ? DEFAULT_GIVER : AvatarKey;
    public string NameKey => $"screen.quest.{Key}.title";
    public string MessageKey => $"screen.quest.{Key}_message";

    /// <summary>What is said of its chest, if that is something special.</summary>
    public string GiftKey => $"screen.quest.{Key}.gift";
    public string StartDialogKey => $"quest.dialog_start.{Key}";
    public string TimedQuestEndDialogKey => $"quest.timed_quest.dialog_end.{Key}";
    public string EndDialogKey => $"quest.dialog_end.{Key}";
    public string ForceCompleteDialogKey => $"quest.dialog_force_complete.{Key}";
    public string NestStartDialogKey => $"quest.dialog_nest_start.{Key}";
    public bool IsTimedQuest => Duration > 0;
    public bool IsReadyToComplete => Goals.TrueForAll(static goal => goal.IsCompleted);
    public List<Reward> MainRewards => Rewards;
    public bool PopsUpWhenReceived => PopUpType is QuestPopUpType.RECEIVE or QuestPopUpType.RECEIVE_AND_CAN_CLAIM;
    public bool PopsUpWhenReady => PopUpType is QuestPopUpType.CAN_CLAIM or QuestPopUpType.RECEIVE_AND_CAN_CLAIM;

    public override void OnGoalUpdated(SignalBus? signalBus, GoalBase goal) =>
        signalBus?.Fire(new OnQuestGoalUpdated(goal));

    public override void OnGoalCompleted(SignalBus? signalBus, GoalBase goal) =>
        signalBus?.Fire(new OnQuestGoalCompletedSignal(goal, this));

    public string NestGoalDialogKey(int goalIndex, int goalProgress) =>
        $"quest.dialog_nest_goal.{goalIndex}.{goalProgress}.{Key}";

    public string ForceGoalDialogKey(int goalIndex, int goalProgress) =>
        $"quest.dialog_force_goal.{goalIndex}.{goalProgress}.{Key}";

    /// <summary>Forgets an earlier round of a repeatable quest.</summary>
    public void Reset()
    {
        IsCompleted = Completed = CompletedInTime = RewardsUnlocked = false;
        Goals.ForEach(goal => goal.SetProgress(0));
    }

    public void InitQuest(SignalBus signalBus) => Goals.ForEach(goal => goal.StartTrack(signalBus, this));

    public void InitPersistedQuest(ActivePersistedQuest saved, SignalBus signalBus, DateTime utcNow)
    {
        MigrateGoalKeys(saved);
        foreach (var goal in Goals)
        {
            goal.SetProgress(saved.GoalKeyDoneQuantities[goal.GoalKey]);
            goal.StartTrack(signalBus, this);
        }
        saved.ValidateQuestTimer(utcNow, Duration, IsReadyToComplete);
        (IsNew, TimeLimit, CompletedInTime) = (saved.IsNew, saved.LimitDate, saved.CompletedInTime);
    }

    public void SetTimeLimit(ActivePersistedQuest saved) => TimeLimit = saved.LimitDate;

    public void SetCompletedTime(ActivePersistedQuest saved, DateTime completionTime)
    {
        CompletedInTime = completionTime <= TimeLimit;
        saved.SetCompletedTime(CompletedInTime);
    }

    /// <summary>Only a timed quest has a meaningful answer.</summary>
    public bool IsTimeExpired(DateTime time) => !CompletedInTime && time >= TimeLimit;

    public TimerStatus TimerStatusAt(DateTime time) =>
        CompletedInTime ? TimerStatus.Done
        : IsTimeExpired(time) ? TimerStatus.Expired
        : TimerStatus.OnGoing;

    public void Complete()
    {
        IsCompleted = true;
        Goals.ForEach(goal => goal.StopTrack());
    }

    /// <summary>What a claim pays now, the extra rewards first.</summary>
    public List<Reward> GetRewards() =>
        CompletedInTime || RewardsUnlocked ? [.. ExtraRewards, .. Rewards] : [.. Rewards];

    public void UnlockRewards() => RewardsUnlocked = true;

    public int GetExpRewardAmount() => Rewards.OfType<ExperienceReward>().FirstOrDefault()?.Quantity ?? 0;

    /// <summary>A goal whose parameters have changed in the table takes over the progress saved for one of its kind.</summary>
    private void MigrateGoalKeys(ActivePersistedQuest saved)
    {
        var progress = saved.GoalKeyDoneQuantities;
        List<GoalTypeAndP1> fixedGoals = [];
        foreach (var goal in Goals.Where(goal => !progress.ContainsKey(goal.GoalKey)))
        {
            var oldKey = saved.GetFirstGoalKeyDoneWithType(goal.Type, fixedGoals);
            if (oldKey is not null)
                fixedGoals.Add(new(goal.Type, goal.Key));
            progress.Add(goal.GoalKey, oldKey is null ? 0 : progress[oldKey]);
        }
    }

    public readonly record struct GoalTypeAndP1(GoalType GoalType, string P1);
}
