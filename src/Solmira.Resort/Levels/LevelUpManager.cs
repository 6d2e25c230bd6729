using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Levels;

/// <summary>Holds the tables of player levels and resort levels. A level past its table uses the last row.</summary>
internal sealed partial class LevelUpManager
{
    [Inject]
    private readonly PlayerPersistence m_playerPersistence = null!;

    private readonly Dictionary<LevelType, List<Level>> m_levels = [];

    public int MaxPlayerLevel => GetMaxLevel(LevelType.PlayerLevel);

    /// <summary>The table's last for whoever has passed it, as a trade soon sets them back to it.</summary>
    public int ShownLevel(int playerLevel) => Math.Min(playerLevel, MaxPlayerLevel);

    public void LoadLevelUpData(LevelType key, IEnumerable<Level> levelUp) => m_levels[key] = [.. levelUp];

    public int GetMaxLevel(LevelType key) => m_levels[key].Count;

    public int GetLevelExperience(int level, LevelType key) => Row(level, key).Experience;

    public List<Reward> GetLevelRewards(int level, LevelType key) => Row(level, key).Rewards;

    /// <summary>All that it takes to reach a level from the first.</summary>
    public int GetPastLevelsTotalXp(int currentLevel, LevelType key) =>
        Enumerable.Range(1, Math.Max(0, currentLevel - 1)).Sum(level => GetLevelExperience(level, key));

    /// <summary>The player level that brings a feature; 0 if none does.</summary>
    public int GetLevelOfFeature(string key) =>
        m_levels[LevelType.PlayerLevel]
            .Find(row => row.Rewards.OfType<FeatureUnlockReward>().Any(unlock => unlock.FeatureKey == key))
            ?.CurrentLevel
        ?? 0;

    public int GetVisitorsByResortLevel(int level) => ((ResortLevel)Row(level, LevelType.ResortLevel)).Visitors;

    /// <summary>Also sets back a player who has passed the table's last level, and may so pass it again.</summary>
    public int GetTpBalanceByCurrentPlayerLevel()
    {
        var row = (PlayerLevel)Row(m_playerPersistence.CurrentPlayerLevel, LevelType.PlayerLevel);
        if (m_playerPersistence.CurrentPlayerLevel > MaxPlayerLevel)
            m_playerPersistence.UpdatePlayerLevel(row.CurrentLevel);
        return row.TpSofCurrency;
    }

    private Level Row(int level, LevelType key) => m_levels[key][Math.Clamp(level, 1, GetMaxLevel(key)) - 1];
}
