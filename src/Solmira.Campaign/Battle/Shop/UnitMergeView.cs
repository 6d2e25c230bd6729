using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>Takes over a card whose hero is on the board, and shows a sign on it while a further star can be paid.</summary>
internal sealed class UnitMergeView : Component, IBeginDragHandler, IDragHandler
{
    internal required PlayerBattleUnitData m_hero;
    internal required Node m_updateSign;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    [Inject]
    private readonly UnitSelectionManager m_selectionManager = null!;

    [Inject]
    private readonly UnitStatusInfoViewManager m_infoViewManager = null!;

    public static Node Template(PlayerBattleUnitData hero, Node sign)
    {
        var view = new UnitMergeView { m_hero = hero, m_updateSign = sign };
        var panel = new Node("Upgrade").With(new PointerArea(), view).Hidden();
        sign.With(new CanvasGroup(), new HiddenWhileLocked(panel));
        return panel;
    }

    public static Node Sign() =>
        Kit.Icon("upgrade", 62)
            .Named("Upgrade sign")
            .With(new Pulse { Period = 0.9f, Swell = new Vector2(0.09f) })
            .Hidden();

    /// <summary>Such a card stays in its place: dragged, it is picked, as by a click.</summary>
    public void OnBeginDrag(PointerEvent pointer) => m_selectionManager.SelectCharacter(m_shop.FindUnit(m_hero));

    public void OnDrag(PointerEvent pointer) { }

    public void UpdateMergePanel(PlayerBattleUnitData battleUnitData)
    {
        Node.SetActive(CanShowPanel(battleUnitData));
        m_updateSign.SetActive(CanShowUpdateSignal(battleUnitData));
    }

    private bool CanShowPanel(PlayerBattleUnitData hero) => m_shop.IsPreparing && m_shop.FindUnit(hero) is not null;

    private bool CanShowUpdateSignal(PlayerBattleUnitData hero) =>
        m_shop.CanMergeUnit(hero) && m_infoViewManager.IsViewEnabled;
}
