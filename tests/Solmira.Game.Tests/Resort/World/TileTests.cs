using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;
using Solmira.Resort.World.Tiles.Sorting;
using static Solmira.Resort.World.Tiles.IsoTile.SpecialTileDef;

namespace Solmira.Game.Tests.Resort.World;

/// <summary>The map's rules, on 6 x 6 cells of open land that replace the island.</summary>
public sealed class TileTests : IDisposable
{
    private static readonly CellBounds s_land = new(new Int2(0, 0), new Int2(6, 6));

    private readonly GameDriver m_game = GameDriver.InResort();

    public TileTests()
    {
        m_game.Resolve<TilemapSceneData>().ClearAllTilemaps();
        Map.CellBounds = s_land;
        foreach (var cell in s_land)
            m_game.Map(TilemapEnum.Neighborhoods).SetTile(cell, new NeighborhoodTile(1));
    }

    private Tilemap Map => m_game.Map();
    private PlaceTileUtility Rules => m_game.Resolve<PlaceTileUtility>();
    private string Taken => string.Join(" ", s_land.Where(Map.HasTile).Select(cell => $"{cell.X}{cell.Y}"));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AFootprintIsLaidMirroredReplacedAndRemovedWhole()
    {
        var first = Put(Block(3, 2), 0, 0);
        Assert.Equal("00 10 20 01 11 21", Taken);

        var second = Put(Block(3, 2), 2, 1, isFlipped: true);
        Assert.Equal(("21 31 22 32 23 33", true, -1), (Taken, first.IsDestroyed, second.WorldScale.X));

        // Edit mode flips the origin and leaves the links, and a neighbour lies where they would now be.
        Put(Block(1, 1), 4, 1);
        m_game.Tiles.FlipTilemap(Map, new Int2(2, 1));
        m_game.Tiles.RemoveTileAt(Map, new Int2(3, 3));
        Assert.Equal("41", Taken);
    }

    [Fact]
    public void EachCellNeedsItsGroundRoomAndUnlockedLand()
    {
        var dock = new IsoTile
        {
            Guid = "dock",
            Size = new Int2(3, 2),
            SpecialTileInfos = [Water, Hybrid, Terrain, Water, Terrain, Terrain],
        };
        var slots = m_game.Map(TilemapEnum.Slots);
        foreach (var cell in s_land.Where(cell => cell.X == 0))
            slots.SetTile(cell, new WaterTile());
        slots.SetTile(new Int2(1, 1), new WaterTile());
        Assert.Equal(
            [true, false, true, true],
            Enumerable.Range(0, 4).Select(y => Rules.CanPlaceBuildingAt(dock, new Int2(0, y)))
        );
        Assert.False(Rules.CanPlaceAtForLoading(Map, dock, new Int2(0, 2), isFlipped: true));
        slots.SetTile(new Int2(1, 2), new WaterTile());
        Assert.False(Rules.CanPlaceAtForLoading(Map, dock, new Int2(0, 2), isFlipped: true));
        slots.SetTile(new Int2(0, 3), null);
        slots.SetTile(new Int2(0, 4), null);
        Assert.True(Rules.CanPlaceAtForLoading(Map, dock, new Int2(0, 2), isFlipped: true));

        var (house, lifted) = (Block(3, 2), Put(Block(1, 2), 3, 3));
        Put(Block(1, 1), 4, 3);
        slots.SetTile(new Int2(4, 4), new SlotTile { IsValid = true });
        m_game.Map(TilemapEnum.Neighborhoods).SetTile(new Int2(5, 4), new NeighborhoodTile(2));
        var verdicts = Rules.GetPlacementTilesInfo(Map, house, new Int2(3, 3), lifted).Cast<PlacementTile>();
        Assert.Equal([true, true, false, false, true, false], verdicts.Select(verdict => verdict.CanPlaceTile));
    }

    [Fact]
    public void ATileWithoutAnObjectBlocksAndAnOrphanedLinkIsClearedAway()
    {
        var lifted = Put(Block(1, 1), 5, 5);
        m_game.Tiles.SetIsoTileAt(Map, new Int2(0, 0), new IsoTile { Guid = "rock", Size = new Int2(2, 1) }, default);
        Map.SetTile(new Int2(3, 0), new IsoLinkTile(new Int2(2, 0)));

        Assert.Equal(
            [false, false, true, true],
            Enumerable.Range(0, 4).Select(x => Rules.CanPlaceTile(Map, new Int2(x, 0), lifted))
        );
        Assert.Equal("00 10 55", Taken);
    }

    [Fact]
    public void WhatStandsFurtherFrontIsDrawnLater()
    {
        var raised = Put(Block(1, 1), 0, 0)
            .With(new SortingOrderOffset(2), new SortingLayerOverride(SortingLayers.WORLD));
        Node[] backToFront = [Put(Block(2, 2), 4, 4), Put(Block(1, 1), 4, 1), Put(Block(3, 2), 1, 2), raised];
        var sort = m_game.Resolve<BuildingsTilemapSort>();

        sort.SortAndApply();

        Assert.Equal([5, 10, 15, 22], backToFront.Select(node => node.Get<Visual>().SortingOrder));
        Assert.Equal(
            [SortingLayers.TILEMAP_DYNAMIC, SortingLayers.WORLD],
            backToFront[2..].Select(node => node.Get<Visual>().SortingLayer)
        );
        Assert.Equal([10, 15, 0], new Int2[] { new(4, 0), new(2, 0), new(-1, 0) }.Select(sort.GetSortValueAt));
    }

    [Fact]
    public void PiecesJoinTheirOwnKindAlsoWhileOneIsDragged()
    {
        var (fence, hedge) = (Joining("fence"), Joining("hedge"));
        Node[] pieces = [Put(fence, 1, 1), Put(fence, 2, 1), Put(fence, 1, 2), Put(hedge, 0, 1)];

        Assert.Equal("fence-3 fence-4 fence-8 hedge-0", ShownWithThirdAt(1, 2));
        Assert.Equal("fence-1 fence-12 fence-2 hedge-0", ShownWithThirdAt(2, 0));
        Assert.Equal("fence-1 fence-4 fence-0 hedge-0", ShownWithThirdAt(0, 1));

        string ShownWithThirdAt(int x, int y)
        {
            pieces[2].Position = Map.CellToWorld(new Int2(x, y));
            Map.Node.FindAll<AdjacentIsoTileBehaviour>().ForEach(piece => piece.OnObjectHasMoved(fence));
            m_game.Step(3);
            return string.Join(" ", pieces.Select(piece => Path.GetFileName(piece.Get<SpriteRenderer>().Sprite!.Name)));
        }
    }

    [Fact]
    public void ADesignerCapturesTheSceneAndLaysItAgain()
    {
        var design = m_game.Resolve<TilemapSceneData>();
        Put(Block(3, 2), 1, 1, isFlipped: true);
        m_game.Map(TilemapEnum.Slots).SetTile(new Int2(5, 5), new WaterTile());
        design.CalculateTileCount();
        Assert.Equal("ID: 1 :: Count: 35 \n", m_game.Log[^1].Message);

        design.GetTileInfoFromScene();
        var captured = design.GetBuildingTilemapInfo()!;
        design.GetSingleTileInfoFromScene(TilemapEnum.Buildings);
        design.ClearAllTilemaps();
        design.PopulateSceneWithTileInfo();

        Assert.Equal((new Int2(1, 1), new Int2(2, 3)), (captured.Origin, captured.Size));
        Assert.NotEqual(Assert.Single(captured.TileElements).Guid, design.GetDesignedBuildingAt(new Int2(1, 1))!.Guid);
        Assert.Equal(("11", true), (Taken, Map.IsFlipped(new Int2(1, 1))));
    }

    [Fact]
    public void TheDebugMapGivesEachFootprintAColour()
    {
        var canvas = m_game.Map(TilemapEnum.DebugTilemap);
        var debug = canvas.Node.AddComponent(
            new TilemapDebug(Map, m_game.Map(TilemapEnum.Neighborhoods), m_game.Map(TilemapEnum.Slots), new Tile(null))
        );
        Put(Block(3, 2), 0, 0);
        Put(Block(1, 1), 4, 4);

        Assert.Equal([6, 1], Painted(TilemapDebug.TilemapType.Buildings));
        Assert.Equal([36], Painted(TilemapDebug.TilemapType.Neighborhood));
        Assert.Empty(Painted(TilemapDebug.TilemapType.None));

        IEnumerable<int> Painted(TilemapDebug.TilemapType type)
        {
            debug.Fill(type);
            return s_land.Where(canvas.HasTile).CountBy(canvas.GetColor).Select(colour => colour.Value);
        }
    }

    [Fact]
    public void ADebugLabelFollowsItsTargetOnlyWhileDebuggingIsOn()
    {
        var target = Put(Block(1, 1), 4, 1);
        var label = new Node().With(new Label(), new BuildingViewGuidDebug { Target = target });
        BuildingView.IsDebugEnabled = true;
        Map.Node.Add(label);
        m_game.Wait(1);
        Assert.InRange(Vector2.Distance(label.Position, target.Position), 0, 0.01f);

        BuildingView.IsDebugEnabled = false;
        m_game.Step();
        Assert.True(label.IsDestroyed);
    }

    [Fact]
    public void AMapFileGivesCellsAndLastingIds()
    {
        const string TEXT = """
            bounds -1 5 3 2
            [Buildings] // The top row is the higher one.
            t = tree
            . = none
            |t. |
            |  t|
            tree 0 5 flipped 5e1d0000-0000-4000-8000-000000000009
            """;
        var elements = new MapFile(TEXT).ToTilemaps(_ => Block(1, 1))[0].TileElements;

        Assert.Equal(
            [(-1, 6, false), (1, 5, false), (0, 5, true)],
            elements.Select(one => (one.Cell.X, one.Cell.Y, one.IsFlipped()))
        );
        Assert.Equal(
            ["a662dd84-27d8-587d-eea4-818849c6a9e8", "5e1d0000-0000-4000-8000-000000000009"],
            new[] { elements[0], elements[2] }.Select(one => $"{one.Guid}")
        );
        Assert.StartsWith(
            "Line 5",
            Assert.Throws<FormatException>(() => new MapFile(TEXT.Replace("|t. |", "|t.|"))).Message
        );
    }

    private static IsoTile Block(int width, int height) =>
        new()
        {
            Guid = "block",
            Size = new Int2(width, height),
            Template = () => new Node().With(new SpriteRenderer()),
        };

    private static AdjacentIsoTile Joining(string key) =>
        new(AdjacentIsoTile.SpritesOf($"resort/joins/{key}"))
        {
            Guid = key,
            ModelKey = key,
            Template = () => new Node(key).With(new SpriteRenderer(), new AdjacentIsoTileBehaviour()),
        };

    private Node Put(IsoTile tile, int x, int y, bool isFlipped = false)
    {
        m_game.Tiles.SetIsoTileAt(Map, new Int2(x, y), tile, Guid.NewGuid(), isFlipped: isFlipped);
        return Map.GetInstantiatedObject(new Int2(x, y))!.Get<TileInjector>().Instance!;
    }
}
