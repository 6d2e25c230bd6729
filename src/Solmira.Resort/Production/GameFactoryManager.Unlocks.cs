using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Production;

/// <summary>The unlocked jobs that a row lists under one building level.</summary>
internal readonly record struct JobGroup(int Level, List<Job> Jobs);

// Which jobs the player's levels have unlocked. An offset looks at a higher or a lower player level.
internal sealed partial class GameFactoryManager
{
    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    /// <summary>The first building in which a job of a kind can be done, at any of its levels.</summary>
    public IGameFactoryData? FindProducer(Predicate<Job> isWanted) =>
        FactoriesDatas.Find(row => row.JobsByLevels.Values.Any(jobs => jobs.Exists(isWanted)));

    public JobGroup GetJobsByLevel(List<Job> jobsData, int factoryLevel, int levelOffset) =>
        new(factoryLevel, jobsData.FindAll(job => IsUnlocked(job, levelOffset)));

    /// <summary>Of one of the player's producers. It has none until it is built.</summary>
    public List<JobGroup> GetPlayerFactoryJobsByLevel(Guid guid, int levelOffset)
    {
        var building = GetBuildingByFactoryGuid(guid);
        if (building.IsLocked)
            return [];
        var lastLevel = building.Model.FindLastUpgradeLevel();
        return Grouped(GetGameFactory(guid).Jobs.TakeWhile(level => level.Key <= lastLevel), levelOffset);
    }

    public List<JobGroup> GetPlayerFactoryJobsByLevel(IGameFactoryData data, int levelOffset) =>
        Grouped(data.JobsByLevels, levelOffset);

    /// <summary>Of every row, whether the player has the building or not.</summary>
    public List<IItem> GetUnlockedFactoryProductsWithActivatedEvent(int levelOffset) =>
        ProductsOf(FactoriesDatas.SelectMany(row => GetPlayerFactoryJobsByLevel(row, levelOffset))).FindAll(IsInSeason);

    public List<IItem> GetUnlockedFactoryProductsOfUnlockedFactoryWithoutEvent(int levelOffset) =>
        OwnProducts(levelOffset).FindAll(IsOfNoEvent);

    public List<IItem> GetUnlockedFactoryProductsOfUnlockedFactoryWithActivatedEvent() =>
        OwnProducts(0).FindAll(IsInSeason);

    public List<RewardViewData> GetJobsUnlocked(int level, bool isResortLevel) =>
        [
            .. from row in FactoriesDatas
            from job in AllOf(row.JobsByLevels)
            from requirement in job.Requirements
            where level == LevelOf(requirement, isResortLevel)
            let item = job.GetItemRewardList().Select(ItemOf).FirstOrDefault(IsOfNoEvent)
            where item is not null
            select new RewardViewData(m_assetService.GetItemSprite(item), item.Name, 0, item),
        ];

    public Job? GetTheNextLockedJob(IPlayerFactory playerFactory) =>
        GetGameFactoryByModelId(playerFactory.FactoryModelId).Factory is { } factory
            ? AllOf(factory.Jobs)
                .Where(job => job.PlayerLevel > m_playerManager.CurrentLevel)
                .MinBy(job => job.PlayerLevel)
            : null;

    public bool IsUnlocked(Job job, int levelOffset = 0)
    {
        return Asked(isResortLevel: false) <= Math.Max(1, m_playerManager.CurrentLevel + levelOffset)
            && Asked(isResortLevel: true) <= m_resortLevelManager.CurrentLevel;

        int Asked(bool isResortLevel) =>
            job.Requirements.Select(one => LevelOf(one, isResortLevel)).OfType<int>().LastOrDefault();
    }

    private static int? LevelOf(Requirement requirement, bool isResortLevel) =>
        isResortLevel ? (requirement as ResortLevelRequirement)?.Level : (requirement as PlayerLevelRequirement)?.Level;

    private List<JobGroup> Grouped(IEnumerable<KeyValuePair<int, List<Job>>> levels, int levelOffset) =>
        [.. levels.OrderBy(level => level.Key).Select(level => GetJobsByLevel(level.Value, level.Key, levelOffset))];

    private List<IItem> OwnProducts(int levelOffset) =>
        ProductsOf(GetGameFactories().SelectMany(one => GetPlayerFactoryJobsByLevel(one.BuildingId, levelOffset)));

    private List<IItem> ProductsOf(IEnumerable<JobGroup> groups) =>
        [.. groups.SelectMany(group => group.Jobs).Select(job => job.Product).OfType<ItemReward>().Select(ItemOf)];

    private IItem ItemOf(ItemReward reward) => m_itemManager.GetItem(reward.ItemId);
}
