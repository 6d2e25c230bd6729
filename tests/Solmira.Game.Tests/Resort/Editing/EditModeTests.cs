using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Editing.Markers;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.Editing;

/// <summary>Lifting, carrying, flipping, storing and placing buildings with the pointer.</summary>
public sealed class EditModeTests : IDisposable
{
    private const string HOUSE = "bungalow";
    private const string LODGE = "lantern_lodge";
    private const string TREE = "palm";

    private readonly GameDriver m_game = GameDriver.InResort();

    private bool IsEditing => m_game.World.IsInEditMode;
    private Int2 LiftedCell => m_game.CellOf(m_game.Lifted);

    /// <summary>The marker's cells, and whether each is green.</summary>
    private Dictionary<Int2, bool> Marker =>
        m_game
            .Lifted.Node.FindAll<BuildingPlacementBaseTile>()
            .ToDictionary(m_game.CellOf, cell => cell.BaseTileSprite.Sprite!.Name.EndsWith("green"));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ALongPressLiftsAHouseAndTheSameDragCarriesIt()
    {
        var house = m_game.ViewOf(HOUSE);
        var (home, id, goal) = (m_game.CellOf(house), house.Building!.Id, m_game.FreeLand(2, 2));
        m_game.Press(m_game.LookAtBuilding(house));
        m_game.Wait(0.7);
        Assert.False(IsEditing);
        Assert.InRange(house.Picture!.Look!.Tint.R, 0, 0.3);
        var arrow = m_game.Resolve<EditModeArrow.Shared>().Arrow!;
        Assert.True(arrow.Node.IsActive && arrow.m_fill.Size.Y > 0);
        m_game.Release();
        Assert.Equal((null, false), (house.Picture.Look, arrow.Node.IsActive));

        m_game.Grab(house);
        var camera = m_game.WorldCamera.Node.Position;
        m_game.MoveTo(m_game.PointAt(m_game.WorldCamera.ScreenToWorld(Pointer.Position)) + new Int2(0, 12));
        Assert.Equal(home, LiftedCell);
        m_game.CarryTo(home + new Int2(1, 0));
        Assert.Equal((home + new Int2(1, 0), camera), (LiftedCell, m_game.WorldCamera.Node.Position));

        m_game.MoveTo(new Int2((int)m_game.Runtime.ScreenSize.X - 10, 300));
        m_game.Wait(0.5);
        Assert.True(m_game.WorldCamera.Node.Position.X > camera.X + 3);
        m_game.Release();
        Assert.Throws<DriverException>(() => m_game.Tap("Battle"));

        m_game.SendTo(goal);
        m_game.Tap("Confirm");
        Assert.False(IsEditing);
        m_game.RestartInResort();
        Assert.Equal((id, null), (m_game.ViewAt(goal)?.Building?.Id, m_game.ViewAt(home)));
    }

    [Fact]
    public void AHouseThatIsLiftedAtTheEdgeOfTheWindowStaysUntilThePointerMoves()
    {
        var house = m_game.ViewOf(HOUSE);
        var home = m_game.CellOf(house);
        m_game.LookAtBuilding(house);
        var camera = m_game.WorldCamera;
        camera.Node.Position += house.Picture!.Bounds.Center - camera.View.At(new Vector2(0.5f, 0.08f));
        m_game.Wait(0.5);
        var view = camera.View;
        m_game.Press(m_game.PointAt(house.Picture.Bounds.Center));
        m_game.Wait(2);
        m_game.Release();
        m_game.Wait(1);
        Assert.Equal((true, home, view), (IsEditing, LiftedCell, camera.View));
    }

    [Fact]
    public void ExactlyTheCellsInTheWayAreRedAndEscapePutsTheHouseBack()
    {
        var house = m_game.ViewOf(HOUSE);
        var (home, land) = (m_game.CellOf(house), m_game.FreeLand(2, 2));
        m_game.PutOnMap(TREE, land + new Int2(1, 1));
        m_game.Lift(house);
        (string Name, Predicate<Int2> IsAt)[] obstacles =
        [
            ("Palm", cell => cell == land + new Int2(1, 1)),
            ("Water's Edge", cell => m_game.Map(TilemapEnum.Slots).GetTile(cell) is WaterTile),
            (
                "Edge of Your Land",
                cell => !m_game.Land.IsNeighborhoodUnlocked(cell) && !m_game.Map(TilemapEnum.Slots).HasTile(cell)
            ),
        ];
        foreach (var (name, isInTheWay) in obstacles)
        {
            var origin = m_game
                .Map()
                .CellBounds.Where(cell =>
                    Block(cell).All(one => isInTheWay(one) || IsFree(one)) && Block(cell).Count(IsFree) is > 0 and < 4
                )
                .MinBy(cell => Vector2.Distance(m_game.Map().CellToWorld(cell), house.Node.Position));
            m_game.SendTo(origin);
            Assert.Equal(Block(origin).ToDictionary(cell => cell, IsFree), Marker);
            Assert.True(m_game.Sees($"In the way: {name}"));
            m_game.Tap("Confirm");
            Assert.True(IsEditing && m_game.Sees($"No room here. In the way: {name}"));
        }

        m_game.Key(Key.Escape);
        Assert.Equal((false, home), (IsEditing, m_game.CellOf(house)));
        AssertStands(house);

        static IEnumerable<Int2> Block(Int2 origin) => Cells.Offsets(new Int2(2, 2)).Select(offset => origin + offset);
    }

    [Fact]
    public void ARefusedPlacementLeavesTheBuildingAsItWas()
    {
        var home = m_game.FreeLand(3, 2);
        m_game.PutOnMap(LODGE, home);
        var lodge = m_game.ViewOf(LODGE);
        m_game.Lift(lodge);
        m_game.Tap("Flip");
        m_game.Lifted.UpdatePosition(m_game.ViewOf("greenhouse").Node.Position);

        m_game.World.ForceExitEditMode(isCancel: false);

        Assert.Equal((home, false, false), (m_game.CellOf(lodge), lodge.IsFlipped, m_game.DragScreen.IsShown()));
        AssertStands(lodge);
    }

    [Fact]
    public void AFixedBuildingSaysOnceThatItCannotMoveAndLockedLandKeepsItsGrey()
    {
        foreach (var key in (string[])["greenhouse", "relic_storage"])
        {
            m_game.Press(m_game.LookAtBuilding(key));
            m_game.Until("This building cannot be moved", 1);
            m_game.Wait(4);
            Assert.False(IsEditing || m_game.Sees("This building cannot be moved"));
            m_game.Release();
            m_game.Wait(1);
            Assert.Empty(m_game.OpenScreens);
        }

        var ruin = m_game.ViewOf("technology_center");
        var land = m_game.Land.GetNeighborhoodIdByWorldPosition(ruin.Node.Position);
        m_game.Lift(ruin);
        Assert.Equal(0, ruin.Picture!.Color.R);
        m_game.Land.Unlock(land);
        m_game.Lift(ruin);
        Assert.Equal((Color.White, null), (ruin.Picture.Color, ruin.Picture.Look));
    }

    [Fact]
    public void AHouseThatReachesOntoLockedLandIsLiftedOnceThatIsOpen()
    {
        var land = m_game.Land;
        var border = m_game
            .Map()
            .CellBounds.First(cell =>
                m_game.Resolve<PlaceTileUtility>().CanPlaceBuildingAt(m_game.ViewOf(HOUSE).IsoTile, cell)
                && land.IsNeighborhoodUnlocked(cell)
                && land.GetNeighborhoodIdByCell(cell + new Int2(1, 1)) is not NeighborhoodManager.NONE and var id
                && !land.IsUnlocked(id)
            );
        m_game.PutOnMap(HOUSE, border);
        var house = m_game.ViewAt(border)!;
        m_game.Hold(m_game.LookAtBuilding(house), 2);
        Assert.False(IsEditing);

        foreach (var cell in Cells.Offsets(new Int2(2, 2)).Select(offset => border + offset))
            land.Unlock(land.GetNeighborhoodIdByCell(cell));
        m_game.Hold(m_game.LookAtBuilding(house), 2);
        Assert.True(IsEditing);
    }

    [Fact]
    public void AFlipIsUndoneByCancelAndKeptByConfirm()
    {
        var cell = m_game.FreeLand(3, 3);
        m_game.PutOnMap(LODGE, cell);
        m_game.Lift(m_game.ViewOf(LODGE));
        m_game.Tap("Flip");
        Assert.Equal(
            Cells.Offsets(new Int2(2, 3)).Select(offset => cell + offset).ToHashSet(),
            Marker.Keys.ToHashSet()
        );
        Assert.True(IsMirrored());
        m_game.Tap("Cancel");
        Assert.False(IsMirrored() || m_game.Map().IsFlipped(cell));

        m_game.Lift(m_game.ViewOf(LODGE));
        m_game.Tap("Flip");
        m_game.SendTo(cell += new Int2(1, 0));
        m_game.Tap("Confirm");
        Assert.True(IsMirrored());
        m_game.RestartInResort();
        Assert.True(IsMirrored());
        Assert.Equal(m_game.ViewOf(LODGE), m_game.ViewAt(cell + new Int2(1, 2)));

        bool IsMirrored() => m_game.ViewOf(LODGE).Picture!.Node.WorldScale.X < 0;
    }

    [Fact]
    public void ACopyFromTheShopDoesNotInheritTheFlipOfTheOneBefore()
    {
        var (cell, view) = (m_game.FreeLand(3, 3) + new Int2(2, 2), m_game.WorldCamera.Node.Position);
        m_game.StoreBuilding("sundial");
        m_game.LookAt(view);
        m_game.StartBuying(TREE);
        var first = LiftedCell;
        m_game.Tap("Flip");
        m_game.SendTo(cell);
        m_game.Tap("Confirm");
        m_game.LookAt(view);

        m_game.StartBuying("sundial");

        Assert.Equal((first, false), (LiftedCell, m_game.Lifted.BuildingView.IsFlipped));
        Assert.True(m_game.ViewAt(cell)!.IsFlipped);
    }

    [Fact]
    public void ACopyFromTheShopAppearsBesideTheBuildingInTheMiddle()
    {
        var house = m_game.ViewOf(HOUSE);
        m_game.LookAtBuilding(house);

        m_game.StartBuying("bungalow");

        Assert.True(m_game.Lifted.CanPlace);
        m_game.Tap("Confirm");
        Assert.Contains(m_game.Resolve<IBuildingManager>().GetBuildings("bungalow"), bought => bought.IsUpgrading);
    }

    [Theory]
    [InlineData("resort_reception")]
    [InlineData("tea_house")]
    public void ACopyFromTheShopDoesNotSeemToStandOnARoof(string middle)
    {
        var colliders = m_game.Placed.SelectMany(building => building.Node.FindAll<Collider>()).ToList();
        m_game.LookAtBuilding(middle);

        m_game.StartBuying(HOUSE);

        var (map, cell, size) = (m_game.Map(), LiftedCell, m_game.TileOf(HOUSE).Size);
        var center = m_game.Lifted.Position + m_game.Lifted.BuildingView.FootprintCenter;
        Int2[] corners = [cell, cell + new Int2(size.X, 0), cell + new Int2(0, size.Y), cell + size];
        Assert.All(
            corners.Select(corner => Vector2.Lerp(map.CellToWorld(corner), center, 0.1f)),
            spot => Assert.DoesNotContain(colliders, roof => roof.Contains(spot))
        );
    }

    [Fact]
    public void ADockStandsOnlyWithItsWaterCellsOnWater()
    {
        var (dock, rules) = (m_game.TileOf("boat_dock"), m_game.Resolve<PlaceTileUtility>());
        var shore = m_game.Map().CellBounds.First(cell => rules.CanPlaceAtNeighborhood(m_game.Map(), dock, cell));
        var meadow = m_game.FreeLand(3, 2);
        m_game.StoreBuilding("boat_dock");
        m_game.StartBuying("boat_dock");
        m_game.SendTo(meadow);
        Assert.Equal([meadow, meadow + new Int2(0, 1)], Marker.Where(cell => !cell.Value).Select(cell => cell.Key));
        Assert.True(m_game.Sees("This belongs at the water's edge"));

        m_game.SendTo(shore);
        m_game.Tap("Confirm");
        Assert.Equal("boat_dock", m_game.ViewAt(shore)?.ModelKey);
    }

    [Fact]
    public void AClickOnAnotherBuildingOrOnItsColouredCellPicksThatUp()
    {
        var (bench, house, free) = (m_game.ViewOf("bench"), m_game.ViewOf(HOUSE), m_game.FreeLand(1, 1));
        m_game.Lift(bench);
        m_game.Tap(m_game.LookAt(m_game.Map().GetCellCenterWorld(free) - new Vector2(0, 0.3f)));
        Assert.Equal(free, LiftedCell);

        var home = m_game.CellOf(house);
        m_game.Tap(m_game.LookAtBuilding(house));
        Assert.Equal((house, home, "bench"), (m_game.Lifted.BuildingView, LiftedCell, m_game.ViewAt(free)?.ModelKey));

        m_game.Tap("HideBuildings");
        var cells = m_game.Map(TilemapEnum.EditModeHiddenBuildingsTilemap);
        Assert.Equal(
            (false, DragObjectScreen.GetBuildingColor(BuildingType.Decoration)),
            (cells.HasTile(home), cells.GetColor(free))
        );
        Assert.Null(m_game.See().Examine(m_game.ViewAt(free)!.RendererParent));
        m_game.Tap(m_game.LookAt(m_game.Map().GetCellCenterWorld(free)));
        Assert.Equal((free, true, false), (LiftedCell, cells.HasTile(home), cells.HasTile(free)));

        m_game.Key(Key.Escape);
        Assert.False(cells.HasTile(home));
        Assert.NotNull(m_game.See().Examine(m_game.ViewAt(home)!.RendererParent));
    }

    [Fact]
    public void AClickOnAnArrowMovesTheHouseByOneCellAndADragCarriesIt()
    {
        m_game.Lift(m_game.ViewOf(HOUSE));
        m_game.SendTo(m_game.FreeLand(2, 2));
        var cell = LiftedCell;
        (string Arrow, Int2 Step)[] arrows =
        [
            ("Up", new(1, 0)),
            ("Left", new(0, 1)),
            ("Down", new(-1, 0)),
            ("Right", new(0, -1)),
        ];
        foreach (var (arrow, step) in arrows)
        {
            m_game.Tap($"Follow/{arrow}");
            Assert.Equal(cell += step, LiftedCell);
        }

        m_game.Press("Follow/Right");
        m_game.CarryTo(cell + new Int2(0, -3));
        m_game.Release();
        Assert.Equal(cell + new Int2(0, -3), LiftedCell);
    }

    [Fact]
    public void FencesAreLaidByClickingOnOneSpotAndJoinRoundACorner()
    {
        var (start, coins) = (m_game.FreeLand(3, 5), m_game.ResortCoins);
        m_game.StartBuying("fence");
        m_game.SendTo(start);
        m_game.Tap("Confirm");
        var spot = new Int2((int)Pointer.Position.X, (int)(m_game.Runtime.ScreenSize.Y - Pointer.Position.Y));
        for (var i = 0; i < 2; i++)
        {
            m_game.Wait(0.4);
            m_game.Tap(spot);
        }
        var corner = start + new Int2(0, 2);
        m_game.SendTo(corner + new Int2(1, 0));
        m_game.Tap("Confirm");
        m_game.Key(Key.Escape);
        m_game.Wait(0.2);

        Assert.Equal((false, coins - 4 * 4), (IsEditing, m_game.ResortCoins));
        var fence = (AdjacentIsoTile)m_game.TileOf("fence");
        Assert.Equal(fence.GetSprite(Sides.Down | Sides.Right), m_game.ViewAt(corner)!.Picture!.Sprite);
        Assert.Empty(m_game.Map(TilemapEnum.Shop).Node.Children);
    }

    [Fact]
    public void ABoughtTreeIsStoredAndComesBackFreeButAHouseIsNot()
    {
        var cell = m_game.FreeLand(1, 1);
        var (id, coins) = (m_game.BuyBuilding(TREE, cell).Id, m_game.ResortCoins);
        m_game.Lift(m_game.ViewOf(HOUSE));
        m_game.Tap("Store");
        Assert.True(IsEditing);
        m_game.Key(Key.Escape);
        Assert.False(IsEditing);

        m_game.Lift(m_game.ViewAt(cell)!);
        m_game.Tap("Store");
        m_game.RestartInResort();
        Assert.Null(m_game.ViewAt(cell));

        Assert.Equal((id, coins), (m_game.BuyBuilding(TREE, cell).Id, m_game.ResortCoins));
        Assert.Equal(0, m_game.Resolve<StorageBuilding>().GetTotalBuildingsInStorage());
    }

    [Fact]
    public void TheCopyThatFollowsTheLastStoredFenceIsANewOneAndIsPaidFor()
    {
        var (start, coins) = (m_game.FreeLand(1, 3), m_game.ResortCoins);
        m_game.StoreBuilding("fence");
        m_game.StartBuying("fence");
        m_game.SendTo(start);
        m_game.Tap("Confirm");
        Assert.Equal(coins, m_game.ResortCoins);
        m_game.Tap("Confirm");

        Assert.Equal(coins - 4, m_game.ResortCoins);
        Assert.NotEqual(m_game.ViewAt(start)!.Building, m_game.ViewAt(start + new Int2(0, 1))!.Building);
    }

    [Fact]
    public void ABoughtHouseGoesOnBeingBuiltWhereItIsMoved()
    {
        var house = m_game.BuyBuilding(HOUSE);
        Assert.True(house.IsUpgrading);
        var cell = m_game.FreeLand(2, 2);
        m_game.MoveBuilding(house.View!, cell);
        m_game.Until(() => house.IsUpgradeComplete);
        m_game.Wait(5);

        Assert.Equal(house.View, m_game.ViewAt(cell));
        Assert.NotNull(house.View!.Node.FindInChildren<BuildingScissor>());
    }

    [Fact]
    public void ABuildingHeldOverTheRibbonOfAFinishedHouseIsStillTheOneThatIsGripped()
    {
        var house = m_game.BuyBuilding(HOUSE);
        m_game.Until(() => house.IsUpgradeComplete);
        m_game.Wait(5);
        var scissors = house.View!.Node.FindInChildren<BuildingScissor>()!.m_rect;
        m_game.Lift(m_game.ViewOf("bench"));
        m_game.SendTo(m_game.Map().WorldToCell(scissors.Position));

        var cell = LiftedCell;
        m_game.Press(m_game.PointAt(scissors.Position));
        m_game.Wait(0.35);
        m_game.CarryTo(cell + new Int2(2, 0));
        Assert.Equal(("bench", cell + new Int2(2, 0)), (m_game.Lifted.BuildingView.ModelKey, LiftedCell));
    }

    [Fact]
    public void ATreeThatIsBoughtJustBeforeLeavingIsThereAfterABattleAndARestart()
    {
        var (cell, coins) = (m_game.FreeLand(1, 1), m_game.ResortCoins);
        m_game.StartBuying(TREE);
        m_game.SendTo(cell);
        m_game.Tap("Confirm");
        m_game.Key(Key.Escape);
        m_game.LeaveResort();
        m_game.EarnCoins();
        m_game.EnterResort();
        m_game.RestartInResort();

        Assert.Equal((TREE, coins - 15), (m_game.ViewAt(cell)?.ModelKey, m_game.ResortCoins));
    }

    private static void AssertStands(BuildingView view) =>
        Assert.Equal((null, SortingLayers.TILEMAP_DYNAMIC), (view.Picture!.Look, view.Picture.SortingLayer));

    private bool IsFree(Int2 cell) =>
        m_game
            .Resolve<PlaceTileUtility>()
            .CanPlaceAtNeighborhood(m_game.Map(), m_game.TileOf(TREE), cell, m_game.Lifted.Node);
}
