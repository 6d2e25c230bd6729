using Solmira.Game.Tests.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.UI.Cells;

namespace Solmira.Game.Tests.Resort.Production;

/// <summary>Production while the player is away, and as levels and power-ups change it.</summary>
public sealed class ProductionJourneyTests : BuildingTestBase
{
    private const string TEA_HOUSE = "tea_house";
    private const string MILL = "oil_press";

    private double SecondsShown => Game.FactoryScreen.MainJobItemView.m_countdown.Left.TotalSeconds;

    [Fact]
    public void WorkGoesOnWhileTheGameIsClosedUntilTheShelvesAreFull()
    {
        Build(TEA_HOUSE, MILL);
        Own("mint", 16);
        Own(GEMS, 16);
        Game.Shelve("mint_tea", "mint_tea");
        Own("factory_slot_coupom", 0);
        Game.OpenFactory(TEA_HOUSE);
        Game.BuyFactorySlot();
        Game.BuyFactorySlot();
        Game.QueueProducts("mint_tea", "mint_tea", "mint_tea", "mint_tea");
        Game.CloseFactory();
        Game.OpenHall(MILL);
        Game.FeedMachines("mint_oil", 0, 1);

        Game.RestartInResort(TimeSpan.FromHours(1));
        CloseScreens();

        Game.OpenHall(MILL);
        Assert.Equal([true, true], Game.Machines.Select(machine => machine.IsCompleted));
        CloseScreens();
        Game.OpenFactory(TEA_HOUSE);
        Assert.Equal(5, Game.FullShelves.Count);
        Assert.Null(Assert.Single(Game.ProducerOf(TEA_HOUSE).JobsInTheQueue).StartTime);
        Assert.Equal(4, Game.FactoryScreen.FactoryScreenController.GetTotalSlots());

        Game.CollectShelves();
        Assert.Equal(5, Game.Amount("mint_tea"));
        Assert.InRange(SecondsShown, 29, 30);
    }

    [Fact]
    public void TheCountdownIsRightAfterARestartAndAfterABattle()
    {
        Build(TEA_HOUSE);
        Game.StartJobs("ginger_fizz");
        var end = Game.Resolve<ITimeManager>().UtcNow.AddMinutes(14);

        Game.RestartInResort(TimeSpan.FromMinutes(3));
        AssertCountdown(atMost: 660);

        Game.LeaveResort();
        Game.Sleep(TimeSpan.FromMinutes(2));
        Game.EnterResort();
        AssertCountdown(atMost: 540);

        void AssertCountdown(int atMost)
        {
            CloseScreens();
            Game.OpenFactory(TEA_HOUSE);
            Assert.Equal((end - Game.Resolve<ITimeManager>().UtcNow).TotalSeconds, SecondsShown, 0.1);
            Assert.InRange(SecondsShown, atMost - 60, atMost);
            Game.CloseFactory();
        }
    }

    [Fact]
    public void ALevelAnnouncesItsProductsAndUnlocksTheirCards()
    {
        Game.Levels.DebugPlayerLevelUp(3);
        Game.BuildProducers(TEA_HOUSE);
        Game.OpenFactory(TEA_HOUSE);
        Assert.True(Game.FactoryCard("lemonade").IsLocked);
        CloseScreens();
        Game.OpenMilestone();
        Assert.Equal(["Lemonade"], ProductsOn<LevelUpMilestoneScreen>());
        CloseScreens();

        Game.GainLevel();
        Game.Wait(3);
        Assert.Equal(["Lemonade"], ProductsOn<LevelUpScreen>());
        Game.Tap("OK");
        Game.Wait(3);
        CloseScreens();

        Game.OpenFactory(TEA_HOUSE);
        Assert.Equal(
            (false, true),
            (Game.FactoryCard("lemonade").IsLocked, Game.FactoryCard("lavender_latte").IsLocked)
        );
        Assert.Equal(
            "Royal Tea Set",
            Assert.Single(Game.Production.GetJobsUnlocked(6, isResortLevel: true)).RewardName
        );

        IEnumerable<string> ProductsOn<TScreen>()
            where TScreen : LevelUpScreenBase =>
            Game.Find<TScreen>()
                .Node.FindAll<LevelUpRewardView>()
                .Select(cell => cell.m_bottomText.Text)
                .Intersect(Game.Resolve<IItemManager>().GetItems().Select(item => item.Name));
    }

    [Fact]
    public void PowerupsShortenARunningJobAddAShelfAndRaiseExperience()
    {
        Build(TEA_HOUSE);
        Game.StartJobs("ginger_fizz");
        Game.Shelve("ginger_fizz");
        Game.Resolve<BuildingPowerupUpgradeService>().AllowDebugLogs = true;
        Game.GrantPowerups(TEA_HOUSE, PowerupType.IncreaseShelves);
        Assert.Contains(Game.Log, entry => entry.Message.EndsWith("Slots: 5, current Shelves Slots set to: 6"));
        Game.GrantPowerups(TEA_HOUSE, PowerupType.IncreaseXP);
        Game.OpenFactory(TEA_HOUSE);
        var (seconds, xp) = (SecondsShown, Xp);

        Game.GrantPowerups(TEA_HOUSE, PowerupType.DecreaseTime, 2);
        Game.Step();
        Assert.Equal(seconds - 134, SecondsShown, 1.1);
        Assert.Equal(6, Game.FactoryScreen.ShelvesItemViews.Count(shelf => shelf.Node.IsActive));
        Game.CollectShelves();
        Assert.Equal(xp + 40, Xp);
    }
}
