using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Driving.Bots;

namespace Solmira.Lab.Balance;

/// <summary>Fights of random teams without spells, and who won them.</summary>
internal sealed class Tournament(GameDriver game, Random random)
{
    /// <summary>How much the enemies of a round grow when they lose, and shrink when they win.</summary>
    private const float HANDICAP_STEP = 1.1f;

    /// <summary>What the heroes' skills are worth beyond their power.</summary>
    private const float HEROES_EDGE = 1.5f;

    /// <summary>Of a team that meets the campaign's rounds.</summary>
    private const int USUAL_COST = 20;

    private readonly FightLog m_log = new(game);
    private readonly Dictionary<BattleRound, float> m_handicaps = [];

    public List<(Team Team, bool HasWon)> Results { get; } = [];
    public List<Fight> Fights => m_log.Fights;

    /// <summary>Two teams of the same cost, with no hero in both.</summary>
    public void PlayDuel()
    {
        var shape = Team.Shapes[random.Next(Team.Shapes.Length)];
        Team home,
            away;
        do
        {
            var heroes = Shuffled();
            (home, away) = (new Team(heroes, shape), new Team(heroes.Reverse(), shape));
        } while (home.Cost != away.Cost);
        if (away.Keys.Any(OnlyHelpsThePlayer))
            (home, away) = (away, home);

        // A round cannot be without an enemy until it has begun.
        game.SetUpFight(new FightPlan([], [new("grunt", 7, 0)]));
        game.Units.ClearTeam(BattleUnitType.Enemy);
        away.Deploy(game, BattleUnitType.Enemy, random);
        Results.Add((away, !Play(home)));
    }

    /// <summary>A team against a round of the campaign, whose enemies are kept at the strength that wins half the time.</summary>
    public void PlayCampaignRound()
    {
        var rounds = game.Resolve<StageManager>().GetStages().Skip(1).SelectMany(stage => stage.BattleRounds).ToList();
        var round = rounds[random.Next(rounds.Count)];
        Team team;
        do team = new Team(Shuffled(), Team.Shapes[2]);
        while (team.Cost != USUAL_COST);
        var strength = m_handicaps.GetValueOrDefault(round, EvenStrength(round, team));
        game.SetUpFight(
            new FightPlan([], FightPlan.Pieces(round.BattleCellDatas, BattleNodeType.BattleEnemy))
            {
                Modifiers = FightPlan.Pieces(round.BattleCellDatas, BattleNodeType.BattleEffect),
                EnemyHealth = strength,
                EnemyAttack = strength * round.AttackScaler / round.HealthScaler,
            }
        );
        m_handicaps[round] = Play(team) ? strength * HANDICAP_STEP : strength / HANDICAP_STEP;
    }

    /// <summary>A first guess, from the power on either side.</summary>
    private float EvenStrength(BattleRound round, Team team) =>
        HEROES_EDGE
        * team.Sum(hero => game.Units.GetStatsBasedOnLevel(hero.Key, 1, hero.Value)!.PowerLevel)
        / FightPlan
            .Pieces(round.BattleCellDatas, BattleNodeType.BattleEnemy)
            .Sum(enemy => game.Units.GetEnemyUnitDataByKey(enemy.Key)!.UnitStatsList[0].PowerLevel);

    /// <summary>This area lies around the player's team whoever casts, so on the other side the hero would be crippled.</summary>
    private bool OnlyHelpsThePlayer(PlayerBattleUnitData hero) =>
        game.Resolve<BattleEffectsDataManager>()
            .GetEffects(hero.UnitStatsList[0].UltimateAttackKey)
            .Any(effect => effect.AffectAreaType == AffectAreaType.AllAlliesRadial);

    private PlayerBattleUnitData[] Shuffled() => [.. game.Units.AllyUnitDatas.OrderBy(_ => random.Next())];

    private bool Play(Team team)
    {
        team.Deploy(game, BattleUnitType.Ally, random);
        game.Resolve<SignalBus>().Fire<OnBattleReadyClickedSignal>();
        var hasWon = game.FinishRound().IsPlayerWon;
        Results.Add((team, hasWon));
        return hasWon;
    }
}
