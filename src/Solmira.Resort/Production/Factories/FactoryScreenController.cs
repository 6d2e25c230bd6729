using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Production.Factories;

/// <summary>Names the factory on screen, and puts the screen's questions about it to the manager.</summary>
internal sealed class FactoryScreenController(
    IBuilding building,
    GameFactoryManager manager,
    PlayerManager playerManager,
    I18N i18N
) : IScreenController
{
    public IBuilding Building => building;
    public Guid FactoryId => building.Id;
    public IPlayerFactory PlayerFactory => manager.GetPlayerFactory(building.Id)!;
    public int ItemIdToBuySlot => manager.GetItemIdToBuySlot(PlayerFactory);

    /// <summary>The jobs up to and including the first that the player's level locks.</summary>
    public int JobsQuantity => field > 0 ? field : field = CountJobs();

    public GameFactory GetGameFactory() => manager.GetGameFactory(building.Id, building.Model.Id);

    public int GetFactoryLevel() => PlayerFactory.Level;

    public string GetFactoryLocalizedName() => i18N.Get($"building.factory.{building.ModelKey}.name");

    public bool IsFactoryMaxLevel() => manager.IsFactoryMaxLevel(PlayerFactory);

    public bool IsFactoryMaxSlots() => !manager.CanBuySlot(PlayerFactory);

    public int GetTotalSlots() => manager.GetTotalSlotsByFactory(PlayerFactory);

    public int GetSlotCost() => manager.GetSlotPrice(PlayerFactory, GetTotalSlots());

    public ItemRequirement GetItemRequirementSlotCost() => manager.GetItemRequirementSlotCost(PlayerFactory);

    public void IncreaseQueueSize() => manager.BuySlot(PlayerFactory);

    public int GetShelveSlotsQuantity() => manager.GetShelveSlotsQuantity(PlayerFactory);

    public IReadOnlyList<ItemReward?> GetItemsProduced() => manager.GetItemsProduced(PlayerFactory);

    /// <summary>Closes the gaps between the products first.</summary>
    public IReadOnlyList<ItemReward?> GetItemsProducedOrderBy() => manager.GetItemsProducedOrdenBy(PlayerFactory);

    public bool CanJobStart() => manager.CanJobStart(PlayerFactory);

    public void SpeedUp(JobItem jobItem) => manager.SpeedUp(PlayerFactory, jobItem);

    public Job? GetJobById(int jobId) => PlayerFactory.Jobs.FirstOrDefault(job => job.Id == jobId);

    public List<JobItem> GetActiveJobsInTheQueue() => [.. PlayerFactory.JobsInTheQueue.Where(item => item.IsActive)];

    public JobItem? GetFirstActiveJobInTheQueue() => PlayerFactory.JobsInTheQueue.FirstOrDefault(item => item.IsActive);

    /// <summary>The place of the last active job; 0 if there is none.</summary>
    public int GetLastEmptyPosInQueue() =>
        PlayerFactory.JobsInTheQueue.Index().LastOrDefault(entry => entry.Item.IsActive).Index;

    private int CountJobs()
    {
        var jobs = PlayerFactory.Jobs;
        var open = jobs.TakeWhile(job => !(job.PlayerLevel > playerManager.CurrentLevel));
        return Math.Min(open.Count() + 1, jobs.Count);
    }

    public sealed class Factory : TavishFactory<IBuilding, FactoryScreenController>
    {
        /// <summary>Opens a factory's screen, or turns the open one to it. One that the table lacks has none.</summary>
        public void Open(IBuilding building)
        {
            if (Container.Resolve<GameFactoryManager>().FetchPlayerFactory(building) is not null)
                Container.Resolve<ScreenManager>().GetScreen<FactoryScreen>().Show(Create(building));
        }
    }
}
