using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Placing;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Editing;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.Levels;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Island.Scenery;
using Solmira.Resort.World.Layout;

namespace Solmira.Game.Tests.Resort.Shop;

public sealed class BuyingTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private bool IsPlacing => m_game.Resolve<WorldManager>().IsInEditMode;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void StreetsFollowEachOtherAndOnlyThoseThatStandAreCharged()
    {
        var (coins, streets) = (m_game.ResortCoins, Owned("street"));
        m_game.Tap("Build");
        m_game.Tap("Decorations");
        m_game.Tap(m_game.Shop.GetActiveItens().Single(card => card.ItemKey == "street").m_shopItemText.Node);
        m_game.Wait(0.6);
        m_game.SendTo(m_game.FreeLand(3, 3));
        for (var laid = 1; laid <= 3; laid++)
        {
            PutDown();
            Assert.Equal((coins - 2 * laid, streets + laid, true), (m_game.ResortCoins, Owned("street"), IsPlacing));
        }
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.False(IsPlacing);

        m_game.RestartInResort();
        Assert.Equal((coins - 6, streets + 3), (m_game.ResortCoins, Owned("street")));
    }

    [Fact]
    public void TheViewGoesAlongALongRow()
    {
        m_game.StartBuying("street");
        m_game.SendTo(m_game.FreeLand(1, 12));
        m_game.WorldCamera.Size = 3;
        for (var laid = 0; laid < 11; laid++)
            PutDown();

        var view = m_game.WorldCamera.View;
        Assert.True(Rect.Around(view.Center, view.Size * 0.7f).Contains(m_game.Lifted.Position));
    }

    [Fact]
    public void ARankThatAFlowerBedBringsWaitsWhileTheNextIsInHand()
    {
        m_game.Ranks.RestoreAppeal(60 - 2);
        var (coins, beds) = (m_game.ResortCoins, Owned("flower_bed"));
        m_game.StartBuying("flower_bed");
        m_game.SendTo(m_game.FreeLand(2, 2));
        PutDown();
        m_game.Wait(3);
        Assert.Equal((true, false), (IsPlacing, m_game.Sees("Copper II")));
        PutDown();
        Assert.Equal((coins - 40, beds + 2), (m_game.ResortCoins, Owned("flower_bed")));

        m_game.Key(Key.Escape);
        m_game.Until("Copper II", 5);
        Assert.False(IsPlacing);
    }

    [Fact]
    public void ThePriceRisesClearOfTheNewHousesName()
    {
        m_game.StartBuying("bungalow");
        PutDown();
        for (var look = 0; look < 4; look++)
        {
            m_game.Wait(0.3);
            var price = m_game.Find<FloatingText>().TextComponent;
            Assert.Equal("-100", price.Text);
            Assert.NotEmpty(m_game.Resolve<IWorldSigns>().SignsInSight);
            Assert.DoesNotContain(m_game.Resolve<IWorldSigns>().SignsInSight, price.Node.WorldRect.Overlaps);
        }
    }

    [Fact]
    public void HousesAreBuiltUpToALimitThatALevelRaises()
    {
        var coins = m_game.ResortCoins;
        m_game.FindCard("bungalow");
        var cards = m_game.Shop.GetActiveItens().ConvertAll(card => card.ItemKey);
        m_game.StartBuying("bungalow");
        m_game.Key(Key.Escape);
        for (var bought = 1; bought <= 2; bought++)
        {
            m_game.StartBuying("bungalow");
            PutDown();
            Assert.Equal((coins - 100 * bought, false), (m_game.ResortCoins, IsPlacing));
            Assert.Equal(
                bought,
                m_game.Resolve<IBuildingManager>().GetBuildings("bungalow").Count(house => house.IsUpgrading)
            );
        }
        Assert.Superset(new HashSet<string> { "3/3", "Level", "4" }, m_game.FindCard("bungalow").Texts);
        Assert.Equal(cards, m_game.Shop.GetActiveItens().Select(card => card.ItemKey));

        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(4);
        Assert.Superset(new HashSet<string> { "3/4", "100", "More" }, m_game.FindCard("bungalow").Texts);
        Assert.Contains("New", m_game.Shop.GetActiveItens().Single(card => card.ItemKey == "stilt_hut").Texts);

        // A gift may go beyond it.
        m_game.StoreBuilding("bungalow");
        m_game.StoreBuilding("bungalow");
        var texts = m_game.FindCard("bungalow").Texts;
        Assert.Equal((true, false), (texts.Contains("Place"), texts.Contains("5/4")));
    }

    [Fact]
    public void AHousesCardTellsOfItsBuildingTimeAndOfWhatItsOpeningCosts()
    {
        var house = m_game.Resolve<IShopItemManager>().GetShopItemByBuildingId(m_game.ModelOf("lighthouse_suite").Id)!;
        Assert.EndsWith(
            "Appeal: +200\nBuilding time: 1h\nTo finish it: 10 Paint, 10 Spyglasses",
            m_game.Resolve<CellSubjects>().Of(house).Description
        );
    }

    [Fact]
    public void MissingCoinsAreBoughtAndPlacingBegins()
    {
        m_game.SetAmounts(("soft_currency", 0));
        var gems = m_game.Gems;
        m_game.StartBuying("bungalow");
        Assert.False(IsPlacing);

        m_game.DoubleClick("BuyMissingItemScreen/Buy");
        m_game.Wait(0.6);
        Assert.Equal((gems - 1, 100, true), (m_game.Gems, m_game.ResortCoins, IsPlacing));
        PutDown();
        Assert.Equal((gems - 1, 0), (m_game.Gems, m_game.ResortCoins));
    }

    [Fact]
    public void WhatBelongsOnTheShoreStartsThere()
    {
        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(6);
        m_game.Give("soft_currency", 700);
        m_game.StartBuying("boat_dock");
        PutDown();
        Assert.Equal(1, Owned("boat_dock"));
    }

    [Fact]
    public void WhatOnceStoodMirroredOnTheShoreDoesNotMisleadWhatStartsThere()
    {
        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(6);
        m_game.Give("soft_currency", 700);
        foreach (var cell in m_game.Map().CellBounds.Where(cell => !m_game.Map().HasTile(cell)))
            m_game.Map().SetTransformMatrix(cell, Matrix3x2.CreateScale(-1, 1));
        m_game.StartBuying("boat_dock");
        Assert.True(m_game.Lifted.CanPlace);
    }

    [Theory]
    [InlineData("sun_lounger", 0, 0.2)]
    [InlineData("hammock_grove", 0, 0.2)]
    [InlineData("beach_cabana", 0, 0.2)]
    [InlineData("ferris_wheel", -8, 0.4)]
    public void TheViewMovesJustSoFarThatABuildingAndItsButtonsAreClearOfTheHud(string key, float start, float farthest)
    {
        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(25);
        m_game.Give("soft_currency", 30000);
        m_game.WorldCamera.Size = 7;
        m_game.LookAt(m_game.WorldCamera.View.Center + new Vector2(0, start));
        var before = m_game.WorldCamera.View;
        m_game.StartBuying(key);
        m_game.Wait(1);

        var view = m_game.WorldCamera.View;
        var picture = m_game.Lifted.BuildingView.SpriteRenderer!.Bounds;
        var toolbar = m_game.Find<EditToolbar>().Node;
        var buttons = Rect.Around(
            m_game.WorldCamera.ScreenToWorld(toolbar.CenterOnWorld()),
            toolbar.Size * Canvas.ScreenScale / m_game.WorldCamera.PixelsPerUnit
        );
        Assert.InRange(((view.Center - before.Center) / view.Size).Length(), 0, farthest);
        Assert.False(picture.Overlaps(buttons));
        var both = picture.Union(buttons);
        Assert.InRange(both.Min.Y, view.At(new Vector2(0.15f)).Y, both.Max.Y);
        Assert.InRange(both.Max.Y, both.Min.Y, view.At(new Vector2(0.89f)).Y);
    }

    [Theory]
    [InlineData(7)]
    [InlineData(3.5f)]
    public void TheButtonsLeaveTheArrowsFreeLowInTheWindow(float zoom)
    {
        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(25);
        m_game.Give("soft_currency", 30000);
        m_game.StartBuying("ferris_wheel");
        var (camera, screen) = (m_game.WorldCamera, m_game.Find<DragObjectScreen>());
        var toolbar = m_game.Find<EditToolbar>().Node;
        Node[] arrows = [screen.m_leftArrow, screen.m_rightArrow, screen.m_upArrow, screen.m_downArrow];
        camera.Size = zoom;
        foreach (var place in new Vector2[] { new(0.25f, 0.3f), new(0.5f, 0.4f), new(0.75f, 0.3f) })
        {
            camera.Node.Position += screen.m_followObject.Position - camera.View.At(place);
            m_game.Wait(1);
            var buttons = Rect.Around(toolbar.CenterOnWorld(), toolbar.Size * Canvas.ScreenScale);
            Assert.DoesNotContain(arrows, arrow => buttons.Contains(camera.WorldToScreen(arrow.Children[0].Position)));
        }
    }

    [Theory]
    [InlineData(4, 0)]
    [InlineData(-4, 0)]
    [InlineData(0, 3)]
    public void APathStartsOnTheFreeCellNearestToTheMiddleOfTheView(float x, float y)
    {
        m_game.LookAt(m_game.WorldCamera.View.Center + new Vector2(x, y));
        var (map, middle) = (m_game.Map(), m_game.WorldCamera.View.Center);
        var (tile, rules) = (m_game.TileOf("street"), m_game.Resolve<PlaceTileUtility>());
        var nearest = map.CellBounds.Where(cell => rules.CanStartAt(tile, cell)).Min(DistanceTo);
        m_game.StartBuying("street");
        Assert.InRange(DistanceTo(m_game.CellOf(m_game.Lifted)), nearest, nearest + 0.5f);

        float DistanceTo(Int2 cell) => Vector2.Distance(map.GetCellCenterWorld(cell), middle);
    }

    [Fact]
    public void WhatIsBoughtInFrontOfTreesDoesNotStartBehindThem()
    {
        var (scenery, tile) = (m_game.Resolve<IslandScenery>(), m_game.TileOf("fence"));
        var map = m_game.Map();
        var overgrown = m_game
            .Resolve<IslandMap>()
            .Bounds.Where(cell => scenery.Hides(cell))
            .First(cell => m_game.Resolve<PlaceTileUtility>().CanPlaceAtNeighborhood(map, tile, cell));
        m_game.LookAt(map.GetCellCenterWorld(overgrown));

        m_game.StartBuying("fence");

        Assert.False(scenery.Hides(m_game.CellOf(m_game.Lifted)));
    }

    [Fact]
    public void WhatIsBoughtBesideATallHouseDoesNotStartBehindIt()
    {
        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(4);
        var house = m_game.ViewOf("resort_reception").Node.Position;
        m_game.LookAt(house + new Vector2(-1, 2));

        m_game.StartBuying("sun_lounger");

        var offset = m_game.Lifted.Node.Position - house;
        Assert.False(offset.Y > 0 && Math.Abs(offset.X) < 3, $"It starts at {offset} from the house.");
    }

    // The statue costs 2,600 coins and 50 gems, and 100 missing coins cost a gem.
    [Theory]
    [InlineData(2600, 50, true)]
    [InlineData(2500, 51, true)]
    [InlineData(2500, 50, false)]
    [InlineData(2600, 49, false)]
    public void TwoPricesAreBothPaidOrNeither(int coins, int gems, bool isSold)
    {
        const string STATUE = "turtle_statue";
        m_game.Resolve<PlayerManager>().DebugPlayerLevelUp(20);
        m_game.SetAmounts(("soft_currency", coins), ("hard_currency", gems));
        m_game.StartBuying(STATUE);
        if (!IsPlacing)
            m_game.Tap("BuyMissingItemScreen/Buy");
        m_game.Wait(0.6);
        Assert.Equal(isSold, IsPlacing);
        if (isSold)
            PutDown();
        Assert.Equal(isSold ? (1, 0, 0) : (0, coins, gems), (Owned(STATUE), m_game.ResortCoins, m_game.Gems));
    }

    [Fact]
    public void TheCopyAfterTheLastStoredOneIsCharged()
    {
        m_game.StoreBuilding("fence");
        var (owned, coins) = (Owned("fence"), m_game.ResortCoins);
        m_game.StartBuying("fence");
        PutDown();
        PutDown();
        Assert.Equal((owned + 1, coins - 4), (Owned("fence"), m_game.ResortCoins));
    }

    [Theory]
    [InlineData("palm")]
    [InlineData("fence")]
    public void StoredCopiesComeBackFreeAndAsThemselvesAfterARestart(string key)
    {
        m_game.StoreBuilding(key);
        m_game.StoreBuilding(key);
        var model = m_game.ShopItem(key).BuildingId;
        var (stored, owned, coins) = (
            m_game.Resolve<StorageBuilding>().OfModel(model).ToList(),
            Owned(key),
            m_game.ResortCoins
        );
        m_game.RestartInResort();

        foreach (var _ in stored)
        {
            if (!IsPlacing)
                m_game.StartBuying(key);
            PutDown();
        }

        Assert.Equal((owned, coins), (Owned(key), m_game.ResortCoins));
        Assert.Empty(m_game.Resolve<StorageBuilding>().OfModel(model));
        Assert.All(stored, id => Assert.True(m_game.Resolve<IBuildingManager>().IsBuildingActive(id)));
    }

    [Fact]
    public void ACopyThatIsNeverPlacedLeavesOneRecordHoweverOftenItIsLifted()
    {
        for (var run = 0; run < 2; run++)
        {
            m_game.StartBuying("bungalow");
            m_game.Key(Key.Escape);
            m_game.Wait(0.7);
            Assert.Single(
                m_game.Resolve<BuildingPersistence>().Buildings,
                building => building is { ModelKey: "bungalow", View: null }
            );
            m_game.RestartInResort();
        }
    }

    private void PutDown()
    {
        if (!m_game.Lifted.CanPlace)
            m_game.SendTo(m_game.FreeLand(m_game.Lifted.IsoTile.Size.X, m_game.Lifted.IsoTile.Size.Y));
        m_game.Tap("Confirm");
        m_game.Wait(0.7);
    }

    private int Owned(string key) =>
        m_game.Resolve<IShopItemManager>().GetBuildingQuantity(m_game.ShopItem(key).BuildingId);
}
