using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Driving.Monkeying;

/// <summary>
/// A player without a plan. Wild moods, in which anything may happen at any frame, take turns with keen ones, in which
/// it leans towards whatever leads on. A seed always plays the same game.
/// </summary>
internal sealed partial class Monkey(GameDriver game, int seed)
{
    private const int STEPS_KEPT = 40;
    private const double WILD_SHARE = 0.4;
    private const double RESORT_WILD_SHARE = 0.7;

    /// <summary>The share of moods in which enemies drop dead. By its own skill it would never get past a boss.</summary>
    private const double LUCKY_SHARE = 0.2;

    /// <summary>After so long without progress it neither runs away nor has luck, either of which could hide a dead end.</summary>
    private const double SECONDS_BEFORE_INSISTING = 40;

    private readonly Random m_random = new(seed);
    private readonly Watchdog m_watchdog = new(game);
    private readonly Queue<string> m_lastSteps = [];
    private int m_stepCount;
    private int m_restarts;
    private bool m_isWild;
    private bool m_isLucky;
    private double m_moodEnd;

    /// <summary>While set it is always keen, and enemies drop dead.</summary>
    public bool IsRushing { get; set; }

    /// <summary>While set it leans towards the resort, and not towards the next fight.</summary>
    public bool PrefersResort { get; init; }

    /// <inheritdoc cref="Watchdog.Now"/>
    public double Now => m_watchdog.Now;

    public string LastSteps => string.Join('\n', m_lastSteps);

    public string Report =>
        $"{m_stepCount} steps, {m_restarts} restarts, {m_watchdog.Ledger}; resort: {m_watchdog.Estate?.ToString() ?? "not seen"}\n"
        + $"reached: {string.Join(", ", m_watchdog.Reached)}";

    private bool IsInsisting => m_watchdog.SecondsWithoutProgress > SECONDS_BEFORE_INSISTING;
    private bool IsCampaignOver =>
        game.IsRunning
        && game.IsInBattleMode
        && m_watchdog.Ledger.StagesCleared == game.Resolve<StageManager>().GetStages().Count;
    private bool MayLeave => m_isWild && !IsInsisting;

    /// <exception cref="DriverException">The game logged an error, or the <see cref="Watchdog"/> found a fault.</exception>
    public void Play(double minutes)
    {
        for (var end = Now + minutes * 60; Now < end; )
            Act();
    }

    public void RushThrough(int stages)
    {
        IsRushing = true;
        while (m_watchdog.Ledger.StagesCleared < stages && !IsCampaignOver)
            Act();
        IsRushing = false;
    }

    public void Act()
    {
        m_watchdog.BeforeAct();
        if (!game.IsRunning)
            Restart();
        if (Now >= m_moodEnd)
            ChangeMood();
        if ((IsRushing || (m_isLucky && !IsInsisting)) && game.IsInBattleMode && game.Battle.RoundState is BattleState)
            FellAnEnemy();

        if (Chance(m_isWild ? (game.IsInResort ? 0.2 : 0.35) : 0.03))
            Disturb();
        else if (IsMapOpen && Chance(game.World.IsInEditMode ? 0.4 : 0.55))
            Roam();
        else if (IsPlacingByLesson && Chance(0.4))
            MoveLifted();
        else if (IsDigging && Chance(0.75))
            Dig();
        else
            UseControl();
        Pass(Chance(m_isWild ? 0.4 : 0.1) ? 0 : Between(0.05, 0.7));
    }

    public void Note(string step)
    {
        m_stepCount++;
        m_lastSteps.Enqueue($"{Now, 8:F2}  {step}");
        if (m_lastSteps.Count > STEPS_KEPT)
            m_lastSteps.Dequeue();
    }

    private void ChangeMood()
    {
        m_isWild = !IsRushing && Chance(PrefersResort ? RESORT_WILD_SHARE : WILD_SHARE);
        m_isLucky = Chance(LUCKY_SHARE);
        m_moodEnd = Now + (m_isWild ? Between(5, 60) : Between(20, 120));
        game.FramesPerSecond = OneOf([30, 30, 60, 60, 144]);
        Note($"turn {(m_isWild ? "wild" : "keen")} at {game.FramesPerSecond} frames a second");
    }

    private void FellAnEnemy()
    {
        if (Time.Scale > 0 && game.Battle.BattleTimeElapsed > 3)
            game.Units.Enemies.Find(enemy => enemy.IsAlive)?.Fell();
    }

    /// <summary>Runs at least one frame, unless the game has quit.</summary>
    private void Pass(double seconds)
    {
        var end = Now + seconds;
        while (game.IsRunning)
        {
            game.Step();
            m_watchdog.CheckFrame();
            if (Now >= end)
                return;
        }
    }

    private bool Chance(double share) => m_random.NextDouble() < share;

    private double Between(double least, double most) => least + m_random.NextDouble() * (most - least);

    private T OneOf<T>(ReadOnlySpan<T> choices) => choices[m_random.Next(choices.Length)];

    private T Weighted<T>(IEnumerable<T> choices, Func<T, double> weight) =>
        choices.MinBy(choice => -Math.Log(1 - m_random.NextDouble()) / weight(choice))!;
}
