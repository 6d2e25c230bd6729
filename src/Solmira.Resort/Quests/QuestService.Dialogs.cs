using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

// A forced dialog comes up by itself; a nest dialog waits for a click on the quest's entry. Each is optional.
internal sealed partial class QuestService
{
    private const string GIFT_LOOK = "loot_box/gift.yellow";

    private static readonly string[] s_forcedDialogKeys =
    [
        "quest.dialog_start",
        "quest.dialog_force_goal",
        "quest.dialog_force_complete",
    ];

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly DialogManager m_dialogManager = null!;

    [Inject]
    private readonly DialogScreenController.Factory m_dialogFactory = null!;

    [Inject]
    private readonly RetroactiveScreenController.Factory m_retroactiveFactory = null!;

    [Inject]
    private readonly TutorialService m_tutorialService = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    [Inject]
    private readonly LootBoxInfo.Factory m_lootBoxInfoFactory = null!;

    private readonly HashSet<string> m_sawForceCompleteDialogKey = [];
    private readonly Queue<DialogScreenController.Data> m_dialogOrder = [];

    /// <summary>The nest dialog that a goal has left for the next click, by the quest's key.</summary>
    public Dictionary<string, string> NestGoalDialogKey { get; } = [];

    private bool IsFullDialogShown =>
        m_screenManager.IsShown<DialogScreen>()
        && m_screenManager.GetScreen<DialogScreen>().CurrentDialog?.DialogType != DialogType.MiniDialog;

    public static bool IsForcedDialog(string key) =>
        Array.Exists(s_forcedDialogKeys, prefix => key.StartsWith(prefix, StringComparison.Ordinal));

    public bool ViewedNestStartDialog(Quest quest) => m_persistence.ViewedNestStartDialog(quest);

    public bool HasNestedDialog(Quest quest) =>
        NestGoalDialogKey.ContainsKey(quest.Key)
        || (
            m_dialogManager.ContainsDialogKey(quest.NestStartDialogKey)
            && HasRecord(quest)
            && !ViewedNestStartDialog(quest)
        );

    public void ShowNestStartDialog(Quest quest, Action callback)
    {
        m_persistence.SetViewedNestStartDialog(quest);
        ShowDialog(quest.NestStartDialogKey, callback);
    }

    public void ShowNestGoalDialog(Quest quest, Action callback)
    {
        if (NestGoalDialogKey.Remove(quest.Key, out var key))
            ShowDialog(key, callback);
        else
            callback();
    }

    public void OnStartQuest(OnStartQuest signal) => ShowDialog(signal.Quest.StartDialogKey);

    public void OnRetroactiveRewards(OnRetroactiveRewardsSignal signal) =>
        m_screenManager.GetScreen<RetroactiveScreen>().Show(m_retroactiveFactory.Create(signal.RetroactiveRewards));

    private void SubscribeDialogs()
    {
        m_signalBus.Subscribe<OnStartQuest>(OnStartQuest);
        m_signalBus.Subscribe<OnRetroactiveRewardsSignal>(OnRetroactiveRewards);
        m_signalBus.Subscribe<OnCompleteQuest>(signal => ShowDialogCompletedQuest(signal.Quest));
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(OnDialogEnd);
    }

    private void UpdateDialogs(Quest quest, GoalBase goal)
    {
        if (quest.IsReadyToComplete)
        {
            if (m_sawForceCompleteDialogKey.Add(quest.ForceCompleteDialogKey))
                ShowDialog(quest.ForceCompleteDialogKey);
            return;
        }
        var index = quest.Goals.IndexOf(goal);
        ShowDialog(quest.ForceGoalDialogKey(index, goal.DoneQuantity));
        var nestKey = quest.NestGoalDialogKey(index, goal.DoneQuantity);
        if (m_dialogManager.ContainsDialogKey(nestKey))
            NestGoalDialogKey[quest.Key] = nestKey;
    }

    private void ShowDialogCompletedQuest(Quest quest)
    {
        var isPunctual =
            quest is { IsTimedQuest: true, CompletedInTime: true }
            && m_dialogManager.ContainsDialogKey(quest.TimedQuestEndDialogKey);

        // Listed now: a repeatable quest may have started afresh when the dialog ends.
        var rewards = quest.GetRewards();
        m_lootBoxService.Announce(rewards);
        NestGoalDialogKey.Remove(quest.Key);
        ShowDialog(
            isPunctual ? quest.TimedQuestEndDialogKey : quest.EndDialogKey,
            () => ShowLootboxWithRewards(rewards, quest.GiftKey)
        );
    }

    /// <summary>The box only shows them; the manager pays.</summary>
    private void ShowLootboxWithRewards(List<Reward> rewards, string greeting)
    {
        var box = m_lootBoxInfoFactory.CreateFalse(LootBoxInfo.GIFT, rewards, null, giveRewards: false, GIFT_LOOK);
        box.Greeting = m_i18N.Has(greeting) ? greeting : null;
        m_lootBoxService.AddLootBoxInQueue(box);
    }

    // A talk waits for the one before it, and for an open gift unless it brings one itself.
    private void ShowDialog(string key, Action? callback = null)
    {
        if (!m_dialogManager.ContainsDialogKey(key))
            callback?.Invoke();
        else if (IsForcedDialog(key) && m_tutorialService.IsScreenLocked(LockShowScreenTypes.ForcedDialog))
            return;
        else if (IsFullDialogShown || (callback is null && m_screenManager.IsShown<LootBoxScreen>()))
            m_dialogOrder.Enqueue(new(key, callback));
        else
            Play(new(key, callback));
    }

    private void OnDialogEnd()
    {
        if (m_screenManager.ScreenStackCount == 0 && m_dialogOrder.TryDequeue(out var next))
            Play(next);
    }

    private void Play(DialogScreenController.Data request) =>
        m_screenManager.GetScreen<DialogScreen>().Show(m_dialogFactory.Create(request));
}
