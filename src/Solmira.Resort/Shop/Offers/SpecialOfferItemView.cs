using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Offers;

/// <summary>An offer's first reward, large and under a title.</summary>
internal sealed class SpecialOfferItemView : Component
{
    private const float STANDING_ON_PLATE = -6;

    internal required Label m_titleText;
    internal required Image m_currencyImage;
    internal required ItemRewardView m_rewardView;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    public static Node Template(out SpecialOfferItemView view)
    {
        var main = ResortKit.Reward(out var reward, 300, isFramed: false);
        reward.Icon.Node.Pinned(Anchor.Center, 0, STANDING_ON_PLATE);
        return Kit.Stack(
                Kit.Icon("effects/rays", 470).Tinted(Theme.Reward.Light).Spinning(14).Pinned(Anchor.Center, 0, 10),
                main,
                Kit.Icon(out var currency, 64).Pinned(Anchor.Bottom, -92, 22),
                Kit.Plate(Theme.Magic.Shade, Kit.Caption(out var title))
                    .Padded(26, 8)
                    .AtMost(420)
                    .Pinned(Anchor.Top, 0, 36)
            )
            .Named("MainReward")
            .With(
                view = new SpecialOfferItemView
                {
                    m_titleText = title,
                    m_currencyImage = currency,
                    m_rewardView = reward,
                }
            );
    }

    /// <param name="resourceIcon">Stands in for the reward's own picture.</param>
    public void SetInfo(string title, Sprite? resourceIcon, Reward reward)
    {
        var isCurrency = reward is ItemReward item && m_itemManager.GetItem(item.ItemId).ItemType == ItemType.CURRENCY;
        m_titleText.Text = title;
        m_rewardView.Construct(reward, hasX: !isCurrency);
        m_currencyImage.Sprite = m_rewardView.Icon.Sprite;
        m_currencyImage.Node.SetActive(isCurrency);
        m_rewardView.Icon.Sprite = resourceIcon ?? m_rewardView.Icon.Sprite;
    }
}
