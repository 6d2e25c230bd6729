namespace Solmira.Campaign.Battle.Units;

/// <summary>Sorts units into teams, and sees teams from a unit's side. No team stands for both.</summary>
internal static class BattleUnitExtensions
{
    private const string BOSS_KEY = "boss";

    public static bool IsBoss(this BattleUnitData unit) =>
        unit.PrefabKey.Contains(BOSS_KEY, StringComparison.OrdinalIgnoreCase);

    /// <summary>The list itself when no team is given.</summary>
    public static List<BattleUnit> ByType(this List<BattleUnit> units, BattleUnitType? team) =>
        team is null ? units : units.FindAll(unit => unit.UnitType == team);

    public static List<BattleUnit> AliveUnits(this List<BattleUnit> units) =>
        units.FindAll(static unit => unit.IsAlive);

    /// <summary>In the running or last round, before critical hits and any mitigation.</summary>
    public static float DamageDealt(this BattleUnit unit) =>
        unit.Statistics.GetStatistic(BattleUnitStatistics.Info.RawTotalDamageDealt);

    public static BattleUnitType OpponentType(this BattleUnitType team) =>
        team == BattleUnitType.Ally ? BattleUnitType.Enemy : BattleUnitType.Ally;

    public static BattleUnitType? OppositeType(this BattleUnitType? team) => team?.OpponentType();

    public static BattleUnitType? RelativeType(this BattleUnit unit, BattleUnitRelativeType relativeType) =>
        unit.UnitType.RelativeType(relativeType);

    public static BattleUnitType? RelativeType(this BattleUnitType team, BattleUnitRelativeType relativeType) =>
        relativeType switch
        {
            BattleUnitRelativeType.Partner => team,
            BattleUnitRelativeType.Opponent => team.OpponentType(),
            _ => null,
        };

    public static bool ShouldHit(this BattleUnitRelativeType relativeType, BattleUnit attacker, BattleUnit defender) =>
        relativeType switch
        {
            BattleUnitRelativeType.All => true,
            BattleUnitRelativeType.Opponent => attacker.UnitType != defender.UnitType,
            BattleUnitRelativeType.Partner => attacker.UnitType == defender.UnitType,
            _ => throw new ArgumentOutOfRangeException(nameof(relativeType)),
        };
}
