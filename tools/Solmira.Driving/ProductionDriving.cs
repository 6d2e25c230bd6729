using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;

namespace Solmira.Driving;

/// <summary>Sets up producers and their jobs without their screens. Products are named by their item keys.</summary>
internal static class ProductionDriving
{
    extension(GameDriver game)
    {
        public GameFactoryManager Production => game.Resolve<GameFactoryManager>();

        public IPlayerFactory ProducerOf(string modelKey) =>
            game.Production.GetPlayerFactory(game.ViewOf(modelKey).Building!.Id)
            ?? throw new DriverException($"\"{modelKey}\" makes nothing.");

        /// <summary>The one that makes a product.</summary>
        public IPlayerFactory MakerOf(string product) =>
            game.ProducerOf(game.Production.GetFactoryKeyByItem(game.Item(product).Id));

        public Job JobOf(string product) =>
            game.Production.GetJobByProductId(game.MakerOf(product), game.Item(product).Id)
            ?? throw new DriverException($"\"{product}\" is not on offer.");

        /// <summary>Opens their land and restores them, or puts them on free land; free and at once.</summary>
        public void BuildProducers(params string[] modelKeys)
        {
            foreach (var key in modelKeys)
            {
                var building =
                    game.Resolve<BuildingService>().GetBuildingView(key)?.Building ?? game.StartBuilding(key);
                if (
                    game.Land.GetNeighborhoodByBuidingId(building.Id)?.NeighborhoodId is { } land
                    && !game.Land.IsUnlocked(land)
                )
                    game.Land.Unlock(land);
                building.ForceImmediateBuildingUpgrade(1);
            }
            game.Wait(3);
        }

        /// <summary>Gives the inputs of each and queues it, on the first free machine if there are machines. The player must have its level.</summary>
        public void StartJobs(params string[] products)
        {
            foreach (var product in products)
            {
                var (maker, job) = (game.MakerOf(product), game.JobOf(product));
                foreach (var input in job.Requirements.SummedItems())
                    game.Give(game.Resolve<IItemManager>().GetItem(input.ItemId).Key, input.Quantity);
                var machine = game.FreeMachine(maker);
                game.Production.AddProductInQueue(maker, job.Id, machine);
                if (machine != JobItem.NO_MACHINE)
                    maker.JobsInTheQueue[^1].StartTime ??= game.Resolve<ITimeManager>().UtcNow;
            }
        }

        /// <summary>Puts each onto a shelf of its factory, out of nowhere.</summary>
        public void Shelve(params string[] products)
        {
            foreach (var product in products)
                game.Production.AddItemProduced(game.MakerOf(product), game.JobOf(product).Product!);
        }

        /// <summary>Lets time pass, and gives the jobs that have ended meanwhile their frames to finish in.</summary>
        public void LetWork(double seconds)
        {
            game.Sleep(TimeSpan.FromSeconds(seconds));
            game.Step(10);
        }

        /// <summary>What is queued or on the machines, finished or not.</summary>
        public List<string> QueueOf(string modelKey) =>
            game.ProducerOf(modelKey).JobsInTheQueue.ConvertAll(jobItem => game.KeyOf(jobItem.Job.Product!));

        public List<string> ShelvesOf(string modelKey) =>
            game.Production.GetListOccupiedShelves(game.ProducerOf(modelKey)).ConvertAll(game.KeyOf);

        private string KeyOf(ItemReward product) => game.Resolve<IItemManager>().GetItem(product.ItemId).Key;

        public int FreeMachine(IPlayerFactory maker) =>
            game.Production.GetGameFactory(maker.Guid).GameFactoryData is FactoryData
                ? JobItem.NO_MACHINE
                : Enumerable
                    .InfiniteSequence(0, 1)
                    .First(machine => !maker.JobsInTheQueue.Exists(jobItem => jobItem.JobItemIndexInScreen == machine));
    }
}
