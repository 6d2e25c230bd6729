using Solmira.Resort.Shop.Offers;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;

namespace Solmira.Resort.Hud.Offers;

internal sealed class HUDSpecialOffer : HUDOfferEntry
{
    private const string DEFAULT_ICON = "resort/icons/gift";

    internal required Node m_discount;
    internal required Label m_discountValueText;

    [Inject]
    private readonly SpecialOfferService m_offerService = null!;

    [Inject]
    private readonly IIAPManager m_iapManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public SpecialOffer CurrentOffer { get; private set; } = null!;
    public IAPSpecialOfferData Data { get; private set; } = null!;

    public static Node Template()
    {
        var percentage = Kit.Row(
            Kit.Text(Theme.Small, out var text),
            Kit.Verbatim(Theme.Small with { Size = 20 }, "%")
        );
        var discount = Kit.Stack(Kit.Icon("resort/hud/discount", 76), percentage.Gap(-5))
            .Pinned(Anchor.TopLeft, 14, -24);
        var entry = new HUDSpecialOffer { m_discount = discount, m_discountValueText = text };
        return entry.Build("SpecialOffer", DEFAULT_ICON, discount);
    }

    public void SetSpecialOffer(SpecialOffer offer, IAPSpecialOfferData data)
    {
        (CurrentOffer, Data) = (offer, data);
        Icon.Sprite =
            m_assetService.FindPackSprite(data.IsPopUp ? data.HUDResource : "")
            ?? m_assetService.GetSpecialOfferHudImage();
        Timer.Node.SetActive(!offer.IsEndless && data.IsPopUp);
        if (Timer.Node.IsActiveSelf)
            Timer.Run(offer.EndDate);
        m_discountValueText.Text = $"{data.Discount}";
        m_discount.SetActive(data.Discount > 0);
        Visible();
    }

    public override void OnOpenButtonClicked()
    {
        if (!Data.IsPopUp)
        {
            var store = m_screenManager.GetScreen<IAPScreen>();
            store.Show(new IAPScreenController(), store.ScrollToOffers);
        }
        else if (m_iapManager.IsInitialized && !m_screenManager.IsShown<SpecialOfferScreen>())
            m_offerService.Open(CurrentOffer, Data, "[HUDSpecialOffer][OnOpenButtonClicked]");
    }

    protected override void OnTimeUp() => Invisible();
}
