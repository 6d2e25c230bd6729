using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving.Bots;

/// <summary>One round as it was fought.</summary>
/// <param name="Stage">The stage's key.</param>
/// <param name="Round">Counted from 1.</param>
/// <param name="IsWon">Whether the player's side won.</param>
/// <param name="Seconds">Game time from ready to the decision, with the pauses for ultimates.</param>
/// <param name="Margin">The share of its health that the winning side kept.</param>
/// <param name="Team">The player's heroes, each with its level and stars, and its share of the damage.</param>
/// <param name="Damage">What each of them dealt.</param>
/// <param name="Fallen">Which of them did not see the end.</param>
internal sealed record Fight(
    string Stage,
    int Round,
    bool IsWon,
    double Seconds,
    float Margin,
    string Team,
    Dictionary<string, float> Damage,
    HashSet<string> Fallen
)
{
    /// <summary>Whom the result's screen would show.</summary>
    public string? BestHero => Damage.Count == 0 ? null : Damage.MaxBy(hero => hero.Value).Key;

    public override string ToString() =>
        $"round {Round}: {(IsWon ? "won" : "lost")} by {Margin:P0} in {Seconds:0} s with {Team}";
}

/// <summary>Writes down every fight of a loaded game.</summary>
internal sealed class FightLog
{
    /// <summary>A fight's state lasts this much longer than the fight.</summary>
    private const double SECONDS_AFTER_DECISION = 2;

    private readonly GameDriver m_game;
    private double m_start;

    public FightLog(GameDriver game)
    {
        m_game = game;
        game.Resolve<SignalBus>().Subscribe<OnRoundStateStartedSignal>(OnRoundStateStarted);
    }

    public List<Fight> Fights { get; } = [];

    private void OnRoundStateStarted(OnRoundStateStartedSignal signal)
    {
        if (signal.CurrentState is BattleState)
            m_start = Time.Now;
        else if (signal.CurrentState is ResultState)
            Fights.Add(Describe(m_game.Battle.BattleInfo));
    }

    private Fight Describe(BattleInfo info)
    {
        var winners = info.IsPlayerWon ? info.PlayerTeam : info.EnemyTeam;
        var heroes = info.PlayerTeam.FindAll(unit => unit.BattleUnitData is PlayerBattleUnitData);
        var total = Math.Max(1, heroes.Sum(BattleUnitExtensions.DamageDealt));
        return new Fight(
            info.StageLevel,
            info.RoundSettings.RoundIndex,
            info.IsPlayerWon,
            Time.Now - m_start - SECONDS_AFTER_DECISION,
            winners.AliveUnits().Sum(unit => unit.GetCurrentStat(Stats.Health))
                / winners.Sum(unit => unit.CurrentMergeStatsData.Health),
            string.Join(' ', heroes.Select(hero => $"{Describe(hero)} {hero.DamageDealt() / total:P0}")),
            heroes.ToDictionary(hero => hero.BattleUnitData.Key, BattleUnitExtensions.DamageDealt),
            [.. heroes.Except(heroes.AliveUnits()).Select(hero => hero.BattleUnitData.Key)]
        );
    }

    private static string Describe(BattleUnit hero) =>
        $"{hero.BattleUnitData.Key}{hero.CurrentMergeStatsData.Level}{new string('*', hero.CurrentMergeStatsData.MergeLevel)}{(hero.IsAlive ? "" : "(fell)")}";
}
