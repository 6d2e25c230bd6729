using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>Opens the construction shop, and counts what is new there.</summary>
internal sealed class HUDShop : HUDWidget
{
    internal required Button m_shopButton;
    internal required Node m_notification;
    internal required Label m_quantityText;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly ShopScreenController.Factory m_shopControllerFactory = null!;

    [Inject]
    private readonly ShopItemService m_shopItemService = null!;

    public static Node Template(out HUDShop widget) =>
        Kit.TileButton(ButtonStyle.Reward, Kit.Icon("resort/icons/build", 100), "hud.build", out var button)
            .AtLeast(148)
            .Scaled(1.36f)
            .Add(Kit.NewsBadge(out var count).Pinned(Anchor.TopRight, -18, -14).Out(out var badge).Hidden())
            .AsWidget(
                "Build",
                widget = new HUDShop
                {
                    m_shopButton = button,
                    m_notification = badge,
                    m_quantityText = count,
                }
            );

    public override void Visible()
    {
        base.Visible();
        ShowCount(m_shopItemService.NewItemQuantity);
    }

    protected override void Wire()
    {
        m_shopButton.Clicked += OpenShop;
        Listen<OnPlayerLevelUpSignal>(Recount);
        Listen<OnResortLevelUpSignal>(Recount);
        Listen<OnBuildingUnlockedSignal>(Recount);
        Listen<OnNeedToRefreshHudShopSignal>(Recount);
        Recount();
    }

    private void Recount() => ShowCount(m_shopItemService.NewItemsQuantity());

    private void ShowCount(int count)
    {
        m_notification.SetActive(count > 0);
        if (m_quantityText.Text != $"{count}")
            m_notification.Bump();
        m_quantityText.Text = $"{count}";
    }

    private void OpenShop() =>
        m_screenManager
            .GetScreen<ShopScreen>()
            .ShowScreenOnTab(ShopItemCategory.Factories, m_shopControllerFactory.Create(new(ShowCategoryScreen: true)));
}
