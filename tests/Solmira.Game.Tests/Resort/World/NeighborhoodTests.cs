using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Neighborhoods.Locking;
using Solmira.Resort.World.Neighborhoods.Unlocking;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Resort.World;

public sealed class NeighborhoodTests : IDisposable
{
    private const int TERRACES = 2;
    private const int LAGOON = 3;
    private const int HILLS = 5;
    private const string WORLD_BUTTON = "UnlockNeighborhoodWorldButton";

    private readonly GameDriver m_game = GameDriver.InResort();

    private Tilemap Lands => m_game.Resolve<Tilemap>(nameof(TilemapEnum.Neighborhoods));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void LockedLandTellsWhatItLacksAndOpensForGoodOnceItIsPaid()
    {
        Assert.Equal((true, true, true), LockedLook(TERRACES));
        m_game.GiveCostsOf(TERRACES);
        m_game.Tap(m_game.LookAtLand(TERRACES));
        m_game.Until("Level");
        Assert.False(m_game.Sees("UnlockButton"));
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.False(m_game.Sees(WORLD_BUTTON));

        m_game.ReachLevelsFor(TERRACES);
        m_game.Give("soft_currency", 1);
        var (coins, xp) = (m_game.ResortCoins, m_game.Resolve<PlayerManager>().CurrentXp);
        m_game.Tap(WORLD_BUTTON);
        m_game.WorldCamera.Node.Position -= m_game.WorldCamera.View.Size * 0.45f;
        m_game.Tap("UnlockButton");
        m_game.Until(() => m_game.Land.IsUnlocked(TERRACES));
        Assert.Equal((coins - 400, xp + 40), (m_game.ResortCoins, m_game.Resolve<PlayerManager>().CurrentXp));

        m_game.Until("All yours to build on!");
        m_game.Wait(0.5);
        var (title, view) = (m_game.Find<NeighborhoodParticleHandler>().m_banner.WorldRect, m_game.WorldCamera.View);
        Assert.True(view.Contains(title.Min) && view.Contains(title.Max));
        Assert.True(view.Contains(m_game.Resolve<NeighborhoodService>().GetNeighborhoodCenter(TERRACES)));
        Assert.Equal((false, false, false), LockedLook(TERRACES));
        Assert.Equal((true, true, true), LockedLook(LAGOON));

        m_game.RestartInResort();
        Assert.True(m_game.Land.IsUnlocked(TERRACES));
        Assert.Equal((false, false, false), LockedLook(TERRACES));
    }

    [Fact]
    public void ANewRankLeadsToTheSignOfTheLandThatItAllowsAndAClickGoesThroughTheHint()
    {
        m_game.Ranks.DebugSetResortLevel(2);
        m_game.Ranks.RestoreAppeal(60 + 139);
        m_game.GiveCostsOf(LAGOON);
        m_game.LookAt(new Vector2(-30, 30));
        m_game.GainAppeal(1);
        m_game.Until("Copper III");
        m_game.Key(Key.Escape);

        m_game.Until(() => m_game.IsInConversation, 6);
        m_game.Wait(1.5);
        Assert.Equal("new_land.lagoon", m_game.Find<DialogScreen>().Controller.Key);
        m_game.Tap(WORLD_BUTTON);
        m_game.Until("UnlockButton", 2);
        m_game.Key(Key.Escape);

        // To look at what the player's own third level will bring is no news of the resort's.
        m_game.Resolve<PlayerPersistence>().UpdatePlayerLevel(2);
        m_game.OpenMilestone();
        m_game.Key(Key.Escape);
        m_game.Wait(4);
        Assert.Empty(m_game.Resolve<ScreenManager>().ScreensStack);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MissingCostsAreBoughtAndTheGiftComesEvenAfterARestart(bool restarts)
    {
        m_game.ReachLevelsFor(LAGOON);
        m_game.Give("hard_currency", 5000);
        m_game.Tap(m_game.LookAtLand(LAGOON));
        m_game.Tap("UnlockButton");
        m_game.Tap("Buy");
        m_game.Until(() => m_game.Land.IsUnlocked(LAGOON));
        Assert.Equal(0, m_game.Amount("axe"));

        if (restarts)
        {
            m_game.RestartInResort();
            Assert.NotEmpty(m_game.Resolve<LootBoxService>().LootBoxQueue);
        }
        else
            m_game.Until(() => m_game.IsGiftShown);
    }

    [Fact]
    public void TheMillCanBeMovedOnceItsLandIsOpen()
    {
        m_game.Hold(m_game.LookAtBuilding("oil_press"), 1.2);
        Assert.False(m_game.World.IsInEditMode);
        m_game.Resolve<ScreenManager>().CloseAllScreens();
        m_game.Wait(1);

        m_game.Land.Unlock(TERRACES);
        m_game.Wait(5);
        var place = m_game.FreeLand(3, 2);
        m_game.MoveBuilding(m_game.ViewOf("oil_press"), place);

        m_game.RestartInResort();
        Assert.Equal(place, m_game.CellOf(m_game.ViewOf("oil_press")));
    }

    [Fact]
    public void LandBehindLockedLandCannotBeBought()
    {
        m_game.ReachLevelsFor(HILLS);
        m_game.GiveCostsOf(HILLS);
        var sign = m_game.LookAtLand(HILLS);
        Assert.DoesNotContain(
            HILLS,
            m_game.Resolve<NeighborhoodService>().GetNextNeighborhoodsUnlock().Select(model => model.Id)
        );

        m_game.Tap(sign);

        m_game.Until("First open the Herb Terraces");
        Assert.False(m_game.Sees("UnlockButton"));
    }

    [Fact]
    public void EverySignOpensItsOwnLand()
    {
        foreach (
            var (id, _, _) in m_game.Land.Neighborhoods.Where(land => !m_game.Land.IsUnlocked(land.NeighborhoodId))
        )
        {
            m_game.Tap(m_game.LookAtLand(id) - new Int2(0, 40));
            m_game.Wait(1);
            Assert.Equal(id, m_game.Find<NeighborhoodScreen>().NeighborhoodId);
            m_game.Key(Key.Escape);
            m_game.Wait(1);
        }
    }

    [Fact]
    public void GuestsWalkOnlyOnFreeUnlockedGround()
    {
        var service = m_game.Resolve<NeighborhoodService>();
        var buildings = m_game.Resolve<Tilemap>(nameof(TilemapEnum.Buildings));
        Assert.Equal([1], VisitedLands());

        m_game.Land.Unlock(TERRACES);

        Assert.Equal([1, TERRACES], VisitedLands());
        Assert.DoesNotContain(
            buildings.CellBounds.Where(service.CanActorMoveTo),
            cell => buildings.GetTile(buildings.OriginOf(cell)) is IsoTile { IsWalkable: false }
        );

        IEnumerable<int> VisitedLands() =>
            Enumerable
                .Range(0, 200)
                .Select(_ => m_game.Land.GetNeighborhoodIdByCell(service.GetRandomAvailablePositionToActors()!.Value))
                .Distinct()
                .Order();
    }

    [Fact]
    public void ATapOnTheSeaRipplesAndADragDoesNot()
    {
        var ripples = m_game.Find<SeaPlaneClickHandler>().m_rippleParticle;
        var sea = m_game.LookAt(m_game.Resolve<TouchCamera>().m_bounds.At(new Vector2(0.9f, 0.1f)));
        m_game.Drag(sea, sea + new Int2(60, 0));
        Assert.Equal(0, ripples.ParticleCount);

        m_game.Tap(sea);

        Assert.Equal(1, ripples.ParticleCount);
    }

    private (bool HasGrey, bool HasRope, bool HasHaze) LockedLook(int id) =>
        (
            m_game
                .Resolve<Tilemap>(nameof(TilemapEnum.Buildings))
                .Node.FindAll<SpriteRenderer>()
                .Exists(picture =>
                    picture.Color == LockLook.Locked
                    && m_game.Land.GetNeighborhoodIdByWorldPosition(picture.Node.Position) == id
                ),
            m_game.Land.GetNeighborhoodById(id)!.Cells.Exists(cell => Lands.GetTileData(cell).Sprite is not null),
            Lands
                .Node.FindAll<NeighborhoodLockedMesh>()
                .Exists(mesh => mesh.m_neighborhoodLockedMeshId == id && mesh.m_meshRenderer.Enabled)
        );
}
