namespace Solmira.Resort.Quests.Hud;

/// <summary>A box for each goal of an entry's quest. When all are ticked they fold into one, which gives way to a gift.</summary>
internal sealed class HUDQuestGoals : Component
{
    public const int MAX_GOALS_AMOUNT = 3;

    private const float BOX_PITCH = 36;
    private const float MOVE_DELAY = 0.4f;
    private const float MOVE_SECONDS = 0.25f;
    private const float SHRINK_SECONDS = 0.18f;
    private const float GIFT_SECONDS = 0.3f;

    internal required Node m_goalsContainer;
    internal required HUDQuestGoalView[] m_goalsViews;
    internal required Node m_gift;

    private Quest m_quest = null!;
    private bool m_isGoalsCompleted;
    private Tween? m_giftTween;

    public static Node Template(out HUDQuestGoals goals)
    {
        HUDQuestGoalView[] views = [.. Enumerable.Range(0, MAX_GOALS_AMOUNT).Select(HUDQuestGoalView.Template)];
        var boxes = Kit.Stack([.. views.Select(view => view.Node)]).Named("Boxes").Pinned(Anchor.Center);
        var gift = Kit.Stack(Kit.Icon("resort/icons/gift", 64).Rocking(9, 0.35f))
            .Named("Gift")
            .Pinned(Anchor.Center, 38, 14);
        goals = new HUDQuestGoals
        {
            m_goalsContainer = boxes,
            m_goalsViews = views,
            m_gift = gift,
        };
        return Kit.Stack(boxes, gift).Named("Goals").With(goals);
    }

    public void SetGoals(Quest quest)
    {
        (m_quest, m_isGoalsCompleted) = (quest, false);
        if (quest.Goals.Count > MAX_GOALS_AMOUNT)
            Log.Warning($"[HUDQuestGoals][UpdateGoals] Quest {quest.Key} has more than 3 goals");
        UpdateGoals();
    }

    public void UpdateGoals()
    {
        if (m_isGoalsCompleted && m_quest.IsReadyToComplete)
            return;
        ResetHUDGoals();
        if (m_quest.IsReadyToComplete)
            StartQuestCompletedAnimation();
    }

    /// <summary>The boxes of a new quest wait until the player has looked at it.</summary>
    public void EnableGoals()
    {
        if (!m_isGoalsCompleted)
            m_goalsContainer.SetActive(true);
    }

    private void ResetHUDGoals()
    {
        m_giftTween?.Kill();
        m_isGoalsCompleted = false;
        var count = Math.Min(m_quest.Goals.Count, MAX_GOALS_AMOUNT);
        foreach (var (index, view) in m_goalsViews.Index())
        {
            view.Node.SetActive(index < count);
            view.Node.AnchoredPosition = new((index - (count - 1) / 2f) * BOX_PITCH, 0);
            view.GoalCheckMark.SetActive(index < count && m_quest.Goals[index].IsCompleted);
        }
        m_goalsContainer.LocalScale = Vector2.One;
        m_goalsContainer.SetActive(!m_quest.IsNew);
        m_gift.SetActive(false);
    }

    private void StartQuestCompletedAnimation()
    {
        m_isGoalsCompleted = true;
        m_goalsContainer.SetActive(true);
        var fold = m_goalsViews.Select(view =>
            view.Node.TweenAnchoredPosition(Vector2.Zero, MOVE_SECONDS).Ease(Ease.InBack)
        );
        m_giftTween = Tween
            .Sequence(
                Tween.Wait(MOVE_DELAY),
                Tween.Together([.. fold]),
                Tween.Wait(0.1f),
                m_goalsContainer.TweenScale(0, SHRINK_SECONDS).Ease(Ease.InQuad),
                Tween.Call(ShowGift),
                m_gift.TweenScale(1, GIFT_SECONDS).From(0).Ease(Ease.OutBack)
            )
            .For(this);
    }

    private void ShowGift()
    {
        m_goalsContainer.SetActive(false);
        m_gift.LocalScale = Vector2.Zero;
        m_gift.SetActive(true);
    }
}

/// <summary>One goal's box, which springs up when it is shown.</summary>
internal sealed class HUDQuestGoalView : Component
{
    public required Node GoalCheckMark { get; init; }

    public static HUDQuestGoalView Template(int turn) =>
        Kit.Stack(
                Kit.Picture(QuestAssets.ART + "box"),
                Kit.Icon("check", 36).Named("Tick").Pinned(Anchor.Center, 2, 3).Out(out var tick)
            )
            .Named("Box")
            .Pinned(Anchor.Center)
            .Entering(turn)
            .AddComponent(new HUDQuestGoalView { GoalCheckMark = tick });
}
