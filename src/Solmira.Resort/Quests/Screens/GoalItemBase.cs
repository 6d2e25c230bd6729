using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Quests.GoTo;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Quests.Screens;

/// <summary>The pieces that every goal row has. A row's template makes them and lays them out as it likes.</summary>
internal sealed class GoalFace
{
    public GoalFace(float iconSize = 104, float buttonSize = 88)
    {
        IconContainer = Kit.Stack(
                Kit.Icon(out var icon, iconSize),
                ResortLevelBadge.Template(out var badge, iconSize).Named("ResortLevelBadgeSlim").Hidden()
            )
            .Named("GoalIcon")
            .Solid()
            .With(Tooltip);
        Kit.Text(Theme.Body with { Color = Theme.Ink }, out var description).LeftAligned();
        Kit.Text(Theme.Small with { IgnoresColorTags = true }, out var progress);
        Kit.IconButton(ButtonStyle.Secondary, GoalItemBase.LENS_ICON, out var button, buttonSize);
        (Icon, Badge, Description, Progress, GoToButton) = (icon, badge, description, progress, button);
        GoToIcon = button.Node.FindAll<Image>(includeInactive: true)[^1];
    }

    /// <summary>The icon, or the badge in its place, with its tooltip.</summary>
    public Node IconContainer { get; }
    public Image Icon { get; }
    public ResortLevelBadge Badge { get; }
    public TooltipGenericShower Tooltip { get; } = new();
    public Label Description { get; }

    /// <summary>White, for a dark tag or a bar.</summary>
    public Label Progress { get; }
    public Button GoToButton { get; }
    public Image GoToIcon { get; }
}

/// <summary>A goal with its progress, and a button that leads to where it can be done or has somebody explain it.</summary>
internal abstract class GoalItemBase : Component
{
    public const string LENS_ICON = "resort/icons/lens";
    public const string DIALOG_ICON = "resort/icons/chat";

    protected GoalBase m_goal = null!;
    protected IGoTo? m_goalGoTo;
    protected string m_dialogKey = "";

    /// <summary>What the tooltip tells of, if that is an item.</summary>
    protected IItem? m_item;

    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly CellSubjects m_subjects = null!;

    [Inject]
    private readonly DialogManager m_dialogManager = null!;

    [Inject]
    private readonly DialogScreenController.Factory m_dialogFactory = null!;

    private Action? m_onGoToClick;

    public required GoalFace Face { get; init; }
    public GoalBase Goal => m_goal;
    public Button GoToButton => Face.GoToButton;

    /// <summary>What was done beyond the goal is not shown.</summary>
    protected string ProgressText =>
        $"<color={(m_goal.IsCompleted ? "#79530C" : "#FF0000")}>{Math.Min(m_goal.DoneQuantity, m_goal.Quantity):N0}<color=#AD7F47>/{m_goal.Quantity:N0}</color>";

    public static bool CanShowTooltip(GoalType type) =>
        IsAboutBuilding(type)
        || type
            is GoalType.HARVEST
                or GoalType.COLLECT_ITEM
                or GoalType.HARVEST_SPECIFIC_STRAIN
                or GoalType.PUT_PRODUCT_IN_PRODUCTION
                or GoalType.PLANT_STRAIN
                or GoalType.GET_ME_ITEM
                or GoalType.GET_TO_RESORT_LEVEL;

    /// <param name="goalQuantity">How many goals its quest has.</param>
    public virtual void SetGoal(GoalBase goal, int goalIndex, int goalQuantity, IGoTo? goalGoTo)
    {
        (m_goal, m_goalGoTo) = (goal, goalGoTo);
        Face.Description.Text = goal.Description;
        UpdateGoalProgression();
        SetGoalIconLayout();
        SetGoToPriority(goalIndex);
        SetToolTipInfo();
    }

    protected override void OnCreate() => GoToButton.Clicked += () => m_onGoToClick?.Invoke();

    protected abstract void UpdateGoalProgression();

    /// <summary>Leaves the row's screen for <see cref="PlayHelpDialog"/>.</summary>
    protected abstract void ShowHelpDialog();

    protected virtual void OnGoToButtonClick() => m_goalGoTo?.ExecuteGoTo();

    protected void PlayHelpDialog(Action? onAfterHide) =>
        m_screenManager
            .GetScreen<DialogScreen>()
            .Show(m_dialogFactory.Create(new(m_dialogKey, null)), onAfterHide: onAfterHide);

    private static bool IsAboutBuilding(GoalType type) =>
        type
            is GoalType.UNLOCK_BUILDING
                or GoalType.HAVE_BUILDING_MODEL
                or GoalType.UPGRADE_BUILDING
                or GoalType.REPAIR_BUILDING;

    private void SetGoalIconLayout()
    {
        var isRank = m_goal.Type == GoalType.GET_TO_RESORT_LEVEL;
        Face.Badge.Node.SetActive(isRank);
        Face.Icon.Node.SetActive(!isRank);
        Face.Progress.Node.SetActive(!isRank);
        if (isRank)
            Face.Badge.SetRequiredBadgeData(m_goal.Quantity);
        (Face.Icon.Sprite, Face.Icon.Color) = (m_goal.IconGoal, m_goal.IconGoal is null ? Color.Clear : Color.White);
    }

    /// <summary>A dialog written for this very goal comes before the lens, and one for its kind after.</summary>
    private void SetGoToPriority(int goalIndex)
    {
        var (quest, type) = (m_goal.ParentQuest.Key, m_goal.Type);
        var dialog =
            FindHelp($"{quest}.{goalIndex}")
            ?? FindHelp($"{type}.{m_goal.Key}")
            ?? (m_goalGoTo is null ? FindHelp($"{quest}.{type}") ?? FindHelp($"{type}") : null);
        m_dialogKey = dialog ?? "";
        m_onGoToClick = dialog is null ? OnGoToButtonClick : ShowHelpDialog;
        Face.GoToIcon.Sprite = Art.Get(dialog is null ? LENS_ICON : DIALOG_ICON);
        GoToButton.Node.Name = dialog is null ? "Lens" : "Hint";
        if (dialog is not null || m_goalGoTo is not null)
            return;
        GoToButton.Node.SetActive(false);
        Log.Warning($"Quest Help Dialog not found for the goal: {type}");
    }

    private string? FindHelp(string subject) =>
        $"quest.dialog_help.{subject}".ToLowerInvariant() is var key && m_dialogManager.ContainsDialogKey(key)
            ? key
            : null;

    private void SetToolTipInfo()
    {
        ITooltipSubject? subject = m_goal.Type switch
        {
            GoalType.GET_TO_RESORT_LEVEL => Face.Badge.GetResortLevelTooltip(),
            var type when !CanShowTooltip(type) || m_goal.Key == "" => null,
            var type when !IsAboutBuilding(type) => m_itemManager.GetItem(m_goal.Key),
            _ => m_shopItemManager.GetShopItemByKey(m_goal.Key) is { } shopItem ? m_subjects.Of(shopItem) : null,
        };
        m_item = subject as IItem;
        Face.Tooltip.ClearTooltip();
        if (subject is not null)
            Face.Tooltip.SetInfo(subject);
    }
}
