using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens.Results;

/// <summary>One prize of a result, under what it was won for. One that was collected before is locked.</summary>
internal sealed class EventHeroMomentRewardView : Component
{
    public const float WIDTH = 250;

    internal required Node m_leaderboardTextContainer;
    internal required Label m_leaderboardText;
    internal required Node m_defaultModuleTextContainer;
    internal required Label m_defaultModuleNameText;
    internal required Label m_bottomText;
    internal required Node m_lockedContainer;
    internal required Image m_rewardImage;
    internal required TooltipGenericShower m_tooltipShower;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly CellSubjects m_subjects = null!;

    public static Node Template()
    {
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, 120) };
        var locked = Kit.Stack(
            Kit.Plate(Theme.Night.Base.WithAlpha(0.4f)).Fill(),
            Kit.Icon("check", 84).Pinned(Anchor.Right, -48, -44)
        );
        return Kit.Column(
                Heading(Theme.Reward.Shade, out var place).Out(out var placeHeading),
                Heading(Theme.Secondary.Base, out var module).Out(out var moduleHeading),
                Kit.Stack(
                        Kit.Icon("effects/rays", 216).Tinted(Theme.Reward.Base).Pinned(Anchor.Center).Spinning(24),
                        Kit.Icon(out var picture, 156)
                    )
                    .Tall(190),
                Kit.Text(Theme.Heading with { Size = 42 }, out var bottom).AtMost(WIDTH - 36),
                locked.Named("Collected").Fill(3)
            )
            .Named("Prize")
            .On("kit/paper")
            .Solid()
            .Padded(new Edges(16, 16, 16, 24))
            .Gap(4)
            .Sized(WIDTH, 350)
            .With(
                tooltip,
                new EventHeroMomentRewardView
                {
                    m_leaderboardTextContainer = placeHeading,
                    m_leaderboardText = place,
                    m_defaultModuleTextContainer = moduleHeading,
                    m_defaultModuleNameText = module,
                    m_bottomText = bottom,
                    m_lockedContainer = locked,
                    m_rewardImage = picture,
                    m_tooltipShower = tooltip,
                }
            );

        static Node Heading(Color color, out Label text) =>
            Kit.Plate(color, Kit.Caption(out text)).Padded(10, 0).Tall(56).Stretched();
    }

    /// <summary>Only items and buildings get a card. Any other reward is granted without one.</summary>
    public static bool HasCard(Reward reward) => reward is ItemReward or IshopItemReward;

    /// <summary>Hides the card of a building that the shop no longer knows.</summary>
    /// <param name="leaderboardPosition">Below 1 for a prize that no place has won.</param>
    public void Construct(Reward reward, string moduleName, bool isLocked, int leaderboardPosition)
    {
        if (reward is ItemReward { ItemId: var id, Quantity: var quantity })
        {
            var item = m_itemManager.GetItem(id);
            var amount = m_currencyService.GetMultipliedHardCurrencyValueAsText(quantity, id);
            Show(m_assetService.GetItemSprite(item), item.Name, amount, item, null);
        }
        else if (reward is IshopItemReward buildings)
        {
            if (m_shopItemManager.GetShopItemById(buildings.ShopItemId) is not { } shopItem)
            {
                Log.Warning($"ShopItem with ID {buildings.ShopItemId} is null");
                Node.SetActive(false);
                return;
            }
            var model = m_shopItemManager.GetBuildingModelByShopItem(shopItem);
            var picture = m_assetService.GetBuildingSpriteByLevel(model.Key, 1);
            Show(picture, model.Name, $"{buildings.Quantity}", null, shopItem);
        }

        void Show(Sprite? icon, string name, string amount, IItem? item, IShopItem? shopItem) =>
            Construct(
                icon,
                name,
                amount,
                moduleName,
                isLocked,
                leaderboardPosition,
                Extensions.GetOrdinalNumberString(leaderboardPosition),
                FontStyleType.Brown,
                item,
                shopItem
            );
    }

    /// <param name="leaderboardPosition">Below 1 for a prize that no place has won.</param>
    public void Construct(
        Sprite? icon,
        string itemName,
        string quantity,
        string moduleName,
        bool isLocked,
        int leaderboardPosition,
        string leaderBoardOrdinalNumber,
        FontStyleType fontStyleType,
        IItem? item,
        IShopItem? shopItem
    )
    {
        m_rewardImage.Sprite = icon;
        m_leaderboardTextContainer.SetActive(leaderboardPosition >= 1);
        m_defaultModuleTextContainer.SetActive(leaderboardPosition < 1);

        // A name without a translation comes back as its key.
        m_defaultModuleNameText.Text = moduleName.Contains("name") ? m_i18N.Get("word.module_name") : moduleName;
        m_leaderboardText.Text = leaderBoardOrdinalNumber is ""
            ? moduleName
            : $"{leaderboardPosition}{leaderBoardOrdinalNumber} {m_i18N.Get("word.place")}";

        m_bottomText.Text = item is null ? itemName : $"x{quantity}";
        if (item is not null)
            m_tooltipShower.SetInfo(item);
        else if (shopItem is not null)
            m_tooltipShower.SetInfo(m_subjects.Of(shopItem));
        m_assetService.ChangeFontByPreset(m_bottomText, fontStyleType);
        m_lockedContainer.SetActive(isLocked);
    }
}
