using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tabs;

namespace Solmira.Resort.Shop.Construction.Screens;

/// <summary>A category of the shop, as one of its buildings on a pallet. It is there while the category has items.</summary>
internal sealed class TabButtonShopVariant : Component, ITabButton
{
    internal required Button m_button;
    internal required Label m_buttonText;
    internal required Node m_notificationIcon;
    internal required Label m_notificationText;
    internal required Image m_shopItemIcon;
    internal required Image m_shopResourceImage;
    internal required Node m_glowParticle;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private string m_buildingModelKey = "";

    public ShopItemCategory MyShopItemCategory { get; private set; }
    public int EnumIndex { get; set; }
    public bool IsActive => Node.IsActiveSelf;
    public Node Picture => m_shopItemIcon.Node;

    public static Node Template()
    {
        var load = Kit.Stack(
            Kit.Picture("effects/rays").Tinted(Theme.Reward.Light).Sized(360).Spinning(14).Out(out var glow),
            Kit.Icon(out var building, 300),
            Kit.Icon(out var resource, 200)
        );
        var button = new Button();
        return Kit.Stack(
                Kit.Picture(ShopAssets.ART + "category"),
                load.Pinned(Anchor.Center, 0, -2),
                Kit.Text(Theme.Heading with { Size = 38 }, out var text).AtMost(268).Pinned(Anchor.Bottom, 0, 62),
                ShopItemView.NewMark(out var markText).Pinned(Anchor.TopRight, -62, -206).Out(out var mark)
            )
            .With(
                new PointerArea(),
                button,
                new PressScale(load),
                Kit.ClickSound(),
                new PaleWhileLocked(),
                new TabButtonShopVariant
                {
                    m_button = button,
                    m_buttonText = text,
                    m_notificationIcon = mark,
                    m_notificationText = markText,
                    m_shopItemIcon = building,
                    m_shopResourceImage = resource,
                    m_glowParticle = glow,
                }
            );
    }

    /// <summary>Does nothing: the shop calls <see cref="Initialize"/>.</summary>
    public void Init(Action<ITabButton> onButtonClicked, string screenName, string buttonText) { }

    public void Initialize(
        Action<ITabButton> onButtonClicked,
        string buildingModelKey,
        ShopItemCategory shopItemCategory
    )
    {
        (m_buildingModelKey, MyShopItemCategory, Node.Name) = (
            buildingModelKey,
            shopItemCategory,
            $"{shopItemCategory}"
        );
        m_button.Clicked += () => onButtonClicked(this);
        UpdateVisibility();
    }

    public void UpdateVisibility()
    {
        var items = m_shopItemManager.GetShopItemsByCategory(MyShopItemCategory);
        Node.SetActive(items.Count > 0);
        if (items is not [var first, ..])
            return;
        var (isEvent, name) = (
            MyShopItemCategory == ShopItemCategory.Events,
            m_i18N.Get($"shop.category.{MyShopItemCategory}")
        );
        m_glowParticle.SetActive(isEvent);
        m_buttonText.Text = isEvent
            ? m_i18N.GetOrDefault($"screen.shop.{first.EventID}.shop_category_name", name)
            : name;
        m_buttonText.TextColor = isEvent
            ? m_eventManager.GetEventCategoryTextColor(first)
            : EventData.DefaultCategoryText;

        var picture = isEvent
            ? m_eventManager.GetEventCategoryIcon(first)
            : m_assetService.GetBuildingSpriteByLevel(m_buildingModelKey, 1);
        if (picture is null)
            Log.Error($"Fail To Get Building Sprite: {m_buildingModelKey}");
        var isResource = isEvent && picture?.Name.Contains("resource", StringComparison.OrdinalIgnoreCase) == true;
        (m_shopResourceImage.Sprite, m_shopItemIcon.Sprite) = isResource ? (picture, null) : (default(Sprite), picture);
    }

    public void Show() => Node.SetActive(true);

    public void Hide() => Node.SetActive(false);

    public void SetActive() => Show();

    public void SetInactive() => Hide();

    public void SetActiveButton() => m_button.Interactable = true;

    public void SetInactiveButton() => m_button.Interactable = false;

    public void ShowNotification(string notificationText)
    {
        m_notificationText.Text = notificationText;
        m_notificationIcon.SetActive(true);
    }

    public void HideNotification() => m_notificationIcon.SetActive(false);
}
