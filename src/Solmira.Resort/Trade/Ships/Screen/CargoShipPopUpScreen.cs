using Solmira.Common.UI.Placing;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Trade.Ships.Screen;

/// <param name="CurrentTransform">What was pressed: the pop-up points at it and belongs to it.</param>
/// <param name="ShowBottom">Whether it opens below that.</param>
/// <param name="SoftCurrency">Shown from 1 on.</param>
internal sealed record CargoShipPopUpData(
    Action? OnDealClick,
    Action? OnCoupomClick,
    Node CurrentTransform,
    ItemRequirement ItemRequirement,
    int DealXp,
    bool ShowBottom,
    bool EnableCupom,
    int CupomId,
    int SoftCurrency
)
{
    /// <summary>Whether it stands left or right of that, where it covers less.</summary>
    public bool OpensBeside { get; init; }
}

internal sealed class CargoShipPopUpController(CargoShipPopUpData data) : IScreenController
{
    public CargoShipPopUpData Data => data;

    public sealed class Factory : TavishFactory<CargoShipPopUpData, CargoShipPopUpController>;
}

/// <summary>The bubble at a box: what it asks, what it pays, and the buttons that fill it. All showers share one.</summary>
internal sealed partial class CargoShipPopUpScreen : UIScreen<CargoShipPopUpController>
{
    private const float RAISED = 0.75f;

    internal required ItemRequirementView m_view;
    internal required Label m_nameText;
    internal required CouponButton m_couponButton;
    internal required TooltipConfirmSpendHC m_confirmCoupon;
    internal required Node m_rewardsContainer;

    /// <summary>Says what the goods are paid with, where no figures are shown.</summary>
    internal required Label m_rewardText;

    /// <summary>Says where the goods that the player lacks are made.</summary>
    internal required Label m_makerText;
    internal required Label m_xpText;
    internal required Label m_softText;
    internal required Node m_softContainer;

    internal required BubblePoint m_point;
    internal required Node m_screenContainer;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IItemMakers m_itemMakers = null!;

    public required Button DealButton { get; init; }

    /// <summary>What it belongs to; null while it is hidden.</summary>
    public Node? CurrentItemTransform { get; private set; }

    /// <summary>Whether the pointer is on the bubble. Its buttons keep their presses to themselves, so it has to look.</summary>
    public bool WasClicked => Pointer.NodesAt(Pointer.Position) is [var front, ..] && front.IsWithin(Node);

    private CargoShipPopUpData Data => Controller.Data;

    public void OnDealButtonClicked() => RunAndHide(Data.OnDealClick);

    public void OnUseCoupom() =>
        m_confirmCoupon.Guard(
            needsAsking: m_requirementService.CanConsume(Data.ItemRequirement),
            () => RunAndHide(Data.OnCoupomClick)
        );

    public void DisableToolTipByHidingScreen(OnScreenAfterHideSignal args)
    {
        if (args.Screen is not (TooltipGenericScreen or CargoShipPopUpScreen or DialogScreen))
            Hide();
    }

    protected override void OnInit()
    {
        DealButton.Clicked += OnDealButtonClicked;
        m_couponButton.Button.Clicked += OnUseCoupom;
        Listen<OnScreenAfterHideSignal>(DisableToolTipByHidingScreen);
    }

    protected override void OnBeforeShow()
    {
        CurrentItemTransform = Data.CurrentTransform;
        m_view.ConstructForCargoShipPopupScreen(Data.ItemRequirement, useCheckmark: false);
        DealButton.DressForGoods([Data.ItemRequirement]);
        var item = m_itemManager.GetItem(Data.ItemRequirement.ItemId);
        m_nameText.Text = item.Name;
        WriteMaker(item);

        var paysCoins = Data.SoftCurrency >= 1;
        var showsCoins = !m_playerManager.IsXpBlock && paysCoins;
        m_rewardsContainer.SetActive(!m_playerManager.IsXpBlock);
        m_softContainer.SetActive(showsCoins);
        m_rewardText.Node.SetActive(!showsCoins);
        m_rewardText.Text = paysCoins
            ? m_i18N.Get("screen.cargoship.popup.coins", Data.SoftCurrency)
            : m_i18N.Get("screen.cargoship.popup.reward");
        (m_xpText.Text, m_softText.Text) = (
            $"+{m_eventManager.MultiplyExperience(Data.DealXp):N0}",
            $"+{Data.SoftCurrency:N0}"
        );

        m_couponButton.IsTaken = Data.EnableCupom;
        m_couponButton.CheckButtonState();

        // Out of sight until it has been laid out.
        m_screenContainer.KillTweens();
        m_screenContainer.LocalScale = Vector2.Zero;
    }

    protected override void OnAfterShow()
    {
        if (Data.OpensBeside)
            StandBesideCrate();
        else
            m_point.StandBy(Data.CurrentTransform, overlap: 0, Data.ShowBottom ? Anchor.Bottom : Anchor.Top);
        m_screenContainer.Pop(0.2f, from: 0.6f);
        m_signalBus.Fire<OnCargoShipItemClickedSignal>();
    }

    protected override void OnBeforeHide() => CurrentItemTransform = null;

    private void WriteMaker(IItem item)
    {
        var missing = Data.ItemRequirement.Quantity - m_storageManager.GetItemAmount(item.Id);
        var maker = missing > 0 ? m_itemMakers.MakerOf(item) : null;
        m_makerText.Node.SetActive(maker is not null);
        m_makerText.Text = m_i18N.Get("screen.cargoship.popup.missing", $"{missing:N0}", maker);
    }

    /// <summary>Rather raised, since the prizes lie on the table below, but not so far that it cuts the next crate's number.</summary>
    private void StandBesideCrate()
    {
        var crate = FreeSpots.OnScreen(Data.CurrentTransform);
        m_point.Stand(
            crate,
            m_point.Beside(crate, Anchor.Left, RAISED),
            m_point.Beside(crate, Anchor.Right, RAISED),
            m_point.Beside(crate, Anchor.Left),
            m_point.Beside(crate, Anchor.Right)
        );
    }

    private void RunAndHide(Action? action)
    {
        action?.Invoke();
        Hide();
    }
}
