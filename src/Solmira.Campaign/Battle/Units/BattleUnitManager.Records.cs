namespace Solmira.Campaign.Battle.Units;

// The tables of heroes and enemies, and the stats that they give at a level.
internal sealed partial class BattleUnitManager
{
    [Inject]
    private readonly BattleUnitLevel m_battleUnitLevel = null!;

    public List<PlayerBattleUnitData> AllyUnitDatas { get; private set; } = [];
    public List<EnemyBattleUnitData> EnemyUnitDatas { get; private set; } = [];

    public void SetUnitDatas(List<PlayerBattleUnitData> allyUnits, List<EnemyBattleUnitData> enemyUnits) =>
        (AllyUnitDatas, EnemyUnitDatas) = (allyUnits, enemyUnits);

    public PlayerBattleUnitData? GetPlayerUnitDataByKey(string? key) => AllyUnitDatas.Find(record => record.Key == key);

    public EnemyBattleUnitData? GetEnemyUnitDataByKey(string? key) => EnemyUnitDatas.Find(record => record.Key == key);

    public BattleUnitData? GetUnitData(string? key) =>
        GetEnemyUnitDataByKey(key) ?? (BattleUnitData?)GetPlayerUnitDataByKey(key);

    /// <summary>Without a level, at the one that the player has raised the hero to.</summary>
    public BattleUnitStatsData? GetStatsBasedOnLevel(BattleUnitData record, int? level, int mergeLevel)
    {
        var wanted = Math.Max(1, level ?? m_battleUnitLevel.GetCharacterLevel(record.Key));
        return record.UnitStatsList.Find(entry => entry.Level == wanted && entry.MergeLevel == mergeLevel);
    }

    public BattleUnitStatsData? GetNextMergeStats(BattleUnit unit) =>
        GetStatsBasedOnLevel(
            unit.BattleUnitData,
            unit.CurrentMergeStatsData.Level,
            unit.CurrentMergeStatsData.MergeLevel + 1
        );

    /// <summary>A hero's power so many levels above the present one; 0 beyond the highest.</summary>
    public int GetPower(PlayerBattleUnitData hero, int levelOffset)
    {
        var level = m_battleUnitLevel.GetCharacterLevel(hero.Key) + levelOffset;
        return (int)(GetStatsBasedOnLevel(hero, level, mergeLevel: 1)?.PowerLevel ?? 0);
    }

    private BattleUnitStatsData? GetSpawnStats(BattleUnitData record, BattleUnitType team)
    {
        var level = team == BattleUnitType.Ally ? m_battleUnitLevel.GetCharacterLevel(record.Key) : 1;
        var entry = record.UnitStatsList is [var first, ..]
            ? GetStatsBasedOnLevel(record, level, first.MergeLevel)
            : null;
        if (entry is null)
            Log.Error($"Unit {record.Key} has no stats for level {level}");
        return entry;
    }
}
