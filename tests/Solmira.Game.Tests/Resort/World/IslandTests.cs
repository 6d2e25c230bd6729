using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Editing;
using Solmira.Resort.Map;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Island.Ground;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.World;

public sealed class IslandTests : IDisposable
{
    private const int HARBOUR = 1;
    private const int TERRACES = 2;

    private readonly GameDriver m_game = GameDriver.InResort();

    private IslandMap Map => m_game.Resolve<IslandMap>();
    private Tilemap Buildings => m_game.Resolve<Tilemap>(nameof(TilemapEnum.Buildings));
    private List<PieceBatch> Batches => m_game.Resolve<IslandScenery>().Node.FindAll<PieceBatch>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheDesignKeepsTheMapsRules()
    {
        var design = m_game.Resolve<TilemapSceneData>().GetBuildingTilemapInfo()!.TileElements;
        var shop = m_game.Resolve<IShopItemManager>();
        HashSet<Int2> taken = [];

        Assert.Equal(HARBOUR, Map.NeighborhoodAt(new Int2(-20, 13)));
        Assert.Distinct(design.Select(element => element.Guid));
        Assert.Contains(design, element => element.TileBase is IsoTile { IsMovable: true });
        Assert.Equal(
            TileCatalogue.Tiles().Where(tile => !tile.IsMovable).Select(tile => tile.Name).Order(),
            design
                .Select(element => (IsoTile)element.TileBase)
                .Where(tile => tile is { IsBuilding: true, IsMovable: false })
                .Select(tile => tile.Name)
                .Order()
        );
        Assert.All(
            design,
            element =>
            {
                var tile = (IsoTile)element.TileBase;
                var cells = new CellBounds(element.Cell, tile.GetSize(element.IsFlipped()));
                var land = Assert.Single(cells.Select(Map.NeighborhoodAt).Distinct());
                Assert.True(cells.All(taken.Add), $"{tile.Name} at {element.Cell} overlaps another");
                Assert.True(
                    m_game.Resolve<PlaceTileUtility>().IsValidSlot(tile, element.Cell),
                    $"{tile.Name} has no ground"
                );
                Assert.NotEqual(NeighborhoodManager.NONE, land);
                if (!tile.IsBuilding)
                    return;
                var model = m_game.Resolve<IBuildingManager>().GetBuildingModel(tile.ModelKey);
                Assert.True(
                    land == HARBOUR || shop.GetShopItemByBuildingId(model.Id)!.VisibilityState == VisibilityState.NEVER
                );
                Assert.Contains(model.SharedInstanceId, new[] { Guid.Empty, element.Guid });
            }
        );
    }

    [Fact]
    public void TheHarbourHasAPlaceForTheDock()
    {
        var dock = TileCatalogue.Tiles().Single(tile => tile.HasSpecialTile);
        var rules = m_game.Resolve<PlaceTileUtility>();

        Assert.Contains(Map.Bounds, cell => rules.CanPlaceAtNeighborhood(Buildings, dock, cell, null));
    }

    [Fact]
    public void ThePaintedCoastLeavesEveryBuildingPlotDry()
    {
        var landscape = new Landscape(Map, Buildings.Grid);
        var slots = m_game.Resolve<Tilemap>(nameof(TilemapEnum.Slots));

        Assert.All(
            Map.Bounds.Where(cell => slots.GetTile(cell) is null),
            cell => Assert.InRange(landscape.ShoreDepth(Buildings.Grid.GetCellCenterWorld(cell)), -0.2f, 99)
        );
    }

    [Fact]
    public void WhatSwimsKeepsOffTheSand()
    {
        var landscape = new Landscape(Map, Buildings.Grid);
        var rounds =
            from wildlife in m_game.Resolve<IslandScenery>().Node.Parent!.FindAll<Wildlife>()
            where wildlife.SortingLayer == SortingLayers.TILEMAP_GROUND
            from swimmer in wildlife.Rovers
            from turn in Enumerable.Range(0, 16)
            let round = MathF.SinCos(turn * MathF.Tau / 16)
            let place = Buildings.Grid.CellToLocal(swimmer.Home) + new Vector2(round.Sin, round.Cos) * swimmer.Radii
            select (swimmer.Picture, swimmer.Home, Depth: landscape.ShoreDepth(place));

        Assert.NotEmpty(rounds);
        Assert.All(rounds, swimmer => Assert.True(swimmer.Depth < -1.2f, $"{swimmer}"));
    }

    [Fact]
    public void UnlockingClearsThePlotsOfTheirThicketAndLeavesTheRest()
    {
        var (thicket, rest) = Growing(TERRACES);
        Assert.True(thicket > 0 && rest > 0);
        Assert.Equal(0, Growing(HARBOUR).OnPlots);

        m_game.Land.Unlock(TERRACES);
        m_game.Wait(2);
        Assert.Equal((0, rest), Growing(TERRACES));

        m_game.RestartInResort();
        Assert.Equal((0, rest), Growing(TERRACES));
    }

    [Fact]
    public void AMeadowPlantGivesWayToABuildingAndComesBack()
    {
        var plot = Meadow().First(cell => Map.NeighborhoodAt(cell) == HARBOUR);

        m_game.PutOnMap("potted_fern", plot);
        m_game.Step();
        Assert.DoesNotContain(plot, Meadow());

        m_game.Tiles.RemoveTileAt(Buildings, plot);
        m_game.Resolve<WorldManager>().ApplyAndSortAllTilemaps();
        m_game.Step();
        Assert.Contains(plot, Meadow());

        IEnumerable<Int2> Meadow() =>
            from batch in Batches
            from piece in batch.Pieces
            where piece is { IsFlat: false, GivesWay: true }
            select piece.Cell;
    }

    [Fact]
    public void WhatGrowsBesideABuildingIsDrawnOnTheRightSideOfIt()
    {
        var sort = m_game.Resolve<BuildingsTilemapSort>();
        var plants = Batches.SelectMany(batch => batch.Pieces.Select(piece => (piece, batch.SortingOrder)));
        var pairs =
            from plant in plants
            where plant.piece is { IsFlat: false, IsLarge: false }
            from step in (Int2[])[new(1, 0), new(0, 1), new(-1, 0), new(0, -1)]
            where Buildings.GetTile(plant.piece.Cell + step) is not null
            select (
                plant.piece.Cell,
                IsInFront: step.X + step.Y > 0,
                IsOver: plant.SortingOrder > sort.GetSortValueAt(plant.piece.Cell + step)
            );

        Assert.NotEmpty(pairs);
        Assert.All(pairs, pair => Assert.Equal(pair.IsInFront, pair.IsOver));
    }

    private (int OnPlots, int Elsewhere) Growing(int land)
    {
        var shown = Batches
            .SelectMany(batch => batch.Pieces)
            .Where(piece =>
                piece is { IsFlat: false, GivesWay: false, Life: not { Strength: 0 } }
                && Map.NeighborhoodAt(piece.Cell) == land
            )
            .ToLookup(piece => Map.IsMeadow(piece.Cell));
        return (shown[true].Count(), shown[false].Count());
    }
}
