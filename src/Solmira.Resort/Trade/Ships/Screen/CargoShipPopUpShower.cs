using Solmira.Common.Tutorial;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Trade.Ships.Screen;

/// <summary>
/// Opens the pop-up at its node when that is pressed, and closes it at a press elsewhere. It needs a
/// <see cref="ClickHandler"/> on or above the node.
/// </summary>
internal sealed class CargoShipPopUpShower : Component, IPointerDownReceiver
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly CargoShipPopUpController.Factory m_tooltipDataFactory = null!;

    [Inject]
    private readonly LockManager m_lockManager = null!;

    private CargoShipPopUpData? m_data;
    private Action? m_onClickCallback;

    /// <summary>False from a press on this node until that frame's check.</summary>
    private bool m_willHidePopup;

    /// <inheritdoc cref="CargoShipPopUpData.OpensBeside"/>
    public bool OpensBeside { get; init; }

    private CargoShipPopUpScreen PopUp => field ??= m_screenManager.GetScreen<CargoShipPopUpScreen>();
    private bool OwnsPopUp => PopUp.CurrentItemTransform == Node;

    /// <param name="showBottom">Whether it opens below the node.</param>
    /// <param name="onClickCallback">Runs after every press.</param>
    public void SetInfo(
        Action? onDealClick,
        Action? onCoupomClick,
        ItemRequirement item,
        int xp,
        bool showBottom,
        bool enableCupom,
        int cupomId,
        int softCurrency = 0,
        Action? onClickCallback = null
    )
    {
        m_data = new(onDealClick, onCoupomClick, Node, item, xp, showBottom, enableCupom, cupomId, softCurrency)
        {
            OpensBeside = OpensBeside,
        };
        m_onClickCallback = onClickCallback;
    }

    public void OnPointerDown(PointerEvent eventData)
    {
        m_willHidePopup = false;
        if (!PopUp.IsShown() || (!OwnsPopUp && !m_lockManager.IsClickBlocked))
        {
            HidePopup();
            ShowPopup();
        }
        m_onClickCallback?.Invoke();
    }

    public void ShowPopup()
    {
        if (m_data is not null)
            PopUp.Show(m_tooltipDataFactory.Create(m_data));
    }

    public void HidePopup() => PopUp.Hide();

    protected override void OnUpdate()
    {
        if (!Pointer.WentDown || !OwnsPopUp)
            return;
        if (
            m_willHidePopup
            && !PopUp.WasClicked
            && !m_screenManager.IsShown<TooltipGenericScreen>()
            && !m_lockManager.IsClickBlocked
        )
            HidePopup();
        m_willHidePopup = true;
    }
}
