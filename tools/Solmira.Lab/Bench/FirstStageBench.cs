using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Lab.Bench;

/// <summary>A new player's first stage, lesson and all, in a window.</summary>
internal static class FirstStageBench
{
    // Long steps show all that short ones would, in a fraction of the time.
    private const double FRAMES_PER_SECOND = 15;

    public static IEnumerable<Figure> Run(LaunchOptions player)
    {
        using var window = BenchCommand.OpenWindow();
        using var game = new GameDriver(player) { IsNewPlayer = true, FramesPerSecond = FRAMES_PER_SECOND };
        _ = new FrameMeter(game, window);
        game.Load();

        var meter = new FrameMeter(game, window);
        var key = game.Resolve<StageManager>().GetStages()[0].StageData.Key;
        game.FollowLessons(until: () => game.Resolve<StagePersistence>().IsStageCleared(key));
        game.Wait(3);
        yield return new("longest_frame_ms", meter.Frames.Longest);

        yield return new("peak_mb", BenchCommand.PeakMegabytes()) { AtMost = 450 };
    }
}
