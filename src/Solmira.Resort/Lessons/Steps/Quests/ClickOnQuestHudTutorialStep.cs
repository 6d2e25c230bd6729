using Solmira.Common.Tutorial;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.Quests.Screens;

namespace Solmira.Resort.Lessons.Steps.Quests;

/// <summary>Has the player click a quest's entry. A quest that is not running ends the tutorial.</summary>
internal sealed class ClickOnQuestHudTutorialStep(
    string questKey,
    ClickOnQuestHudTutorialStep.PointerType pointerType = ClickOnQuestHudTutorialStep.PointerType.Default
) : TutorialStep
{
    [Inject]
    private readonly HUDQuests m_hudQuests = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    internal enum PointerType
    {
        Default,

        /// <summary>Completes at once, and leaves the entry lit until it is clicked: for a lesson's last step.</summary>
        Soft,
    }

    protected override void OnStart()
    {
        CompleteOn<OnScreenAfterShowSignal>(signal => IsAnswer(signal.Screen));
        CompleteOn<OnScreenRefreshedSignal>(signal => IsAnswer(signal.Screen)); // A hint gives way to a conversation.
        if (m_screenManager.IsShown<QuestScreen>())
        {
            Log.Warning("[ClickOnQuestHudTutorialStep][OnStart]: Screen is null or is show");
            EndTutorial();
            return;
        }
        m_hudQuests.Visible();
        if (m_hudQuests.HUDQuestEntities is [])
            Miss("[ClickOnQuestHudTutorialStep][OnStart]: HUDQuestEntities count is zero");
        else if (m_hudQuests.HUDQuestEntities.FirstOrDefault(entry => entry.Quest.Key == questKey) is { } entry)
            OnLeaving(m_hudQuests.ScrollTo(entry, () => Select(entry)).Kill);
        else
            Miss("Quest Key not found: " + questKey);
    }

    private static bool IsAnswer(IUIScreen screen) =>
        screen is QuestScreen or DialogScreen { CurrentDialog.DialogType: not DialogType.MiniDialog };

    private void Miss(string error)
    {
        Log.Error(error);
        EndTutorial();
    }

    private void Select(HUDQuest entry)
    {
        if (pointerType == PointerType.Default)
        {
            Point(new(entry.QuestButton.Node, PointerDirection.Left), [entry.Node]);
            Illuminate(entry.QuestButton.Node, OverlaySize.Small);
            return;
        }
        CompleteStep();
        LockManager.Lock();
        LockManager.DisallowClickOnGameObject();
        LockManager.AllowClickOnGameObjects([entry.Node]);
        entry.SetSoftTutorialPointer(true, LockManager.Unlock);
        ShineOn(entry.QuestButton.Node, OverlaySize.Small);
    }
}
