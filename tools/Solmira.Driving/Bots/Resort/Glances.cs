using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.UI.Tooltips;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Driving.Bots.Resort;

/// <summary>What a player can see on the map, in the HUD or one tap away. The bot decides on nothing else.</summary>
internal static class Glances
{
    public const int COINS = (int)ItemID.Soft_Currency;
    public const int GEMS = (int)ItemID.Hard_Currency;

    extension(IItem item)
    {
        public bool IsMaterial =>
            item.ItemType
                is ItemType.BUILDING_ITEM
                    or ItemType.EXPANSION_ITEM
                    or ItemType.WAREHOUSE_ITEM
                    or ItemType.SHED_ITEM;
    }

    extension(GameDriver game)
    {
        public DateTime Now => game.Resolve<ITimeManager>().UtcNow;
        public IUIScreen? FrontScreen => game.Resolve<ScreenManager>().GetLastScreen();

        /// <summary>The front one, or the one that a recipe's tooltip has opened over.</summary>
        public IUIScreen? FrontRoom =>
            game.FrontScreen is TooltipRequirementScreen tip
                ? game.Resolve<ScreenManager>().GetPreviousShownScreen(tip)
                : game.FrontScreen;

        /// <summary>The buildings and ruins on open land.</summary>
        public IEnumerable<IBuilding> Standing =>
            from view in game.Resolve<BuildingService>().BuildingViews
            where view.Building is not null && !game.Land.IsLockedLand(view.Node.Position)
            select view.Building;

        /// <summary>Those that take a tap.</summary>
        public List<IPlayerFactory> Producers =>
            [
                .. from building in game.Standing
                where building is { Model.IsProducer: true, IsLocked: false, IsUpgrading: false }
                select game.Production.GetPlayerFactory(building.Id) into producer
                where producer is not null
                select producer,
            ];

        /// <summary>What the quests, the day's tasks and the race still ask for.</summary>
        public IEnumerable<GoalBase> OpenGoals =>
            game
                .Quests.ActiveQuests.SelectMany(quest => quest.Goals)
                .Concat(game.DailyTask?.Goals ?? [])
                .Concat(game.RegattaRecord.RegattaQuest?.Goals ?? [])
                .Where(goal => !goal.IsCompleted);

        public Solmira.Resort.Quests.Daily.DailyTask? DailyTask =>
            game.IsOpen(FeatureBuildings.RECEPTION_KEY) ? game.DailyTasks.ActiveDailyTask : null;

        public List<TradeDeal> OpenDeals => game.IsOpen(TradeDealService.TRADING_POST_KEY) ? game.Deals : [];

        public List<ICargoShip> Ships => game.IsOpen(CargoShipService.CargoShipKey) ? game.Harbour.GetCargoships() : [];

        public IEnumerable<INeighborhoodModel> LandOnOffer =>
            game.Resolve<INeighborhoodDatasource>()
                .Models.Where(land => !game.Land.IsUnlocked(land.Id) && game.Land.IsNeighborhoodReachable(land.Id));

        /// <summary>The shop's cards that are neither locked nor sold out.</summary>
        public IEnumerable<IShopItem> Catalogue
        {
            get
            {
                var service = game.Resolve<ShopItemService>();
                return game.Resolve<IShopItemManager>()
                    .ShopItems.Where(item =>
                        !service.IsHidden(item) && service.IsUnlocked(item) && game.CopiesLeft(item) > 0
                    );
            }
        }

        /// <summary>The cards that the story waits for. A player saves for them before their level has come.</summary>
        public IEnumerable<IShopItem> StoryWares =>
            from quest in game.Quests.ActiveQuests
            where quest.Category == QuestCategory.Story
            from goal in quest.Goals
            where goal is HaveBuildingModelGoal { IsCompleted: false } && !game.IsRising(goal.Key)
            from card in game.Resolve<IShopItemManager>().ShopItems
            where card.Key == goal.Key
            select card;

        /// <summary>Whether one was bought and is not done yet.</summary>
        public bool IsRising(string modelKey) =>
            game.Standing.Any(building => building.IsBuying && building.ModelKey == modelKey);

        /// <summary>How many more of a card's building may be had, by now or a few levels on.</summary>
        public int CopiesLeft(IShopItem item, int levelsAhead = 0)
        {
            var shop = game.Resolve<IShopItemManager>();
            return shop.GetLimit(item, game.Levels.CurrentLevel + levelsAhead, game.Ranks.CurrentLevel, true)
                - shop.GetBuildingQuantity(item.BuildingId);
        }

        public bool IsOpen(string modelKey) =>
            game.Resolve<BuildingService>().GetBuilding(modelKey) is { IsLocked: false, IsUpgrading: false };

        public bool HasMachines(IPlayerFactory producer) =>
            game.Production.GetGameFactory(producer.Guid).GameFactoryData is not FactoryData;

        /// <summary>The cards in its room that are not locked.</summary>
        public IEnumerable<Job> JobsOf(IPlayerFactory producer) =>
            producer.Jobs.Where(job => game.HasLevelsFor(job.Requirements));

        public IItem Item(int id) => game.Resolve<IItemManager>().GetItem(id);

        public int Amount(IItem item) => game.Storage.GetItemAmount(item.Id);

        /// <summary>All that shares a storage with a kind.</summary>
        public IEnumerable<IItem> Held(ItemType kind) => game.Storage.GetItemsId(kind).Select(id => game.Item(id));

        public bool CanPay(IEnumerable<Requirement> cost) =>
            game.HasLevelsFor(cost) && cost.SummedItems().All(game.Resolve<IRequirementService>().CanConsume);

        public bool HasLevelsFor(IEnumerable<Requirement> cost) =>
            cost.All(part => part is ItemRequirement || game.Resolve<IRequirementService>().CanConsume(part));

        /// <summary>The card's price, and the materials that are due when the building is done.</summary>
        public List<Requirement> CostOf(IShopItem item) =>
            [.. item.Requirements, .. game.ModelOf(item.Key).GetBuildingUpgrade(1).Requirements];

        public bool IsAskedFor(string modelKey) =>
            game.OpenGoals.Any(goal => goal.Key == modelKey && goal.IsAboutBuilding);
    }

    extension(GoalBase goal)
    {
        public int Lacking => goal.Quantity - goal.DoneQuantity;

        private bool IsAboutBuilding =>
            goal
                is UnlockBuildingGoal
                    or UpgradeBuildingGoal
                    or RepairBuildingGoal
                    or PutBuildingToRepairGoal
                    or HaveBuildingModelGoal;
    }
}
