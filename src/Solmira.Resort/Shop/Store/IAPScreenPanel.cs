using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store.Cards;

namespace Solmira.Resort.Shop.Store;

/// <summary>The cabinet of one store group. That of the gems turns golden while a first-purchase bonus is to be had.</summary>
internal sealed class IAPScreenPanel : Component
{
    private const string GROUP_TEXT = "screen.iap.group.";
    private const float SIDE_WIDTH = 190;

    private static readonly Color s_bonusTextColor = Theme.Reward.Light;
    private static readonly TextStyle s_sideText = Theme.BodyOnDark with { Size = 26 };

    internal required Node m_itemContent;
    internal required Label m_title;
    internal required Image m_background;
    internal required Node m_bonusBackground;
    internal required Node m_sideBonusPanel;
    internal required Label m_bonusDescription;
    internal Label? m_subtitle;

    private readonly List<IAPStoreProduct> m_products = [];

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private string m_groupId = "";

    /// <summary>The card that is built into a special panel.</summary>
    public IAPScreenItemBase? IAPScreenItemBase { get; private set; }

    public static Node Template()
    {
        var side = Kit.Column(
                Kit.Icon("gem", 110).Pulsing(1.06f, 0.9f),
                Kit.Verbatim(Theme.Huge, $"x{IAPService.BONUS_MULTIPLIER}").Tinted(Theme.Reward.Base),
                Kit.Text(s_sideText, out var description).Wide(SIDE_WIDTH)
            )
            .Gap(4)
            .Hidden();
        var bonus = Cabinet("cabinet-bonus").Hidden();
        var cards = Kit.Row(side).Gap(Theme.SMALL_GAP).Flex();
        return Kit.Column(
                Cabinet("cabinet").Out(out Image background),
                bonus,
                Kit.Text(Theme.Number, out var title).Tall(72).AlignedSelf(Align.Start),
                cards
            )
            .Named("Panel")
            .Gap(0)
            .Padded(new Edges(34, 12, 34, 28))
            .Stretched()
            .With(
                new IAPScreenPanel
                {
                    m_itemContent = cards,
                    m_title = title,
                    m_background = background,
                    m_bonusBackground = bonus,
                    m_sideBonusPanel = side,
                    m_bonusDescription = description,
                }
            );
    }

    /// <summary>A special panel: one card, beside a few words about it.</summary>
    public static Node Around(Node card)
    {
        var node = Template().Out(out IAPScreenPanel panel);
        panel.m_itemContent.Add(Kit.Text(s_sideText, out panel.m_subtitle).Wide(SIDE_WIDTH), card);
        panel.IAPScreenItemBase = card.Get<IAPScreenItemBase>();
        return node;
    }

    public void SetGroup(string groupId)
    {
        Node.Name = $"Panel_{m_groupId = groupId}";
        m_subtitle?.Text = m_i18N.Get($"{GROUP_TEXT}{groupId}.subtitle");
        if (IAPScreenItemBase is null && (groupId.Contains("special") || groupId.Contains("loot_box")))
            m_background.Sprite = m_assetService.GetSpecialIAPBackground();
        UpdatePanel();
    }

    public void Initialize(IAPStoreProduct product)
    {
        m_products.Add(product);
        SetGroup(product.StoreGroup);
    }

    public void UpdatePanel()
    {
        var hasBonus =
            m_groupId == IAPStoreProduct.HARD_CURRENCY_GROUP
            && m_products.Exists(product => m_iapService.HasBonusOffer(product.OfferKey));
        var bonusTexts = $"screen.iap.first_buy_bonus.{m_iapService.BonusOfferType.ToString().ToLowerInvariant()}";
        m_background.Node.SetActive(!hasBonus);
        m_bonusBackground.SetActive(hasBonus);
        m_sideBonusPanel.SetActive(hasBonus);
        m_title.Text = m_i18N.Get(hasBonus ? $"{bonusTexts}.title" : GROUP_TEXT + m_groupId);
        m_title.TextColor = hasBonus ? s_bonusTextColor : Color.White;
        if (hasBonus)
            m_bonusDescription.Text = m_i18N.Get($"{bonusTexts}.description");
    }

    protected override void OnCreate() => Listen<OnProductPurchaseSuccessSignal>(UpdatePanel);

    private static Node Cabinet(string art) => new Node("Cabinet").On(StoreAssets.ART + art).Fill();
}
