using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Game.Tests.Resort.Quests;

/// <summary>
/// The shipped story. Its opening is played on the money and experience that it earns, with only goods and waiting free.
/// Earning the rest takes weeks, and is left to the lab's bot.
/// </summary>
public sealed class StoryJourney(Xunit.Abstractions.ITestOutputHelper output) : QuestTestBase
{
    private const int MOST_TRADES_FOR_A_LEVEL = 25;
    private const string AFTER_THE_OPENING = "the_booking";

    private Quest? Chapter => Game.Quests.ActiveQuests.FirstOrDefault(one => one.Category == QuestCategory.Story);
    private IEnumerable<Quest> Story => Game.Quests.Quests.Where(quest => quest.Category == QuestCategory.Story);
    private IEnumerable<Quest> Opening => Story.TakeWhile(quest => quest.Key != AFTER_THE_OPENING);

    [Fact]
    public void TheStoryLeadsFromTheFirstMintToLevelEight()
    {
        Enter();
        PlayTheOpening();
        Assert.True(Game.Levels.CurrentLevel >= 8);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AResortBuiltBeforeThereWereQuestsGetsTheWholeOpening(bool hasEveryBuilding)
    {
        EnterEarlierSave("02-resort");
        Assert.Contains("quest.dialog_start.first_mint", Game.HearOut());
        BackToTheMap();
        if (hasEveryBuilding)
            BuildAheadOfTheStory();
        PlayTheOpening();
    }

    [Fact]
    public void AFinishedResortNeedsOnlyGoodsAndTradeToReachTheHammock()
    {
        Enter();
        var later = Story.Except(Opening).ToList();
        Game.Resolve<PlayerManager>().DebugPlayerLevelUp(25);
        Game.Resolve<ResortLevelManager>().DebugSetResortLevel(9);
        Game.Land.Neighborhoods.ForEach(land => Game.Land.Unlock(land.NeighborhoodId));
        BackToTheMap();
        foreach (var goal in later.SelectMany(quest => quest.Goals))
            if (goal is RepairBuildingGoal)
                Game.BuildingOf(goal.Key).ForceImmediateBuildingUpgrade(1);
            else if (goal is HaveBuildingModelGoal)
                for (var copy = 0; copy < goal.Quantity; copy++)
                    Game.StartBuilding(goal.Key).ForceImmediateBuildingUpgrade(1);
        Game.BuildProducers("cargo_ship_1", "trading_post");
        Game.StartQuests(AFTER_THE_OPENING);

        foreach (var quest in later)
        {
            BackToTheMap();
            foreach (var goal in quest.Goals)
                for (var tries = 0; tries < goal.Quantity && !goal.IsCompleted; tries++)
                    Supply(goal);
            Assert.True(quest.IsReadyToComplete, quest.Key);
            Game.ClaimQuest(quest.Key);
        }
        Assert.True(Game.QuestOf("hammock").IsCompleted);
    }

    [Fact]
    public void NewLandIsGreetedAndItsGiftStillComes()
    {
        const int LAGOON = 3;
        EnterEarlierSave("02-resort");
        Game.ReachLevelsFor(LAGOON);
        Game.GiveCostsOf(LAGOON);
        BackToTheMap();
        Game.Tap(Game.LookAtLand(LAGOON));
        Game.Tap("UnlockButton");
        Game.Wait(6);
        Assert.Equal((true, false), (Game.IsInConversation, Game.IsGiftShown));

        var shown = Game.HearOut();
        Assert.Contains("first_dialog.neighborhood_3", shown);
        Assert.Contains("LootBoxScreen", shown);
        Assert.Equal(0, Game.Resolve<ScreenManager>().ScreenStackCount);
    }

    private void Supply(GoalBase goal)
    {
        Game.Storage.ClearStorage(ItemType.FACTORY_PRODUCT);
        if (goal is CollectItemGoal or GetMeItemGoal)
            Game.Give(goal.Key, goal.Quantity);
        else if (goal is CompleteDealGoal)
            Trade();
        else if (goal is CargoShipCompleteBoxesGoal or SendCargoShipsGoal)
            Ship();
        else if (goal is BuyDecorationGoal)
            Game.BuyBuilding("flower_bed");
        BackToTheMap();
    }

    private void BuildAheadOfTheStory()
    {
        foreach (var goal in Opening.SelectMany(quest => quest.Goals))
        {
            var building = goal switch
            {
                RepairBuildingGoal => Game.BuildingOf(goal.Key),
                HaveBuildingModelGoal => Game.BuyBuilding(goal.Key),
                _ => null,
            };
            building?.ForceImmediateBuildingUpgrade(building.Model.FindLastUpgradeLevel());
            BackToTheMap();
        }
        Game.RestartInResort();
        BackToTheMap();
    }

    private void PlayTheOpening()
    {
        while (Chapter is { Key: not AFTER_THE_OPENING } quest)
        {
            foreach (var (index, goal) in quest.Goals.Index())
            {
                var tries = 0;
                for (; tries < MOST_TRADES_FOR_A_LEVEL && !goal.IsCompleted; tries++)
                {
                    Advance(quest, index);
                    BackToTheMap();
                }
                output.WriteLine(
                    $"{quest.Key} {goal.GoalKey}: {tries} moves, level {Game.Levels.CurrentLevel}, {Game.ResortCoins} coins"
                );
                Assert.True(goal.IsCompleted, $"{quest.Key} is stuck at {goal.GoalKey}");
            }
            Game.Until(() => EntryShows(quest.Key, "Gift"));
            Game.ClaimQuest(quest.Key);
            BackToTheMap();
        }

        Assert.All(Opening, quest => Assert.True(quest.IsCompleted, quest.Key));
    }

    private void Advance(Quest quest, int index)
    {
        switch (quest.Goals[index])
        {
            case RepairBuildingGoal goal:
                Follow(quest, index, "UpgradeBuildingScreen/Upgrade");
                CutRibbon(goal.Key);
                break;
            case HaveBuildingModelGoal goal:
                var building = Game.BuyBuilding(goal.Key);
                BackToTheMap();
                if (!building.IsUpgrading)
                    break;
                LetBuild();
                Game.Tap(Game.LookAtBuilding(building.View!));
                Game.Wait(3);
                break;
            case PutProductInProductionGoal or CollectItemGoal:
                Make(quest.Goals[index].Key);
                break;
            case TradingPostCollectItemGoal or CompleteDealGoal or GetToLevelGoal:
                Trade();
                break;
            case CargoShipCompleteBoxesGoal or SendCargoShipsGoal:
                Ship();
                break;
            case UnlockNeighborhoodGoal:
                Follow(quest, index, "UnlockButton");
                Game.Wait(6);
                break;
            case BuyDrugDealerItemGoal:
                // The gifts of so many deals have filled the shed.
                Game.Storage.ClearStorage(ItemType.FACTORY_PRODUCT);
                Game.OpenWagon();
                Game.BuyCrate(0);
                break;
            default:
                Assert.Fail($"This player does not know how to do {quest.Goals[index].GoalKey}.");
                break;
        }
    }

    private void Follow(Quest quest, int goal, string button)
    {
        Game.FollowGoal(quest.Key, goal);
        Game.Until(button, timeout: 10);
        Game.Tap(button);
    }

    private void LetBuild()
    {
        Game.Wait(1);
        Game.Sleep(TimeSpan.FromMinutes(10));
        Game.Wait(5);
    }

    private void CutRibbon(string modelKey)
    {
        LetBuild();
        Game.TapBuilding(modelKey);
        Game.Wait(3);
    }

    private void Make(string product)
    {
        Game.StartJobs(product);
        Game.LetWork(600);
        var maker = Game.Production.GetFactoryKeyByItem(Game.Item(product).Id);
        if (maker == "oil_press")
        {
            Game.OpenHall(maker);
            Game.CollectMachines(0);
            return;
        }
        Game.OpenFactory(maker);
        Game.CollectShelves();
    }

    private void Trade()
    {
        Game.Sleep(TimeSpan.FromMinutes(10));
        Game.OpenTradingPost();
        var deal = Game.Deals[0];
        Game.StockFor(deal);
        Game.CompleteDeal(Game.Post.AllDeals.ToList().IndexOf(deal));
    }

    private void Ship()
    {
        Game.OpenHarbour();
        if (Game.Sees("Lane1/Unlock"))
            Game.UnlockLane(0);
        if (Game.Ship(0).IsUnderWay)
            Game.AwaitShip(0);
        if (Game.Ship(0).CanCollectReward())
        {
            Game.UnloadShip(0);
            // It may have brought a chest.
            BackToTheMap();
            Game.OpenHarbour();
        }
        Game.StockShip(0);
        Game.LoadShip(0);
    }

    private void BackToTheMap()
    {
        Game.HearOut();
        while (Game.Resolve<ScreenManager>().ScreenStackCount > 0)
        {
            Game.Key(Key.Escape);
            Game.HearOut();
        }
    }
}
