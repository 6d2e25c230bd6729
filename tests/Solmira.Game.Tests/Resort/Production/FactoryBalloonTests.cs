using Solmira.Resort.UI.Tooltips;

namespace Solmira.Game.Tests.Resort.Production;

public sealed class FactoryBalloonTests : IDisposable
{
    private const string GREENHOUSE = "greenhouse";

    private readonly GameDriver m_game = GameDriver.InResort();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AFactorySleepsWorksAndShowsEachKindOfProductUntilItIsCollected()
    {
        m_game.Levels.DebugPlayerLevelUp(6);
        Assert.Equal("asleep", LookOf(GREENHOUSE));

        m_game.StartJobs("mint", "mint", "lavender");
        m_game.Wait(0.1);
        Assert.Equal("working", LookOf(GREENHOUSE));
        m_game.LetWork(50);
        Assert.Equal("working mint", LookOf(GREENHOUSE));

        m_game.RestartInResort(TimeSpan.FromMinutes(5));
        m_game.Wait(1);
        Assert.Equal("mint lavender", LookOf(GREENHOUSE));
        Assert.StartsWith("4 ready at the Greenhouse", MakerOf("mint"));

        // The levels that were skipped pay their rewards now.
        while (m_game.Resolve<ScreenManager>().GetLastScreen() is { } notice)
        {
            notice.Hide();
            m_game.Wait(1);
        }
        m_game.LookAtBuilding(GREENHOUSE);
        var view = m_game.WorldCamera.View;
        m_game.Drag(m_game.BalloonOf(GREENHOUSE).m_factoryBalloonTransform, new Int2(500, 500));
        Assert.NotEqual(view, m_game.WorldCamera.View);
        Assert.Empty(m_game.OpenScreens);
        m_game.Tap(m_game.BalloonOf(GREENHOUSE).m_factoryBalloonTransform);
        m_game.Wait(1);
        m_game.CollectShelves();
        m_game.CloseFactory();
        Assert.Equal("asleep", LookOf(GREENHOUSE));
    }

    [Fact]
    public void ARuinIsStillAndARestoredMillShowsItsFinishedMachinesExceptWhileItIsMoved()
    {
        const string MILL = "oil_press";
        m_game.Levels.DebugPlayerLevelUp(8);
        Assert.Equal("", LookOf(MILL));
        m_game.BuildProducers(MILL);
        Assert.Equal("asleep", LookOf(MILL));

        m_game.StartJobs("mint_oil", "coconut_oil");
        m_game.LetWork(200);
        Assert.Equal("working mint_oil", LookOf(MILL));
        m_game.LetWork(200);
        Assert.Equal("mint_oil coconut_oil", LookOf(MILL));
        Assert.StartsWith("1 ready at the Oil Mill", MakerOf("mint_oil"));

        m_game.Lift(m_game.ViewOf(MILL));
        m_game.Wait(0.5);
        Assert.Equal("", LookOf(MILL));
        m_game.SendTo(m_game.FreeLand(5, 5));
        m_game.Tap("Confirm");
        m_game.Wait(2);
        Assert.Equal("mint_oil coconut_oil", LookOf(MILL));
    }

    private string? MakerOf(string itemKey) => m_game.Resolve<IItemMakers>().MakerOf(m_game.Item(itemKey));

    private string LookOf(string modelKey)
    {
        var balloon = m_game.BalloonOf(modelKey);
        string?[] signs =
        [
            balloon.IsSleeping ? "asleep" : null,
            m_game.ViewOf(modelKey).Picture!.IsWorking ? "working" : null,
            .. balloon.IsVisible ? balloon.Icons.Shown.Select(icon => Path.GetFileName(icon.Sprite!.Name)) : [],
        ];
        return string.Join(' ', signs.OfType<string>());
    }
}
