using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>A contract on the line: for some days and gems, or for one errand, which is free or costs coupons.</summary>
internal sealed class DrugDealerHireView : Component
{
    private const ItemID COUPON = ItemID.Drug_Dealer_Contract_Coupom;

    internal required Label m_timeText;
    internal required Label m_termsText;
    internal required Image m_picture;
    internal required GemPriceButton m_priceButton;
    internal required Button m_freeButton;
    internal required CouponButton m_couponButton;

    /// <summary>Holds the coupon's button, which would otherwise show itself on every card.</summary>
    internal required Node m_couponHolder;

    [Inject]
    private readonly DrugDealerService m_service = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly DealerTill m_till = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private DrugDealerHiringData m_drugDealerHiringData = new();
    private int m_hiringType = DrugDealerPersistence.SINGLE_CONTRACT;

    public bool IsSingleContract => m_hiringType == DrugDealerPersistence.SINGLE_CONTRACT;
    public Button HireButton => IsSingleContract ? m_freeButton : m_priceButton.Button;

    private int Coupons => m_storageManager.GetItemAmount((int)COUPON);
    private DrugDealerHiringScreen HiringScreen => m_screenManager.GetScreen<DrugDealerHiringScreen>();

    public static Node Template() =>
        Kit.Stack(
                Kit.Picture(WagonKit.ART + "contract"),
                Kit.Column(
                        Kit.Text(Theme.Heading with { Size = 42 }, out var time),
                        Kit.Icon(out var picture, 124),
                        Kit.Text(Theme.Note, out var terms).Wide(230)
                    )
                    .Gap(6)
                    .Anchored(Anchor.Top, 0, 76),
                Kit.Stack(
                        ResortKit.GemPrice(out var price).AtLeast(210, 104).Hidden(),
                        Kit.Button(ButtonStyle.Primary, "word.free", out var free).AtLeast(210, 104).Hidden(),
                        Kit.Stack(ResortKit.Coupon(COUPON, out var coupon).AtLeast(210, 104))
                            .Hidden()
                            .Out(out var couponHolder)
                    )
                    .Anchored(Anchor.Bottom, 0, 36)
            )
            .With(
                new DrugDealerHireView
                {
                    m_timeText = time,
                    m_termsText = terms,
                    m_picture = picture,
                    m_priceButton = price,
                    m_freeButton = free,
                    m_couponButton = coupon,
                    m_couponHolder = couponHolder,
                }
            );

    /// <param name="hiringType">The row's place in its table.</param>
    public void SetContract(DrugDealerHiringData row, int hiringType)
    {
        (m_drugDealerHiringData, m_hiringType) = (row, hiringType);
        var days = TimeSpan.FromSeconds(row.HiringTime).Days;
        var unit = m_i18N.Get($"screen.drug_dealer_contract.hire_{(days < 2 ? "day" : "days")}");
        Fill($"Contract{hiringType}", $"{days} {unit}", days < 2 ? "day" : "days", m_priceButton.Node);
        m_priceButton.Price = row.HardCurrencyCost;
    }

    public void SetSingleContract() => Fill("FreeContract", m_i18N.Get("word.single"), "single", m_freeButton.Node);

    public void ConfigureToHireByCoupon() =>
        Fill("CouponContract", m_i18N.Get("word.single"), "single", m_couponHolder);

    public void CheckCouponAvailability()
    {
        m_couponButton.CheckButtonState();
        Node.SetActive(Coupons > 0);
    }

    protected override void OnCreate()
    {
        m_priceButton.Confirmed += HireDealer;
        m_freeButton.Clicked += () => HireOnce(coupons: 0);
        m_couponButton.Button.Clicked += OnUseCouponContractButtonClicked;
    }

    private void Fill(string name, string time, string kind, Node payment)
    {
        (Node.Name, m_timeText.Text) = (name, time);
        m_termsText.Text = m_i18N.Get($"screen.drug_dealer_contract.terms_{(IsSingleContract ? "single" : "timed")}");
        m_picture.Sprite = Art.Get($"{WagonKit.ART}term-{kind}");
        payment.SetActive(true);
    }

    private void HireDealer()
    {
        var price = new ItemRequirement((int)ItemID.Hard_Currency, m_drugDealerHiringData.HardCurrencyCost);
        var seconds = m_drugDealerHiringData.HiringTime;
        m_persistence.SetHiringTimeType(m_hiringType);
        m_service.FinishHiring(m_timeManager.UtcNow.AddSeconds(seconds));
        m_till.Take(price);
        m_explosionService.DoItemSpentExplosion(price, Node, HiringScreen.OnHire);
        m_signalBus.Fire(new OnPlayerHireDrugDealerSignal($"{ItemID.Hard_Currency}", price.Quantity, 0, 0, seconds));
    }

    private void OnUseCouponContractButtonClicked()
    {
        if (m_couponButton.CouponData is not { RequiredAmount: var required } || Coupons < required)
            return;
        m_storageManager.RemoveCoupon(
            (int)COUPON,
            required,
            ActionType.DrugDealerHire,
            AnalyticsOrigin.DrugDealer,
            m_service.Building.ModelKey,
            "DrugDealerHireCoupon"
        );
        HireOnce(required);
    }

    private void HireOnce(int coupons)
    {
        m_persistence.SetHiringTimeType(m_hiringType);
        m_persistence.SetSingleContractState(true);
        HiringScreen.OnHire();
        var (currency, left) = coupons > 0 ? ($"{COUPON}", Coupons) : ("", 0);
        m_signalBus.Fire(new OnPlayerHireDrugDealerSignal(currency, coupons, left, 0, m_hiringType));
    }

    public sealed class Factory : FactoryBase
    {
        public DrugDealerHireView Create(Node parent) => Container.Instantiate<DrugDealerHireView>(Template(), parent);
    }
}
