using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>
/// Shows how a hero is bought or, once on the board, given a star, while the player may do anything else as well. It ends
/// when the hero is bought, when any hero gets a star, or when the fight begins without. Without a key it lasts until the
/// fight: it shows whoever the mana is enough for, rather to be bought than enhanced, and Ready once that is nobody.
/// </summary>
internal sealed class SuggestHeroTutorialStep(string unitKey = "") : TutorialStep
{
    /// <summary>On a card's right half: above the first card's middle, the arrow would cover the info box.</summary>
    private static readonly Vector2 s_clearOfInfoBox = new(0.3f, 0);

    [Inject]
    private readonly BattleShopCharacterHUD m_hud = null!;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    [Inject]
    private readonly BattleManaManager m_mana = null!;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly UnitSelectionManager m_selection = null!;

    [Inject]
    private readonly BattleReadyView m_readyView = null!;

    /// <summary>Where the hero would stand well. Without one, or if it is taken, that is as far ahead as there is room.</summary>
    public Int2? Cell { get; init; }

    protected override void OnStart()
    {
        if (unitKey != "")
        {
            if (FindCard(unitKey)?.BattleUnitData is not { } hero)
            {
                CompleteStep();
                return;
            }
            if (IsPlaced(hero))
                CompleteOn<OnMergeUnitSignal>(static _ => true);
            else
                CompleteOn<OnBuyUnitSignal>(signal => signal.BattleUnitData == hero);
        }

        LockManager.Unlock();
        CompleteOn<OnRoundStateStartedSignal>(static signal => signal.CurrentState is BattleState);
        Run(PointTheWay());
    }

    protected override void OnComplete() => LockManager.Lock();

    private CharacterShopItemView? FindCard(string key) => m_hud.CurrentCharacterList.GetValueOrDefault(key);

    private bool IsPlaced(PlayerBattleUnitData hero) => m_shop.FindUnit(hero) is not null;

    private PlayerBattleUnitData? FindAffordable()
    {
        var heroes = m_shop.CurrentAvailableCharacters.Values;
        return heroes.FirstOrDefault(hero => !IsPlaced(hero) && m_mana.HasEnoughtMana(m_mana.GetUnitCost(hero)))
            ?? heroes.FirstOrDefault(m_shop.CanMergeUnit);
    }

    private IEnumerator<Wait> PointTheWay()
    {
        while (true)
        {
            var next = NextClick();
            Point(next, [next.Target!]);
            yield return Wait.Until(() => NextClick().Target != next.Target);
        }
    }

    private TutorialPointer.Data NextClick()
    {
        if (FindCard(unitKey == "" ? FindAffordable()?.Key ?? "" : unitKey) is not { } card)
            return new(m_readyView.ReadyButton.Node, PointerDirection.Right);

        var isPlaced = IsPlaced(card.BattleUnitData);
        if (m_selection.CurrentSelectedUnit != card.BattleUnitData.Key)
            return new((isPlaced ? card.UpgradeButton : card.BuyButton).Node, PointerDirection.Down)
            {
                Offset = s_clearOfInfoBox,
            };
        return isPlaced
            ? new(m_hud.UnitInfoView.UpgradeUnitButton.Node, PointerDirection.Left)
            : new((GoodCell() ?? FrontCell()).Node, PointerDirection.Up);
    }

    private BattleGridNode? GoodCell() =>
        Cell is { } index && m_grid.FindNode(index) is { } cell && cell.IsAvailable() ? cell : null;

    /// <summary>The free cell nearest the enemies, and there nearest the middle.</summary>
    private BattleGridNode FrontCell() =>
        m_grid
            .AllNodes.Where(static cell => !cell.IsEnemyNode && cell.IsAvailable())
            .MaxBy(static cell => (cell.Index.X, -Math.Abs(cell.Index.Y - 2)))!;
}
