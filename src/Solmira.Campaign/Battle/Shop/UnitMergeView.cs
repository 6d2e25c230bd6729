using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>Takes over a card whose hero is on the board, and shows a sign on it while a further star can be paid.</summary>
internal sealed class UnitMergeView : Component
{
    internal required Node m_updateSign;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    [Inject]
    private readonly UnitStatusInfoViewManager m_infoViewManager = null!;

    public static Node Template(Node sign)
    {
        var panel = new Node("Upgrade").With(new PointerArea(), new UnitMergeView { m_updateSign = sign }).Hidden();
        sign.With(new CanvasGroup(), new HiddenWhileLocked(panel));
        return panel;
    }

    public static Node Sign() =>
        Kit.Icon("upgrade", 62)
            .Named("Upgrade sign")
            .With(new Pulse { Period = 0.9f, Swell = new Vector2(0.09f) })
            .Hidden();

    public void UpdateMergePanel(PlayerBattleUnitData battleUnitData)
    {
        Node.SetActive(CanShowPanel(battleUnitData));
        m_updateSign.SetActive(CanShowUpdateSignal(battleUnitData));
    }

    private bool CanShowPanel(PlayerBattleUnitData hero) => m_shop.IsPreparing && m_shop.FindUnit(hero) is not null;

    private bool CanShowUpdateSignal(PlayerBattleUnitData hero) =>
        m_shop.CanMergeUnit(hero) && m_infoViewManager.IsViewEnabled;
}
