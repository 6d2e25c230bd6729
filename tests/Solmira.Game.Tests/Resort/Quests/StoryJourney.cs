using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Game.Tests.Resort.Quests;

/// <summary>The shipped story, played on the money and experience that it earns. Only goods and waiting are free.</summary>
public sealed class StoryJourney(Xunit.Abstractions.ITestOutputHelper output) : QuestTestBase
{
    private const int MOST_TRADES_FOR_A_LEVEL = 25;

    [Fact]
    public void TheStoryLeadsFromTheFirstMintToLevelEight()
    {
        Enter();
        PlayTheStory();
        Assert.True(Game.Levels.CurrentLevel >= 8);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AResortBuiltBeforeThereWereQuestsGetsTheWholeStory(bool hasEveryBuilding)
    {
        EnterEarlierSave("02-resort");
        Assert.Contains("quest.dialog_start.first_mint", Game.HearOut());
        BackToTheMap();
        if (hasEveryBuilding)
            BuildAheadOfTheStory();
        PlayTheStory();
    }

    private void BuildAheadOfTheStory()
    {
        foreach (var goal in Game.Quests.Quests.SelectMany(quest => quest.Goals))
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

    private void PlayTheStory()
    {
        while (Game.Quests.ActiveQuests.FirstOrDefault(one => one.Category == QuestCategory.Story) is { } quest)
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

        Assert.All(
            Game.Quests.Quests.Where(quest => quest.Category == QuestCategory.Story),
            quest => Assert.True(quest.IsCompleted, quest.Key)
        );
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
                LetBuild();
                Game.Tap(Game.LookAtBuilding(building.View!));
                Game.Wait(3);
                break;
            case PutProductInProductionGoal or CollectItemGoal:
                Make(quest.Goals[index].Key);
                break;
            case CompleteDealGoal or GetToLevelGoal:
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
