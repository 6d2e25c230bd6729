using Solmira.Common.Core.Audio;
using Solmira.Common.Hud;
using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Levels;
using Solmira.Resort.Quests.Screens;

namespace Solmira.Resort.Quests.Hud;

/// <summary>A quest's entry: its giver's head, how far it has come, and the way to its screen.</summary>
internal sealed partial class HUDQuest(HUDQuests hudQuests) : HUDBase
{
    private const string MAX_LEVEL_NEW_QUEST_SOFT_TUTORIAL_KEY = "max_level_new_quest_soft_tutorial";
    private const string MAX_LEVEL_COMPLETED_QUEST_SOFT_TUTORIAL_KEY = "max_level_claim_quest_soft_tutorial";

    private static readonly AudioEvent s_completeQuestGiftSound = new("play_quest_gift");

    internal required HUDQuestGoals m_questGoals;
    internal required HudQuestTimer m_questTimer;
    internal required Image m_actorAvatar;
    internal required Image m_questBorderIcon;

    /// <summary>What the quest is about, since one resident may give several.</summary>
    internal required Image m_emblem;
    internal required Node m_dialogIcon;
    internal required Node m_newBadge;
    internal required Node m_highlightedFrame;
    internal required Node m_softTutorialPointer;

    [Inject]
    private readonly QuestService m_questService = null!;

    [Inject]
    private readonly QuestScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ActorService m_actorService = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly VignetteEffect m_vignetteEffect = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private int m_maxLevelNewQuestSoftTutorial;
    private int m_maxLevelCompletedQuestSoftTutorial;
    private bool m_mayPoint;
    private bool m_hasPopUpWaiting;
    private Action? m_onNextTap;

    public required Button QuestButton { get; init; }
    public Quest Quest { get; private set; } = null!;

    private QuestScreen Screen => m_screenManager.GetScreen<QuestScreen>();
    private bool IsPlayerFree => m_screenManager.ScreenStackCount == 0 && !m_tutorialManager.HasActiveTutorial;

    private bool NeedsPointing =>
        (Quest.IsNew && m_playerManager.CurrentLevel <= m_maxLevelNewQuestSoftTutorial)
        || (Quest.IsReadyToComplete && m_playerManager.CurrentLevel <= m_maxLevelCompletedQuestSoftTutorial);

    public void SetQuest(Quest quest)
    {
        (Quest, m_hasPopUpWaiting, m_onNextTap) = (quest, false, null);
        QuestButton.Node.Name = $"Quest {quest.Key}";
        m_questGoals.SetGoals(quest);
        m_questTimer.Node.SetActive(quest.IsTimedQuest);
        RemoveHighlight();
    }

    public override void Visible()
    {
        Node.SetActive(true);
        base.Visible();
        UpdateHUD();
    }

    public override void Invisible() => Invisible(force: false);

    /// <param name="force">The entry goes to rest, whatever is on the screen.</param>
    public void Invisible(bool force)
    {
        if (force)
            Node.SetActive(false);
        else if (m_screenManager.ScreenStackCount > 0 && !m_screenManager.IsShown<QuestScreen>())
            base.Invisible();
    }

    public void UpdateHUD()
    {
        m_dialogIcon.SetActive(!Quest.IsReadyToComplete && m_questService.HasNestedDialog(Quest));
        m_newBadge.SetActive(!Quest.IsReadyToComplete && Quest.IsNew);
        m_actorAvatar.Sprite = m_assetService.GetActorHud(
            m_actorService.GetActorByKey(Quest.GiverKey)?.Key ?? Quest.DEFAULT_GIVER
        );
        m_questBorderIcon.Sprite = m_assetService.GetQuestBorderImage(Quest.Category);
        m_emblem.Sprite = Quest.Goals.Find(goal => !goal.IsCompleted)?.Sign;
        m_emblem.Node.Parent!.SetActive(m_emblem.Sprite is not null);
        SetSoftTutorialPointer(true);
    }

    public void UpdateTimer(DateTime now) => m_questTimer.UpdateTimer(now, Quest);

    /// <summary>Lets the hand invite a beginner to a quest that is new or ready.</summary>
    /// <param name="singleUseCallback">Runs at the next tap.</param>
    public void SetSoftTutorialPointer(bool value, Action? singleUseCallback = null)
    {
        m_mayPoint = value;
        m_onNextTap += singleUseCallback;
    }

    /// <summary>Plays the dialog that waits in the entry, if any, and opens the quest.</summary>
    public void ShowQuestScreen()
    {
        m_vignetteEffect.HideOverlay();
        m_hasPopUpWaiting = false;
        if (!m_questService.IsQuestActive(Quest))
        {
            Log.Warning("No active quest to Show in the Quest Screen. The Screen will not open");
            return;
        }
        if (m_questService.HasNestedDialog(Quest))
            Screen.Hide();
        if (m_questService.ViewedNestStartDialog(Quest))
            m_questService.ShowNestGoalDialog(Quest, ShowQuest);
        else
            m_questService.ShowNestStartDialog(Quest, ShowQuest);
    }

    public void ShowQuest()
    {
        // A screen that is on its way out would take the new quest with it.
        if (Screen.IsClosing)
        {
            ShowQuestPopUp();
            return;
        }
        Quest.IsNew = false;
        m_questGoals.EnableGoals();
        Screen.Show(m_controllerFactory.Create(new(Quest)));
        Highlight();
    }

    public void ShowQuestPopUp() => m_hasPopUpWaiting = true;

    public void CancelPopUp() => m_hasPopUpWaiting = false;

    public void Highlight()
    {
        hudQuests.RemoveHighlightQuests();
        m_highlightedFrame.SetActive(true);
        UpdateHUD();
    }

    public void RemoveHighlight() => m_highlightedFrame.SetActive(false);

    public void OnGoalUpdated()
    {
        m_questGoals.UpdateGoals();
        if (Quest.IsReadyToComplete)
            OnReady();
        UpdateHUD();
    }

    protected override void OnCreate()
    {
        m_maxLevelNewQuestSoftTutorial = m_settings.Get("General", MAX_LEVEL_NEW_QUEST_SOFT_TUTORIAL_KEY, 0);
        m_maxLevelCompletedQuestSoftTutorial = m_settings.Get(
            "General",
            MAX_LEVEL_COMPLETED_QUEST_SOFT_TUTORIAL_KEY,
            0
        );
        QuestButton.Clicked += OnTap;
    }

    protected override void OnLateUpdate()
    {
        if (m_hasPopUpWaiting && IsPlayerFree)
            ShowQuestScreen();
        m_softTutorialPointer.SetActive(m_mayPoint && IsPlayerFree && NeedsPointing);
    }

    private void OnTap()
    {
        (var callback, m_onNextTap) = (m_onNextTap, null);
        ShowQuestScreen();
        callback?.Invoke();
    }

    private void OnReady()
    {
        Quest.IsNew = false;
        if (Quest.Completed)
            return;
        Quest.Completed = true;
        m_audioManager.PostEvent(s_completeQuestGiftSound);
        if (Quest.PopsUpWhenReady)
            ShowQuestPopUp();
    }
}
