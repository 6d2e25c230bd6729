using Solmira.Driving.Stages.Pots;

namespace Solmira.Game.Tests.Driving;

public sealed class PotBenchmarkTests
{
    [Fact]
    public void PotsGrowUpInNineKindsAndAreCleared()
    {
        using var game = new GameDriver(stage: PotBenchmarkManager.Compose);
        game.Tap("+10");
        game.Tap("+1");
        game.Wait(9);

        var plants = game.Runtime.Scenes.FindAll<Skeleton>();
        Assert.Equal(Enumerable.Repeat("idle", 11), plants.Select(plant => plant.State.GetCurrent()!.Clip.Name));
        Assert.Equal(9, plants.DistinctBy(plant => plant.Rig).Count());
        Assert.True(game.Sees("11"));
        game.Tap("Clear");
        Assert.Empty(game.Runtime.Scenes.FindAll<Skeleton>());
    }
}
