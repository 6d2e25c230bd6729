using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens.Milestones;

/// <summary>The last milestone's prizes, on show above the booth while their card is out of sight.</summary>
internal sealed class EventScreenRewardPreview : Component
{
    private const int MOST_CELLS = 3;

    internal required Node m_container;
    internal required CellList<ItemView> m_itemViews;
    internal required Button m_goToButton;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    private MilestoneView? m_card;

    public static Node Template(out EventScreenRewardPreview preview)
    {
        var cells = new CellList<ItemView>(() => ResortKit.Item(out _, 88));
        var board = Kit.Column(
                Kit.Heading("screen.event.top_prize"),
                Kit.Row(
                        Kit.Row().Gap(6).With(cells),
                        Kit.IconButton(ButtonStyle.Magic, "arrow-right", out var goTo, 88).Named("ToTopPrize")
                    )
                    .Gap(Theme.SMALL_GAP)
            )
            .On("kit/paper")
            .Padded(new Edges(18, 2, 18, 18))
            .Gap(6)
            .Hidden();
        preview = new EventScreenRewardPreview
        {
            m_container = board,
            m_itemViews = cells,
            m_goToButton = goTo,
        };
        return Kit.Stack(board).Named("TopPrize").With(preview);
    }

    /// <param name="tab">The strip that the button scrolls.</param>
    /// <param name="card">The last one, if there are any.</param>
    public void SetupItems(MilestoneTabContainer tab, MilestoneView? card)
    {
        m_card = card;
        m_goToButton.RemoveAllListeners();
        m_goToButton.Clicked += () => tab.ScrollToItem(card);
        m_itemViews.Show(card?.MilestoneGroup.Rewards.Take(MOST_CELLS) ?? [], Fill);
    }

    public void SetVisible(bool isShown) => m_container.SetActive(isShown);

    protected override void OnUpdate() => SetVisible(m_card is { ArrowBgImage.IsVisible: false });

    private void Fill(ItemView cell, Reward reward)
    {
        if (reward is ItemReward item)
            cell.Construct(m_itemManager.GetItem(item.ItemId), $"x{item.Quantity:N0}");
        else if (
            reward is IshopItemReward bought
            && m_shopItemManager.GetShopItemById(bought.ShopItemId) is { } shopItem
        )
            cell.ConstructForLootboxScreen(bought.Quantity, shopItem, null);
        else
            cell.Node.SetActive(false);
    }
}
