using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Levels.Ranks;

/// <summary>The resort's level, which grows with the appeal of its land and of what stands there.</summary>
internal sealed partial class ResortLevelManager : IResortLevelManager
{
    [Inject]
    private readonly HUDResortLevel m_hudResortLevel = null!;

    [Inject]
    private readonly ResortLevelPersistence m_persistence = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    private readonly OrderedDictionary<string, List<LevelBadge>> m_levelBadgesByRanks = [];
    private List<LevelBadge> m_levelBadgeData = [];
    private int m_resortMaxLevel;

    public int CurrentLevel => m_persistence.CurrentResortLevel;

    /// <summary>Held inside the current level. It is negative if the map has less appeal than the level once took.</summary>
    public int CurrentAppealXp { get; private set; }

    /// <summary>Levels go on past the table all the same.</summary>
    public bool IsMaxLevel => CurrentLevel >= m_resortMaxLevel;

    /// <summary>The ranks and their badges, both from the lowest level up.</summary>
    public IReadOnlyDictionary<string, List<LevelBadge>> LevelBadgesByRanks => m_levelBadgesByRanks;

    public void Init()
    {
        m_resortMaxLevel = m_levelUpManager.GetMaxLevel(LevelType.ResortLevel);
        // A model counts as locked while its first building is unfinished, whatever the others are.
        RestoreAppeal(m_shopItemManager.GetAllBuildings(includingLocked: true).Sum(AppealOnMap) + AppealOfLand());
    }

    /// <summary>Takes all the appeal that stands on the map. The level may rise by it, but never falls, and a visitor leaves it alone.</summary>
    public void RestoreAppeal(int appealOnMap)
    {
        var (stored, reached, left) = (CurrentLevel, 1, appealOnMap);
        for (; left >= TotalOf(reached); reached++)
            left -= TotalOf(reached);
        if (reached <= stored || m_friendMode.IsFriendMode)
        {
            CurrentAppealXp = appealOnMap - GetAppealUpTo(stored);
            return;
        }
        (m_persistence.CurrentResortLevel, CurrentAppealXp) = (reached, left);
        for (var level = stored + 1; level <= reached; level++)
            CheckForRewards(level, showScreen: false);
        m_signalBus.Fire(new OnResortLevelUpSignal(reached));
    }

    public void AddAppealXp(int xpToAdd)
    {
        var before = CurrentLevel;
        CurrentAppealXp += xpToAdd;
        m_hudResortLevel.UpdateText(isLevelUp: CurrentAppealXp >= TotalOf(CurrentLevel));
        while (CurrentAppealXp >= TotalOf(CurrentLevel))
        {
            CurrentAppealXp -= TotalOf(CurrentLevel);
            m_persistence.CurrentResortLevel++;
            CheckForRewards(CurrentLevel, showScreen: true);
        }
        if (CurrentLevel > before)
            m_signalBus.Fire(new OnResortLevelUpSignal(CurrentLevel));
        m_signalBus.Fire(new OnAppealXpAddedSignal(xpToAdd));
    }

    public void AddXpToLevelUp() => AddAppealXp(TotalOf(CurrentLevel) - CurrentAppealXp);

    /// <summary>Queues no rewards.</summary>
    public void DebugSetResortLevel(int level)
    {
        m_persistence.CurrentResortLevel = level;
        m_hudResortLevel.UpdateText(isLevelUp: true);
        m_signalBus.Fire(new OnResortLevelUpSignal(CurrentLevel));
    }

    public void SetLevelBadgeData(List<LevelBadge> levelBadges)
    {
        m_levelBadgeData = levelBadges;
        foreach (var rank in levelBadges.OrderBy(badge => badge.Level).GroupBy(badge => badge.BadgeType))
            m_levelBadgesByRanks[rank.Key] = [.. rank];
    }

    /// <summary>A level outside the table gets the nearest badge.</summary>
    public LevelBadge GetLevelBadgeData(int level)
    {
        if (level > m_levelBadgeData.Count)
            Log.Warning($"[ResortLevelManager] ResortLevelBadge Data not found for the level {level}");
        else if (level < 1)
            Log.Warning("[ResortLevelManager] Trying to get badge data for a level less than or equal to zero");
        return m_levelBadgeData[Math.Clamp(level, 1, m_levelBadgeData.Count) - 1];
    }

    public int GetAppealUpTo(int level) => m_levelUpManager.GetPastLevelsTotalXp(level, LevelType.ResortLevel);

    private int AppealOnMap(IShopItem item) =>
        m_buildingManager.GetUnlockedBuildingsCountOnMap(item.BuildingId)
        * Math.Max(0, item.AppealReward?.Quantity ?? 0);

    private int AppealOfLand() =>
        m_neighborhoodManager
            .GetUnlockedNeighborhoods()
            .SelectMany(land => land?.Rewards ?? [])
            .OfType<AppealReward>()
            .Sum(appeal => appeal.Quantity);

    private int TotalOf(int level) => m_levelUpManager.GetLevelExperience(level, LevelType.ResortLevel);
}
