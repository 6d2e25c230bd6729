using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using static Solmira.Resort.Events.Screens.EventScreen;

namespace Solmira.Resort.Events.Screens.Milestones;

/// <summary>One milestone: its prizes on a tag, over its target, its claim button or its check mark.</summary>
internal sealed class MilestoneView : Component
{
    private const float DIALOG_DELAY = 0.4f;

    internal required Node[] m_horizontalContainers;
    internal required Node m_targetIcon;
    internal required Label m_targetText;
    internal required Button m_claimButton;
    internal required Node m_checkmark;
    internal required Image m_arrowBgImage;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly IDialogService m_dialogService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private readonly List<ItemView> m_itemsViews = [];
    private MilestonesEventModule m_milestonesEvent = null!;
    private bool m_isSpecial;
    private int m_milestoneIndex;

    public MilestonesGroup MilestoneGroup { get; private set; } = null!;
    public Node RewardsContainer => m_horizontalContainers[0];
    public Image ArrowBgImage => m_arrowBgImage;

    /// <summary>How much of the bar its target, button or mark hides.</summary>
    public float LabelWidth => (m_claimButton.Node.IsActiveSelf ? m_claimButton.Node : m_targetIcon).Size.X;

    public static Node Template()
    {
        Node[] rows = [Kit.Row().Gap(12).Stretched(), Kit.Row().Gap(12).Stretched()];
        var tag = Kit.Stack(Kit.Picture(out var picture), Kit.Column(rows).Gap(4).Fill(new Edges(0, 70, 0, 54)));
        var target = Kit.Row(Kit.Heading(out var targetText), Kit.Icon("check", 56).Named("Taken").Out(out var check))
            .On("kit/paper")
            .Padded(new Edges(22, 0, 22, 8))
            .Tall(72);
        return Kit.Column(
                tag.Padded(14, 0),
                target.Named("Target").Pinned(Anchor.Bottom, 0, MilestoneTabContainer.BAR_LEVEL),
                Kit.Button(ButtonStyle.Reward, "button.claim", out var claim)
                    .Named("Claim")
                    .AtLeast(200, 104)
                    .Pinned(Anchor.Bottom, 0, MilestoneTabContainer.BAR_LEVEL)
            )
            .Named("Milestone")
            .Justified(Align.Start)
            .Stretched()
            .With(
                new MilestoneView
                {
                    m_horizontalContainers = rows,
                    m_targetIcon = target,
                    m_targetText = targetText,
                    m_claimButton = claim,
                    m_checkmark = check,
                    m_arrowBgImage = picture,
                }
            );
    }

    public void SetMilestoneView(MilestonesEventModule module, MilestonesGroup group, bool isLast, int milestoneIndex)
    {
        (m_milestonesEvent, MilestoneGroup, m_isSpecial, m_milestoneIndex) = (module, group, isLast, milestoneIndex);
        PopulateRewards();
        UpdateMilestoneProgressUI();
    }

    public void PopulateRewards()
    {
        DisbaleRewards();
        foreach (var (index, reward) in MilestoneGroup.Rewards.Index())
        {
            if (index == m_itemsViews.Count)
                m_itemsViews.Add(m_horizontalContainers[index % 2].Spawn<ItemView>(ResortKit.Item(out _)));
            m_itemsViews[index].Node.SetActive(true);
            ConstructItemView(reward, m_itemsViews[index]);
        }
        m_horizontalContainers[1].SetActive(MilestoneGroup.Rewards.Count > 1);
    }

    /// <summary>Hides the cell for a reward that has no picture.</summary>
    public void ConstructItemView(Reward reward, ItemView cell)
    {
        switch (reward)
        {
            case ItemReward { ItemId: var id, Quantity: var quantity }:
                var amount = m_currencyService.GetMultipliedHardCurrencyValueAsText(quantity, id);
                cell.Construct(m_itemManager.GetItem(id), $"x{amount}");
                break;
            case IshopItemReward buildings when m_shopItemManager.GetShopItemById(buildings.ShopItemId) is { } shopItem:
                cell.ConstructForLootboxScreen(buildings.Quantity, shopItem, null, forceBgActive: true);
                break;
            case ProfileAvatarReward avatar:
                cell.ConstructForProfileAvatarReward(avatar);
                break;
            default:
                cell.Node.SetActive(false);
                break;
        }
    }

    public void UpdateMilestoneProgressUI()
    {
        var isClaimable = m_milestonesEvent.CanMilestoneGroupClaim(MilestoneGroup);
        var isTaken = !isClaimable && m_milestonesEvent.Progress >= MilestoneGroup.TargetQuantity;
        m_checkmark.SetActive(isTaken);
        m_targetText.Node.SetActive(!isTaken);
        m_targetText.Text = $"{MilestoneGroup.TargetQuantity:N0}";
        m_targetIcon.SetActive(!isClaimable);
        m_claimButton.Node.SetActive(isClaimable);
        SetParticleInTheItems(isClaimable);
        m_arrowBgImage.Sprite = m_assetService.GetEventScreenMilestoneBGColor(
            isClaimable ? BackgroundType.ready
                : isTaken ? BackgroundType.completed
                : m_isSpecial ? BackgroundType.special
                : BackgroundType.locked,
            MilestoneGroup.Rewards.Count > 2 ? BackgroundSize.big : BackgroundSize.small
        );
    }

    public void DisbaleRewards() => m_itemsViews.ForEach(cell => cell.Node.SetActive(false));

    public void SetParticleInTheItems(bool isOn) =>
        m_itemsViews.ForEach(isOn ? cell => cell.ActiveParticle() : cell => cell.DisableParticle());

    public void OnClickCollectReward()
    {
        if (!m_milestonesEvent.CanMilestoneGroupClaim(MilestoneGroup))
            m_announcer.Refuse("floating_text.cant_collect");
        else if (!m_rewardService.CanClaim(MilestoneGroup.Rewards))
            m_announcer.Refuse("floating_text.storage_full");
        else
            Collect();
    }

    /// <summary>After a moment, so that the second half of a double click does not dismiss it.</summary>
    public void ShowDialog()
    {
        var key = $"event.modules.{m_milestonesEvent.Data.Id}.dialogue.{m_milestoneIndex + 1}";
        Tween.After(DIALOG_DELAY, () => m_dialogService.ShowDialog(key)).For(this);
    }

    protected override void OnCreate() => m_claimButton.Clicked += OnClickCollectReward;

    private void Collect()
    {
        var origin = $"Event ID: {m_milestonesEvent.Event.Data.Id}";
        m_rewardService.Claim(
            MilestoneGroup.Rewards,
            new RewardClaimerInfo(Vector2.Zero, ActionType.EventMilestoneReward, AnalyticsOrigin.Milestone, origin)
        );
        m_milestonesEvent.AddMilestoneCompleted(MilestoneGroup);
        foreach (var (reward, cell) in MilestoneGroup.Rewards.Zip(m_itemsViews).Where(one => one.Second.Node.IsActive))
        {
            m_explosionService.DoRewardExplosion(reward, cell.Node.Position);
            cell.Node.PunchScale(0.25f, 0.4f).Unscaled();
        }
        m_announcer.Say("floating_text.collected_rewards");
        if (m_screenManager.IsShown<LootBoxScreen>()) // It hides what flies.
            m_announcer.SayGained(MilestoneGroup.Rewards);
        UpdateMilestoneProgressUI();
        ShowDialog();
    }
}
