using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Activities.Ruins.Screens;

/// <summary>One pack of tools, with its price.</summary>
internal sealed class RuinsMissingToolItemView : Component
{
    internal required Node m_heap;
    internal required Label m_quantityText;
    internal required GemPriceButton m_buyButton;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly RuinsExplosionService m_explosionService = null!;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private ItemID m_itemId;
    private int m_quantity;

    /// <summary>Every pack but the first shows three tools.</summary>
    public static Node Template(int index)
    {
        var heap = Kit.Stack().Sized(190);
        if (index > 0)
            heap.Add(
                Kit.Icon(out _, 150).Pinned(Anchor.Center, -62, -14),
                Kit.Icon(out _, 150).Pinned(Anchor.Center, 62, -14)
            );
        heap.Add(Kit.Icon(out _, 190));
        var crate = Kit.Stack(
            Kit.Picture(RuinsKit.ART + "pack"),
            heap.Pinned(Anchor.Top, 0, -130),
            Kit.Text(Theme.Huge, out var quantity).Pinned(Anchor.Bottom, 0, 66)
        );
        return Kit.Column(crate, ResortKit.GemPrice(out var buy).AtLeast(220, 104))
            .Gap(56)
            .Named($"Pack{index}")
            .With(
                new RuinsMissingToolItemView
                {
                    m_heap = heap,
                    m_quantityText = quantity,
                    m_buyButton = buy,
                }
            );
    }

    public void SetItemView(ItemID itemId, int quantity, int price)
    {
        (m_itemId, m_quantity, m_buyButton.Price) = (itemId, quantity, price);
        m_quantityText.Text = $"x{quantity:N0}";
        foreach (var icon in m_heap.FindAll<Image>(includeInactive: true))
            icon.Sprite = m_assetService.GetItemSprite(m_itemManager.GetItem((int)itemId));
    }

    protected override void OnCreate() => m_buyButton.Confirmed += OnExplosionFinished;

    private void OnExplosionFinished()
    {
        var item = m_itemManager.GetItem((int)m_itemId);
        m_storageManager.AddItem(
            item,
            m_quantity,
            ActionType.RuinsTool,
            AnalyticsOrigin.Ruins,
            detailedOrigin: $"Buying ruins tool with id {m_itemId} from buy missing screen"
        );
        m_storageManager.RemoveHardCurrency(m_buyButton.Price, ActionType.RuinsTool, AnalyticsOrigin.Ruins);
        m_explosionService.DoRewardExplosion(item, Node, [new ItemReward(item.Id, m_quantity)]);
        m_signalBus.Fire(
            new OnRuinsToolPurchasedSignal(
                item.Name,
                m_persistence.LastFloorKey,
                m_persistence.RuinsProgress,
                m_quantity
            )
        );
        m_screenManager.GetScreen<RuinsMissingToolScreen>().Hide();
    }
}
