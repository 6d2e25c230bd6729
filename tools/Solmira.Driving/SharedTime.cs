namespace Solmira.Driving;

/// <summary>One clock for a backend and several games: whichever of them plays, the time passes for all.</summary>
internal sealed class SharedTime : TimeProvider
{
    private readonly List<GameDriver> m_games = [];
    private long m_ticks = DateTime.UtcNow.Ticks;

    public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref m_ticks), TimeSpan.Zero);

    /// <summary>Do so before the game loads, which is when it asks the backend for the time.</summary>
    public void Include(GameDriver game)
    {
        m_games.Add(game);
        game.RunFrame = (runtime, seconds) =>
        {
            runtime.Step(seconds);
            var time = TimeSpan.FromSeconds(seconds);
            Interlocked.Add(ref m_ticks, time.Ticks);
            foreach (var other in m_games.Where(other => other != game && other.IsRunning))
                other.Sleep(time);
        };
    }

    /// <summary>Moves every clock on without running a frame.</summary>
    public void Sleep(TimeSpan time)
    {
        Interlocked.Add(ref m_ticks, time.Ticks);
        foreach (var game in m_games.Where(game => game.IsRunning))
            game.Sleep(time);
    }
}
