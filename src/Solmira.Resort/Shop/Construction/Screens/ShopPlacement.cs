using Solmira.Common.Tutorial;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Editing;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.UI;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Shop.Construction.Screens;

/// <summary>Takes a building from its card to the map, and charges for it once it stands.</summary>
internal sealed class ShopPlacement
{
    private const string EVENT_DONE_BUILDING_LIMIT_FLOATING_TEXT_KEY = "floating_text.building_limit_event_is_done";

    /// <summary>Up and to the right, which keeps the price off the next copy.</summary>
    private static readonly Vector2 s_priceOffset = new(1, 1.4f);

    [Inject]
    private readonly ShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly ShopItemService m_shopItemService = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly PlotFinder m_plotFinder = null!;

    [Inject]
    private readonly IsoTilemapUtility m_tilemapUtility = null!;

    [Inject]
    private readonly PlaceTileUtility m_placeTileUtility = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject(HUDCurrency.SOFTCURRENCY_INSTANCE_ID)]
    private readonly HUDCurrency m_hudSoftCurrency = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    /// <summary>The building that a lesson asks for costs nothing.</summary>
    public bool IsTutorialBuilding(IShopItem item) =>
        m_tutorialManager.HasActiveTutorial && m_tutorialManager.CurrentTutorialBuilding == item.Key;

    /// <param name="worldPosition">Null for free land in or near the view.</param>
    public void AddNewIsoTileOnShop(IShopItem item, Vector2? worldPosition = null)
    {
        if (m_assetService.GetBuildingIsoTile(item.Key) is not { } tile)
            return;
        m_signalBus.Fire<OnBuyShopItemSignal>();
        var isStored = m_shopItemService.HasBuildingStored(item.BuildingId);
        var copy = m_worldManager.PlaceIsoTile(
            tile,
            m_shopItemManager.GenerateBuildingGuid(item),
            worldPosition ?? m_plotFinder.StartOf(tile),
            isBuying: true
        );
        if (copy is not null)
        {
            m_plotFinder.LeadTo(copy);
            copy.EnterEditMode(isBuying: true, item, null, resetHiddenBuildings: false);
            copy.SetCallbacks(placed => CompleteRequirements(item, tile, placed.Position, isStored), null);
        }
        m_screenManager.GetScreen<ShopScreen>().Hide();
    }

    private void CompleteRequirements(IShopItem item, IsoTile tile, Vector2 position, bool wasStored)
    {
        if (!wasStored && !IsTutorialBuilding(item))
            Charge(item, position);
        m_signalBus.Fire(new OnPlacedShopItemSignal(item));

        var isEventOver = m_shopItemService.IsOutOfSeason(item);
        var hasRoom = m_shopItemManager.GetBuildingQuantity(item.BuildingId) < m_shopItemManager.GetLimit(item);
        var mayFollow = m_shopItemService.HasBuildingStored(item.BuildingId) || hasRoom && !isEventOver;
        if (mayFollow && tile.ShouldPlaceNext && FindSpotBeside(tile, position) is { } spot)
        {
            AddNewIsoTileOnShop(item, spot);
            return;
        }
        if (!mayFollow && isEventOver)
            m_announcer.Refuse(EVENT_DONE_BUILDING_LIMIT_FLOATING_TEXT_KEY);
        m_screenManager.GetScreen<DragObjectScreen>().Close();
        m_worldManager.ForceExitEditMode(isCancel: false, addedToStorage: false);
    }

    private void Charge(IShopItem item, Vector2 position)
    {
        if (item.Requirements.SummedItems().Any(cost => cost.ItemId == (int)ItemID.Soft_Currency))
            m_hudSoftCurrency.CanPlaySound = false;
        if (item.Requirements.OfType<ItemRequirement>().FirstOrDefault() is { } price)
            m_floatingTexts.Create(
                new($"-{price.Quantity:N0}", position + s_priceOffset, IsWorldPosition: true)
                {
                    FontSize = 48,
                    ReplacesRepeat = true,
                    WorldLayer = SortingLayers.OVER_ALL,
                    Icon = m_assetService.GetItemSprite(m_itemManager.GetItem(price.ItemId)),
                }
            );
        m_requirementService.ConsumeCollection(
            item.Costs,
            new RequirementAnalyticsInfo(
                ActionType.ConstructionShop,
                AnalyticsOrigin.Building,
                $"Building ID: {item.BuildingId}"
            )
        );
    }

    private Vector2? FindSpotBeside(IsoTile tile, Vector2 position)
    {
        var tilemap = m_worldManager.GetTilemap(TilemapEnum.Buildings);
        var cell = tilemap.WorldToCell(position);
        var size = m_tilemapUtility.GetSize(cell, tilemap, tile);
        Int2[] steps = [new(0, size.Y), new(0, -size.Y), new(size.X, 0), new(-size.X, 0)];
        foreach (var step in steps)
            if (m_placeTileUtility.CanStartAt(tile, cell + step))
                return tilemap.CellToWorld(cell + step);
        return null;
    }
}
