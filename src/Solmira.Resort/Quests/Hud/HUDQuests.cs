using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Quests.Hud;

/// <summary>The running quests, down the left edge: the story first, then the others as they came.</summary>
internal sealed partial class HUDQuests : HUDWidget
{
    private const int ENTRIES_IN_VIEW = 5;
    private const float AT_THE_END = 0.01f;
    private const float SCROLL_SECONDS = 0.333f;

    internal required Canvas m_canvas;
    internal required ScrollView m_scrollRect;
    internal required Node m_shadowBackground;
    internal required Node m_upperArrow;
    internal required Node m_bottomArrow;
    internal required QuestsOutOfSight m_above;
    internal required QuestsOutOfSight m_below;

    [Inject]
    private readonly QuestService m_questService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private readonly Queue<HUDQuest> m_hudQuestsPool = [];
    private List<HUDQuest> m_hudQuestEntities = [];
    private Tween? m_scroll;

    /// <summary>From the top.</summary>
    public IReadOnlyList<HUDQuest> HUDQuestEntities => m_hudQuestEntities;

    private bool Scrolls => m_hudQuestEntities.Count > ENTRIES_IN_VIEW;

    public HUDQuest? EntryOf(QuestBase quest) => m_hudQuestEntities.Find(entry => entry.Quest == quest);

    public override void Visible()
    {
        base.Visible();
        UpdateHUD();
    }

    /// <summary>Beside the quest screen it stays.</summary>
    public override void Invisible()
    {
        if (!m_screenManager.IsShown<QuestScreen>())
            base.Invisible();
    }

    public void UpdateHUD()
    {
        foreach (var quest in m_questService.ActiveQuests)
            (EntryOf(quest) ?? AddEntry(quest)).Visible();
        SetScrollState();
    }

    /// <summary>Opens the quest by itself, as soon as nothing is in the way.</summary>
    public void ShowQuestScreen(Quest quest) => EntryOf(quest)?.ShowQuestPopUp();

    /// <summary>Glides an entry to the middle of the window, as far as the list goes.</summary>
    public Tween ScrollTo(HUDQuest entry, Action onArrival)
    {
        var (place, last) = (m_hudQuestEntities.IndexOf(entry), m_hudQuestEntities.Count - 1);
        var share =
            place == 0 ? 0
            : place == last ? 1
            : (place + 0.5f) / m_hudQuestEntities.Count;
        m_scroll?.Kill();
        return m_scroll = Tween
            .Value(m_scrollRect.NormalizedPosition, 1 - share, SCROLL_SECONDS, MoveTo)
            .Ease(Ease.InOutCirc)
            .For(this)
            .OnComplete(onArrival);

        void MoveTo(float position) => m_scrollRect.NormalizedPosition = position;
    }

    public void RemoveHighlightQuests() => m_hudQuestEntities.ForEach(entry => entry.RemoveHighlight());

    public void SetScrollState()
    {
        m_scrollRect.Interactable = Scrolls;
        m_shadowBackground.SetActive(Scrolls);
        if (!Scrolls)
            m_scrollRect.ScrollToStart();
        SetScrollArrowState();
    }

    /// <summary>One arrow at a time: down, until there is no further to go.</summary>
    public void SetScrollArrowState()
    {
        var isAtBottom = m_scrollRect.NormalizedPosition <= AT_THE_END;
        m_upperArrow.SetActive(Scrolls && isAtBottom);
        m_bottomArrow.SetActive(Scrolls && !isAtBottom);
        UpdateNotificationText();
    }

    /// <summary>Marks the arrows for the quests out of the window, and keeps the hand from those.</summary>
    public void UpdateNotificationText()
    {
        var window = m_scrollRect.Node;
        m_above.Clear();
        m_below.Clear();
        foreach (var entry in m_hudQuestEntities)
        {
            var height = window.ToLocal(entry.QuestButton.Node.CenterOnWorld()).Y;
            var beyond =
                !Scrolls ? null
                : height <= window.Rect.Min.Y ? m_below
                : height >= window.Rect.Max.Y ? m_above
                : null;
            entry.SetSoftTutorialPointer(beyond is null);
            beyond?.Add(entry.Quest);
        }
        m_above.Show();
        m_below.Show();
    }

    // After the quest service, so that an entry finds the dialog that a goal has just left for it.
    protected override void Wire()
    {
        Listen<OnStartQuest>(signal => OnArrived(signal.Quest, signal.Quest.PopsUpWhenReceived));
        Listen<OnQuestInitializedSignal>(signal =>
            OnArrived(signal.Quest, signal.Quest is { PopsUpWhenReady: true, IsReadyToComplete: true })
        );
        Listen<OnCompleteQuest>(signal => RemoveCompletedQuest(signal.Quest));
        Listen<OnQuestGoalUpdated>(signal => EntryOf(signal.GoalBase.ParentQuest)?.OnGoalUpdated());
        Listen<OnScreenBeforeShowSignal>(OnScreenBeforeShow);
        Listen<OnScreenAfterHideSignal>(OnScreenAfterHide);
    }

    protected override void OnLateUpdate()
    {
        // Beside the quest screen it stands in front of the dusk, so that the player can go from quest to quest.
        (m_canvas.SortingLayer, m_canvas.SortingOrder) = m_screenManager.GetLastScreen() is QuestScreen screen
            ? (screen.Canvas.SortingLayer, screen.OrderInLayer + 1)
            : (SortingLayers.HUD, 0);

        // The wheel and the list's own momentum move it too, not only a drag.
        if (Scrolls)
            SetScrollArrowState();
        foreach (var entry in m_hudQuestEntities)
            if (entry.Quest.IsTimedQuest)
                entry.UpdateTimer(m_timeManager.UtcNow);
    }

    private void OnArrived(Quest quest, bool popsUp)
    {
        UpdateHUD();
        if (popsUp)
            ShowQuestScreen(quest);
    }

    private HUDQuest AddEntry(Quest quest)
    {
        if (!m_hudQuestsPool.TryDequeue(out var entry))
            entry = m_scrollRect.Content.Spawn<HUDQuest>(HUDQuest.Template(this));
        entry.SetQuest(quest);
        m_hudQuestEntities.Add(entry);
        UpdateHUDsPosition();
        return entry;
    }

    private void UpdateHUDsPosition()
    {
        m_hudQuestEntities = [.. m_hudQuestEntities.OrderBy(entry => entry.Quest.Category != QuestCategory.Story)];
        foreach (var (index, entry) in m_hudQuestEntities.Index())
            entry.Node.SiblingIndex = index;
    }

    private void RemoveCompletedQuest(Quest quest)
    {
        if (EntryOf(quest) is { } entry)
        {
            entry.Invisible(force: true);
            m_hudQuestEntities.Remove(entry);
            m_hudQuestsPool.Enqueue(entry);
        }
        SetScrollState();
    }

    private void OnScreenBeforeShow(OnScreenBeforeShowSignal signal)
    {
        if (signal.Screen is LevelUpScreen or LootBoxScreen)
            base.Invisible();
        else if (signal.Screen is QuestScreen)
            m_hudQuestEntities.ForEach(entry => entry.CancelPopUp());
    }

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is QuestScreen)
            RemoveHighlightQuests();
    }
}
