using Solmira.Resort.Buildings;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Game.Tests.Resort.Levels;

public sealed class AppealTests : IDisposable
{
    private const int TERRACES = 2;

    /// <summary>The harbour's bungalow, fountain and small decorations. Its ruins have none yet.</summary>
    private const int AT_FIRST = 52;

    private readonly GameDriver m_game = GameDriver.InResort();

    private (int Level, int Held) Appeal => (m_game.Ranks.CurrentLevel, m_game.Ranks.CurrentAppealXp);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void RuinsAndLockedLandGiveNone()
    {
        Assert.Equal((1, AT_FIRST), Appeal);
        Assert.DoesNotContain(
            m_game.Resolve<IBuildingManager>().Buildings.Values,
            building => building is { IsLocked: false, View: { } view } && m_game.Land.IsLockedLand(view.Node.Position)
        );

        m_game.RestartInResort();

        Assert.Equal((1, AT_FIRST), Appeal);
    }

    [Fact]
    public void ABuildingSiteTakesNothingFromItsFinishedTwinsWhereverItStands()
    {
        m_game.Give("soft_currency", 1000);
        m_game.BuyBuilding("flower_bed");
        var (finished, site) = (m_game.ViewOf("bungalow"), m_game.BuyBuilding("bungalow"));
        var places = (Finished: m_game.CellOf(finished), Site: m_game.CellOf(site.View!));
        var finishedId = finished.Building!.Id;
        Assert.Equal((1, AT_FIRST + 2), Appeal);

        m_game.RestartInResort();
        Assert.Equal((1, AT_FIRST + 2), Appeal);

        // The map is loaded cell by cell, so now the other one comes first.
        m_game.Tiles.RemoveTileAt(m_game.Map(), places.Finished);
        m_game.Tiles.RemoveTileAt(m_game.Map(), places.Site);
        m_game.Tiles.SetIsoTileAt(m_game.Map(), places.Finished, m_game.TileOf("bungalow"), site.Id);
        m_game.Tiles.SetIsoTileAt(m_game.Map(), places.Site, m_game.TileOf("bungalow"), finishedId);
        m_game.RestartInResort();
        Assert.Equal((1, AT_FIRST + 2), Appeal);
    }

    [Fact]
    public void NewLandIsCelebratedBeforeTheLevelsThatItBringsAndKeepsItsAppeal()
    {
        var screens = m_game.Resolve<ScreenManager>();
        m_game.ReachLevelsFor(TERRACES);
        m_game.GainXp(m_game.Levels.XpLeftToLevelUp - 1);
        m_game.GiveCostsOf(TERRACES);
        m_game.Tap(m_game.LookAtLand(TERRACES));
        m_game.Tap("UnlockButton");

        m_game.Wait(3);
        Assert.True(m_game.Sees("All yours to build on!"));
        Assert.Equal((0, (2, AT_FIRST + 20 - 60)), (screens.ScreenStackCount, Appeal));

        m_game.Until(screens.IsShown<LevelUpScreen>);
        Assert.False(screens.IsShown<ResortLevelUpScreen>());
        m_game.Tap("Ok");
        m_game.Until("Copper II");
        m_game.Tap("Ok");
        m_game.RestartInResort();
        Assert.Equal((false, (2, AT_FIRST + 20 - 60)), (m_game.Ranks.HasRewardToCollect, Appeal));
    }

    [Fact]
    public void ARankThatNewLandBringsAloneFollowsItsCelebration()
    {
        m_game.ReachLevelsFor(TERRACES);
        m_game.GiveCostsOf(TERRACES);
        m_game.Tap(m_game.LookAtLand(TERRACES));
        m_game.Tap("UnlockButton");

        m_game.Wait(3);
        Assert.False(m_game.Sees("Ok"));
        m_game.Until("Ok");
    }
}
