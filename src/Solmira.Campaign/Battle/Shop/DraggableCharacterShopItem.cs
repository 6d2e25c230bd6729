using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Dragging;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>An unseen handle over a card. Dragged, it lifts the hero out of the card; dropped on a cell, it buys.</summary>
internal sealed class DraggableCharacterShopItem : DragNDrop
{
    private const float DRAG_SCALE = 0.3f;

    internal required PlayerBattleUnitData m_hero;
    internal required Image m_characterImage;
    internal required Node m_figure;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    [Inject]
    private readonly BattleManaService m_manaService = null!;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    [Inject]
    private readonly UnitSelectionManager m_selectionManager = null!;

    [Inject]
    private readonly UnitSelectionHighlightManager m_highlightManager = null!;

    private BattleGridNode? m_currentGridNode;

    private bool CanPay => m_manaManager.HasEnoughtMana(m_manaManager.GetUnitCost(m_hero));

    public static Node Template(PlayerBattleUnitData hero, Image portrait, out AddressableSpineView spineView)
    {
        var canvas = new Canvas();
        spineView = new AddressableSpineView();
        var skeleton = new Skeleton
        {
            DefaultClip = "Idle",
            PixelsPerUnit = DRAG_SCALE,
            Unscaled = true,
        };
        return new Node("Buy")
            .Add(new Node("Figure").With(skeleton, spineView).Hidden().Out(out var figure))
            .With(
                canvas,
                new PointerArea(),
                new DraggableCharacterShopItem
                {
                    Canvas = canvas,
                    m_hero = hero,
                    m_characterImage = portrait,
                    m_figure = figure,
                }
            );
    }

    /// <summary>Puts the hero back into the card, however the drag has ended.</summary>
    public override void SetInitialPosition()
    {
        if (!m_figure.IsActiveSelf)
            return;
        base.SetInitialPosition();
        m_currentGridNode = null;
        ShowFigure(false);
        if (m_shop.IsPreparing)
            m_highlightManager.RefreshSelectedUnitHighlight();
    }

    /// <summary>A card that a lesson keeps in its place is picked, as by a click.</summary>
    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        if (!m_canDrag)
            m_selectionManager.SelectCharacter(m_hero);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetNeedToAnimateToInitialSpot(false);
        AddOnStartDragCallback(_ => OnStartDrag());
        AddOnDraggingCallback((_, hits) => Hover(hits.FindCell()));
        AddOnFinishDragCallback(_ => OnFinishDrag());
    }

    private void OnStartDrag()
    {
        ShowFigure(true);
        if (m_shop.IsPreparing && !CanPay)
            m_shop.ShowNotEnoughManaFloatText();
    }

    // All free cells glow until the hero is over one of them, and none for a hero who cannot be paid.
    private void Hover(BattleGridNode? cell)
    {
        m_currentGridNode = cell;
        if (!m_shop.IsPreparing)
            return;
        if (!CanPay)
            m_highlightManager.ClearGlowOnNodes();
        else if (cell is { IsEnemyNode: false } && cell.IsAvailable())
            m_highlightManager.SetGlowOnNode(cell);
        else
            m_highlightManager.SetGlowOnPlayerAvailableNodes();
    }

    private void OnFinishDrag()
    {
        var cell = m_currentGridNode;
        SetInitialPosition();
        if (m_shop.IsPreparing && cell is { IsEnemyNode: false } && !cell.IsAvailable())
            m_manaService.ShowRefusal("battle.shop.node_unavaliable");
        else if (cell is not null)
            m_shop.TryBuyUnit(m_hero, cell);
    }

    private void ShowFigure(bool isShown)
    {
        m_figure.SetActive(isShown);
        m_characterImage.Alpha = isShown ? 0 : 1;
        Node.LocalScale = new Vector2(isShown ? DRAG_SCALE : 1);
    }
}
