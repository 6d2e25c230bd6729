using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Economy.MissingItems;

/// <summary>A quest whose extra rewards were lost when its time ran out.</summary>
internal interface IExpiredQuest
{
    void UnlockRewards();
}

/// <param name="RewardValue">The price in gems.</param>
/// <param name="Callback">Completes the quest, whether the player buys or not.</param>
internal sealed record BuyExpiredRewardsScreenController(
    IReadOnlyList<Reward> Rewards,
    int RewardValue,
    IExpiredQuest Quest,
    Action Callback
) : IScreenController;

/// <summary>Offers the extra rewards of a quest that was finished too late.</summary>
internal sealed class BuyExpiredRewardsScreen : UIScreen<BuyExpiredRewardsScreenController>
{
    internal required Cart m_cart;
    internal required RewardList m_rewards;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    public static Node Template() =>
        Cart.Template("screen.buy_expired_rewards", ResortKit.Rewards(out var rewards, Cart.WARE_SIZE), out var cart)
            .With(new BuyExpiredRewardsScreen { m_cart = cart, m_rewards = rewards });

    protected override void OnInit()
    {
        m_cart.BuyButton.Clicked += OnBuyClick;
        m_cart.CloseButton.Node.Get<UIScreenCloseButton>().SetCallback(() => Controller.Callback());
    }

    protected override void OnBeforeShow()
    {
        m_rewards.Show(Controller.Rewards);
        m_cart.PriceText.Text = $"{Controller.RewardValue:N0}";
    }

    private void OnBuyClick()
    {
        if (!CheckHardCurrency())
        {
            m_inAppShop.Open();
            return;
        }
        m_storageManager.RemoveHardCurrency(
            Controller.RewardValue,
            ActionType.BuyExpiredRewards,
            AnalyticsOrigin.BuyExpiredRewards
        );
        Controller.Quest.UnlockRewards();
        Controller.Callback();
        Hide();
    }

    private bool CheckHardCurrency() =>
        m_storageManager.GetItemAmount((int)ItemID.Hard_Currency) >= Controller.RewardValue;
}
