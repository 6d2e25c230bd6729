/*
 * Sells part of one item's stack for soft currency. OnBeforeShow fills the texts, proposes half
 * the stack and decides whether a sale is offered at all; the steppers then move m_quantity, from
 * which the price is worked out anew each time. Sell checks the live stock, takes the items,
 * claims the reward and hides the pop-up. The claimed reward is remembered, so that its signal can
 * be told from those of other rewards.
 */
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Storages;

/// <param name="StorageAmount">What was held when the pop-up opened.</param>
/// <param name="ModifierPrice">The share of the item's price that its storage pays.</param>
internal sealed record StorageItemPopUpScreenController(IItem Item, int StorageAmount, float ModifierPrice)
    : IScreenController;

/// <summary>One item on the scales: what it is, and how many of it to sell for coins.</summary>
internal sealed partial class StorageItemPopUpScreen : UIScreen<StorageItemPopUpScreenController>
{
    private static readonly Color s_sellTextColor = new(0.03f, 0.29f, 0.35f);

    internal required Label m_nameText;
    internal required Label m_descriptionText;
    internal required ItemView m_itemView;
    internal required Node m_quantityContainer;
    internal required Label m_quantityText;
    internal required RepeatButton m_increaseButton;
    internal required RepeatButton m_decreaseButton;
    internal required Button m_sellButton;
    internal required Label m_sellText;
    internal required Node m_priceContainer;
    internal required Label m_priceText;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    /// <summary>
    /// Stays from 1 up to the amount held when the pop-up opened, as long as that amount is at
    /// least 1.
    /// </summary>
    private int m_quantity = 1;
    /// <summary>
    /// The reward of the last sale, null before the first one.
    /// </summary>
    private Reward? m_reward;

    private IItem Item => Controller.Item;
    /// <summary>
    /// Rounded up once, after the multiplication, so the total is not the rounded unit price times
    /// the quantity. At a price of 5, a modifier of 0.5 and a quantity of 3, 7.5 becomes 8, where
    /// rounding each piece would give 9.
    /// </summary>
    private int Price =>
        (int)MathF.Ceiling(m_powerupManager.GetItemPriceWithModifiers(Item.Id) * Controller.ModifierPrice * m_quantity);

    protected override void OnInit()
    {
        m_increaseButton.Stepped += IncreaseCurrentQntyToSell;
        m_decreaseButton.Stepped += DecreaseCurrentQntyToSell;
        m_sellButton.Clicked += Sell;
        // Passes on only the claim that Sell has made. StorageScreen listens for the storage
        // signal to let its host cheer, so other rewards must not reach it.
        Listen<RewardClaimedSignal>(signal =>
        {
            if (signal.Reward == m_reward)
                m_signalBus.Fire(new StoragesRewardClaimedSignal(signal));
        });
    }

    /// <summary>
    /// The amount in the controller is a snapshot, so the pop-up closes when this event reports a
    /// removal. OnDisable takes the handler off again, or each showing would add another.
    /// </summary>
    protected override void OnEnable() => m_storageManager.EventItemsRemoved += Hide;

    protected override void OnDisable() => m_storageManager.EventItemsRemoved -= Hide;

    /// <summary>
    /// Half the stack is proposed, rounded down but at least 1: a stack of 7 starts at 3, a stack
    /// of 1 at 1. The quantity has to be set before the last call, which writes it out with its
    /// price.
    /// </summary>
    protected override void OnBeforeShow()
    {
        (m_nameText.Text, m_descriptionText.Text) = (Item.Name, Item.Description);
        m_itemView.Construct(Item, m_i18N.Get("screen.storage.held", Controller.StorageAmount));
        if (Controller.StorageAmount == 0)
            Log.Error("Trying to sell 0 items");
        else
            m_quantity = Math.Max(1, Controller.StorageAmount / 2);
        OfferSale(Item.ItemType is not (ItemType.RELIC or ItemType.COUPOM));
        UpdateItemQntyAndPrice();
    }

    private void OfferSale(bool isSellable)
    {
        m_sellButton.AllowIf(isSellable, "screen.storage.cannot.sell");
        m_priceContainer.SetActive(isSellable);
        m_quantityContainer.SetActive(isSellable);
        m_sellText.Text = m_i18N.Get(isSellable ? "screen.storage.sell.for" : "screen.storage.cannot.sell");
        m_assetService.ChangeFontByPreset(m_sellText, isSellable ? FontStyleType.Default : FontStyleType.Red);
        // Laid over the style after the font preset has been applied, so that the preset does not
        // replace the colour and outline. The price takes the same style as the text beside it.
        if (isSellable)
            m_priceText.Style = m_sellText.Style = m_sellText.Style with
            {
                Color = s_sellTextColor,
                Outline = Color.White,
            };
    }

    private void IncreaseCurrentQntyToSell()
    {
        // The limit is the amount at opening, not the live stock, which is why Sell looks at the
        // stock again.
        if (m_quantity < Controller.StorageAmount)
            m_quantity++;
        UpdateItemQntyAndPrice();
    }

    private void DecreaseCurrentQntyToSell()
    {
        if (m_quantity > 1)
            m_quantity--;
        UpdateItemQntyAndPrice();
    }

    private void UpdateItemQntyAndPrice()
    {
        (m_quantityText.Text, m_priceText.Text) = ($"x{m_quantity:N0}", $"{Price:N0}");
        (m_decreaseButton.CanStep, m_increaseButton.CanStep) = (m_quantity > 1, m_quantity < Controller.StorageAmount);
    }

    // Not through the requirement service: that counts the goods of an event that is over as paid, and takes none.
    private void Sell()
    {
        // The price is fixed in the reward before anything is taken, so what is claimed matches
        // what was on the button.
        var reward = new ItemReward((int)ItemID.Soft_Currency, Price);
        // Both checks come before the removal, so no items are taken when the stock has shrunk
        // below the quantity or the reward cannot be claimed.
        if (m_storageManager.GetItemAmount(Item.Id) >= m_quantity && m_rewardService.CanClaim(reward))
        {
            m_storageManager.RemoveItem(Item.Id, m_quantity, ActionType.None, AnalyticsOrigin.None);
            // Set before the claim, so that the listener from OnInit already recognises a signal
            // that is fired while Claim runs.
            m_reward = reward;
            m_rewardService.Claim(reward, new RewardClaimerInfo(default, ActionType.Sell, AnalyticsOrigin.Storage));
            m_explosionService.DoRewardExplosion(reward, Node.Position);
            Hide();
        }
        m_signalBus.Fire(new OnStorageSellItemSignal());
    }
}
