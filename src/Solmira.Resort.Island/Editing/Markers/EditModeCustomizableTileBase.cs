using Solmira.Resort.Buildings;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Editing.Markers;

/// <summary>One cell of the marker. The building can be grabbed by it, however thin its own picture is.</summary>
internal sealed class BuildingPlacementBaseTile : Component
{
    /// <summary>From the top of the order to just behind the lifted building.</summary>
    private const int BEHIND_BUILDING = -16400;

    public required SpriteRenderer BaseTileSprite { get; init; }

    /// <summary>The ground that the cell needs.</summary>
    public required SpriteRenderer TileDefSprite { get; init; }

    public static Node Template(Int2 cell)
    {
        var grid = new Grid();
        var tile = new BuildingPlacementBaseTile { BaseTileSprite = Topmost(), TileDefSprite = Topmost() };
        Int2[] corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        return new Node("Cell") { LocalPosition = grid.CellToLocal(cell) }
            .With(
                tile,
                tile.BaseTileSprite,
                new SortingOrderOffset(BEHIND_BUILDING),
                new PolygonCollider([.. corners.Select(grid.CellToLocal)])
            )
            .Add(new Node("Ground").With(tile.TileDefSprite));

        static SpriteRenderer Topmost() =>
            new() { SortingLayer = SortingLayers.TILEMAP_EDITOR, SortingOrder = short.MaxValue };
    }
}

/// <summary>The marker under a lifted building: each cell of its footprint is green where it may stand, or else red.</summary>
internal sealed class EditModeCustomizableTileBase : Component
{
    private static readonly Int2 s_size = new(6, 6);

    /// <summary>Row after row.</summary>
    internal required BuildingPlacementBaseTile[] m_baseTiles;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private Sprite? m_greenSprite;
    private Sprite? m_redSprite;

    public BuildingPlacementBaseTile this[Int2 offset] => m_baseTiles[offset.X + offset.Y * s_size.X];

    public static Node Template()
    {
        Node[] cells = [.. Cells.Offsets(s_size).OrderBy(cell => cell.Y).Select(BuildingPlacementBaseTile.Template)];
        return new Node("Marker")
            .With(
                new EditModeCustomizableTileBase
                {
                    m_baseTiles = [.. cells.Select(cell => cell.Get<BuildingPlacementBaseTile>())],
                }
            )
            .Add(cells);
    }

    public void ConfigBase(int x, int y)
    {
        Node.SetActive(true);
        DisableAll();
        PreserveRendererSortOrder();
        foreach (var offset in Shown(x, y))
            this[offset].Node.SetActive(true);
    }

    public void DisableAll() => Array.ForEach(m_baseTiles, static tile => tile.Node.SetActive(false));

    public void PreserveRendererSortOrder()
    {
        foreach (var tile in m_baseTiles.Where(static tile => tile.BaseTileSprite.SortingOrder == short.MaxValue))
        {
            tile.BaseTileSprite.SortingOrder += tile.Node.Get<SortingOrderOffset>().SortingOrder;
            tile.TileDefSprite.SortingOrder = tile.BaseTileSprite.SortingOrder + 1;
        }
    }

    public void GetSprites() =>
        (m_greenSprite, m_redSprite) = (
            m_assetService.GetEditModeTileSprite(true),
            m_assetService.GetEditModeTileSprite(false)
        );

    public void SwitchColor(PlacementTile[,] placementTiles)
    {
        if (m_greenSprite is null)
            GetSprites();
        foreach (var offset in Shown(placementTiles.GetLength(0), placementTiles.GetLength(1)))
        {
            var (tile, (canPlace, ground)) = (this[offset], placementTiles[offset.X, offset.Y]);
            tile.BaseTileSprite.Sprite = canPlace ? m_greenSprite : m_redSprite;
            tile.TileDefSprite.Sprite = m_assetService.GetTileDefIcon(ground);
            tile.TileDefSprite.Node.SetActive(tile.TileDefSprite.Sprite is not null);
        }
    }

    public void Hide() => Node.SetActive(false);

    protected override void OnCreate() =>
        Listen<OnBuildingFlippedSignal>(signal =>
        {
            var (x, y) = signal.IsoTile.GetSize(signal.IsFlipped);
            if (IsActiveAndEnabled)
                ConfigBase(x, y);
        });

    private static IEnumerable<Int2> Shown(int x, int y) =>
        Cells.Offsets(new Int2(Math.Min(x, s_size.X), Math.Min(y, s_size.Y)));
}
