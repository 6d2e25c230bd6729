using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.Offers;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.PiggyBank;

internal sealed record PiggyBankScreenController(PiggyBankData PiggyBankData, PiggyBankSaveInfo PiggyBankSaveInfo)
    : IScreenController;

/// <summary>The piggy bank on its cushion: what it holds, and from its first milestone on, its price.</summary>
internal sealed partial class PiggyBankScreen : OfferScreen<PiggyBankScreenController>
{
    public const string SLIM_CLIP = "piggy_slim_animation";
    public const string FAT_CLIP = "piggy_fat_animation";

    private static readonly Color s_closedColor = new(0.31f, 0.294f, 0.254f, 1);
    private static readonly Color s_openColor = new(0.039f, 0.29f, 0.352f, 1);

    internal required Button m_buyButton;
    internal required Node m_helpBox;
    internal required Label m_helpText;
    internal required Label m_description;
    internal required Label m_priceText;
    internal required Label m_openForText;
    internal required Label m_amountText;
    internal required CellList<PiggyBankMilestonePoint> m_milestones;
    internal required ProgressBar m_milestoneSlider;
    internal required Skeleton m_piggy;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly IIAPManager m_iapManager = null!;

    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    protected override DateTime? EndDate => Controller.PiggyBankSaveInfo.EndDate;

    private PiggyBankData Bank => Controller.PiggyBankData;
    private int Amount => m_persistence.PiggyBankHardCurrencyAmount;

    public void OnBuyClicked() => m_iapService.Buy(Bank);

    public void OnProductPurchaseSuccess() => Hide();

    public void OnPiggyAnimationEnd() => Hide();

    protected override void OnInit() => m_buyButton.Clicked += OnBuyClicked;

    protected override void OnBeforeShow()
    {
        var first = Bank.Milestones.FirstOrDefault();
        m_helpText.Text = m_i18N.Get("screen.piggy_bank.help", first);
        m_description.Text = m_i18N.Get($"screen.piggy_bank.{(Amount < Bank.Capacity ? "description" : "full")}");
        m_priceText.Text = Bank.IAPData is { } product ? m_iapManager.FetchPrice(product) : "-";
        m_amountText.Text = $"{Amount:N0}";
        ShowWhetherForSale(Amount >= first);
        ShowMilestones();
        ListenWhileShown<OnProductPurchaseSuccessSignal>(OnProductPurchaseSuccess);
    }

    private void ShowWhetherForSale(bool isForSale)
    {
        m_buyButton.Node.SetActive(isForSale);
        m_helpBox.SetActive(!isForSale);
        m_piggy.Play(isForSale ? FAT_CLIP : SLIM_CLIP, loop: true);
        m_openForText.TextColor = isForSale ? s_openColor : s_closedColor;
        m_priceText.Style = m_openForText.Style with { Size = m_priceText.Style.Size };
    }

    private void ShowMilestones()
    {
        m_milestoneSlider.Jump(ShareOf(Amount));
        m_milestones.Show(
            Bank.Milestones,
            (point, milestone) =>
            {
                point.Node.AnchoredPosition = new(GAUGE_WIDTH * ShareOf(milestone), 0);
                point.SetValue(Amount >= milestone, milestone);
            }
        );
    }

    private float ShareOf(int amount) => MathX.Clamp01(amount / (float)Math.Max(1, Bank.Capacity));
}
