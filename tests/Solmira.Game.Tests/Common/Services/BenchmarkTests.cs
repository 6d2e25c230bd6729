using Solmira.Common.Services.Benchmarks;

namespace Solmira.Game.Tests.Common.Services;

public sealed class BenchmarkTests
{
    [Fact]
    public void TimesAddUpUnderAKeyWhateverItsCase()
    {
        using var game = new Runtime();
        var benchmarks = new BenchmarkManager();
        benchmarks.StartNew("Loading::A");
        game.Step(8);
        foreach (
            var (key, seconds) in new[]
            {
                ("Loading::A", 0.25),
                ("LOADING::a", 0.75),
                ("Loading::B", 2),
                ("Game::A", 4),
            }
        )
        {
            benchmarks.StartNew(key);
            game.Step(seconds);
            benchmarks.Stop(key);
        }
        benchmarks.Stop("Never");

        Assert.Equal("Operation,Time in ms\nLoading::A,1000\nLoading::B,2000\nGame::A,4000\n", benchmarks.GetReport());
        Assert.Equal((750, 500), (benchmarks.ElapsedTime("Loading::A"), benchmarks.ElapsedMeanTime("Loading::A")));
        Assert.Equal(
            (2750, 1250),
            (benchmarks.ElapsedGroupTime("loading::"), benchmarks.ElapsedGroupMeanTime("loading::"))
        );
        Assert.Throws<InvalidOperationException>(() => benchmarks.ElapsedTime("Never"));
    }
}
