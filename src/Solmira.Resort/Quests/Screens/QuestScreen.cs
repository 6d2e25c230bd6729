using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Quests.GoTo;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Quests.Screens;

/// <summary>One quest: who asks, for what, and what it pays.</summary>
internal sealed partial class QuestScreen : UIScreen<QuestScreenController>
{
    internal required Label m_titleText;
    internal required Image m_titleTypeImage;
    internal required Label m_titleTypeText;
    internal required DialogScreenAvatar m_avatar;
    internal required Label m_actorNameText;
    internal required Label m_messageText;
    internal required Node m_thanks;
    internal required RewardList m_rewards;
    internal required TimedQuestRewardsController m_timedRewards;
    internal required Button m_backgroundButton;

    [Inject]
    private readonly QuestService m_questService = null!;

    [Inject]
    private readonly GoalItem.Factory m_goalFactory = null!;

    [Inject]
    private readonly GenericGoToFactory m_goToFactory = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private readonly List<GoalItem> m_goals = [];

    public required Button OkButton { get; init; }
    public required Button ClaimButton { get; init; }
    public required Node GoalContainer { get; init; }
    public IReadOnlyList<GoalItem> Goals => m_goals;
    public string QuestKey => Quest.Key;
    public bool IsAnimatingOpen => IsShown() && !m_finishShow;

    private Quest Quest => Controller.Quest;

    public void ShowGoals() => GoalContainer.SetActive(true);

    public void HideGoals() => GoalContainer.SetActive(false);

    protected override void OnInit()
    {
        OkButton.Clicked += Hide;
        m_backgroundButton.Clicked += Hide;
        ClaimButton.Clicked += Claim;
        m_timedRewards.StatusChanged += WriteMessage;
    }

    protected override void OnBeforeShow() => Fill();

    // The list beside the screen has turned it to another quest.
    protected override void OnRefresh()
    {
        Fill();
        m_finishShow = true;
    }

    private void Fill()
    {
        Controller.QuestButton = OkButton;
        if (Quest.IsCompleted)
        {
            HideGoals();
            return;
        }
        FillTitle();
        FillGoals();
        FillRewards();
        FillGiver();
        m_thanks.SetActive(Controller.IsGoalsCompleted());
        ClaimButton.Node.SetActive(Controller.IsGoalsCompleted());
        OkButton.Node.SetActive(!Controller.IsGoalsCompleted());
        m_questService.OnQuestSaw(Quest);
    }

    private void FillTitle()
    {
        var category = Enum.IsDefined(Quest.Category) ? Quest.Category : QuestCategory.Side;
        m_titleText.Text = m_i18N.GetOrDefault(Quest.NameKey, Quest.Key);
        m_titleTypeImage.Sprite = m_assetService.GetQuestBackgroundType(category);
        m_titleTypeText.Text = m_i18N.Get($"word.{category}_quest".ToLowerInvariant());
    }

    private void FillGoals()
    {
        var goals = Controller.Goals;
        ShowGoals();
        InstantiateItems(goals.Count, m_goals, () => m_goalFactory.Create(GoalContainer));
        foreach (var (index, goal) in goals.Index())
        {
            m_goals[index].SetGoal(goal, index, goals.Count, m_goToFactory.Create(goal));
            m_goals[index].Node.SetActive(true);
        }
        DeactivateItems(goals.Count, m_goals);
    }

    private void FillRewards()
    {
        m_rewards.Show(Controller.MainRewards);
        m_timedRewards.Node.SetActive(Controller.ExtraRewards.Count > 0);
        m_timedRewards.SetQuestStatus(Quest);
    }

    private void FillGiver()
    {
        var key = Quest.GiverKey;
        if (m_assetService.GetActorDialogAvatar(key) is null)
        {
            Log.Error($"Error to find dialog avatar. Key: {key}");
            return;
        }
        m_avatar.SetAvatar(key, isSpeaking: true, ActorDialogView.EXCLAMATION_EXPRESSION);
        m_actorNameText.Text = m_i18N.Get($"actor.name.{key}");
        WriteMessage();
    }

    /// <summary>Whoever has asked for haste has another line once it is too late.</summary>
    private void WriteMessage()
    {
        var message = m_i18N.Get(Quest.MessageKey);
        m_messageText.Text = m_timedRewards.IsTooLate
            ? m_i18N.GetOrDefault($"{Quest.MessageKey}.late", message)
            : message;
    }

    private void Claim()
    {
        if (!Controller.IsGoalsCompleted())
            return;
        if (Quest is { IsTimedQuest: true, CompletedInTime: false } && m_settings.Get("", "buy_expired_rewards", true))
            OfferExpiredRewards();
        else
            Controller.TryCompleteQuest();
        Hide();
    }

    private void OfferExpiredRewards() =>
        m_screenManager
            .GetScreen<BuyExpiredRewardsScreen>()
            .Show(
                new(
                    Controller.ExtraRewards,
                    m_settings.Get("", "expired_reward_cost", 5),
                    Quest,
                    Controller.TryCompleteQuest
                )
            );
}
