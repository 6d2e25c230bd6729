using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.SpeedUps;

namespace Solmira.Game.Tests.Resort.Economy;

public sealed class SpeedUpTests
{
    [Fact]
    public void ThePriceFollowsTheLineBetweenThePointsAndIsNeverNegative()
    {
        using var game = GameDriver.InResort();
        (int, int)[] usual = [(3600, 20), (60, 1)];
        ((int Seconds, int Cost)[] Points, int Seconds, int Price)[] cases =
        [
            (usual, 0, 0),
            (usual, 30, 1),
            (usual, 1830, 10),
            (usual, 2000, 11),
            (usual, 7200, 20),
            ([(600, 5)], 1, 5),
            ([(600, 1), (660, 100)], 10, 0),
            ([(60, 3), (60, 9), (120, 12)], 30, 3),
        ];

        Assert.All(
            cases,
            row =>
            {
                var points = Array.ConvertAll(
                    row.Points,
                    at => new SpeedUp { Duration = new(seconds: at.Seconds), Cost = at.Cost }
                );
                Assert.Equal(
                    row.Price,
                    game.Resolve<ISpeedUpManager>().Cost(new Duration(seconds: row.Seconds), points)
                );
            }
        );
    }

    [Fact]
    public void ItIsFreeUpToASetLevelAndWhileALessonSaysSo()
    {
        using var game = new GameDriver();
        game.Server.Options.RemoteSettings["max_level_to_free_speed_up"] = "1";
        game.Load();
        game.EnterResort();
        var prices = game.Resolve<ISpeedUpManager>();
        Assert.Equal("Free", Price());

        game.Resolve<PlayerPersistence>().UpdatePlayerLevel(2);
        Assert.Equal("1", Price());
        prices.SetSpeedUpFree();
        Assert.Equal("Free", Price());
        prices.ResetSpeedUpCostAsDefault();
        Assert.Equal("1", Price());

        string Price() => prices.GetDisplayableCost(prices.Cost(SpeedUpType.BUILDING, new Duration(seconds: 60)));
    }
}
