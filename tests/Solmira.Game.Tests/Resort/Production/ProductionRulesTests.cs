using Solmira.Game.Tests.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Production;
using Solmira.Resort.Shop.Ads;

namespace Solmira.Game.Tests.Resort.Production;

/// <summary>The rules that the producers' screens rely on, without those screens.</summary>
public sealed class ProductionRulesTests : BuildingTestBase
{
    private const string TEA_HOUSE = "tea_house";

    private IPlayerFactory TeaHouse => Game.ProducerOf(TEA_HOUSE);
    private DateTime Now => Game.Resolve<ITimeManager>().UtcNow;

    [Fact]
    public void OverdueJobsFinishOneAFrameEachFromTheEndOfTheLast()
    {
        Build(TEA_HOUSE);
        var start = Now;
        Game.StartJobs("mint_tea", "hibiscus_cooler", "lemonade");
        Game.Sleep(TimeSpan.FromSeconds(100));

        Game.Step();
        Assert.Equal(["mint_tea"], Game.ShelvesOf(TEA_HOUSE));
        Game.Step(5);
        Assert.Equal(["mint_tea", "hibiscus_cooler"], Game.ShelvesOf(TEA_HOUSE));
        var lemonade = Assert.Single(TeaHouse.JobsInTheQueue);
        Assert.Equal(start.AddSeconds(90), lemonade.StartTime);

        lemonade.CustomUpdate(lemonade.GetDateToComplete());
        Assert.False(lemonade.IsCompleted);
    }

    [Fact]
    public void ShelvesFillTheirGapsAndCloseRanksWhenAsked()
    {
        Build(TEA_HOUSE);
        Game.Shelve("mint_tea", "lemonade", "hibiscus_cooler");
        Take(0);
        Take(1);
        Game.Shelve("lemonade");
        Assert.Equal([22, null, 21], Game.Production.GetItemsProduced(TeaHouse).Select(one => one?.ItemId));
        Assert.Equal([22, 21, null], Game.Production.GetItemsProducedOrdenBy(TeaHouse).Select(one => one?.ItemId));

        void Take(int shelf) =>
            Game.Production.RemoveItemProduced(TeaHouse, shelf, Game.JobOf("mint_tea").Product!, Vector2.Zero);
    }

    [Fact]
    public void TheShelfThatIsTappedIsTheOneThatPays()
    {
        Build(TEA_HOUSE);
        var tea = Game.JobOf("mint_tea").Product!.ItemId;
        foreach (var yield in (int[])[1, 4])
            Game.Production.AddItemProduced(TeaHouse, new ItemReward(tea, yield));
        Game.OpenFactory(TEA_HOUSE);
        Game.Tap(Game.FactoryScreen.ShelvesItemViews[1]);
        Assert.Equal(4, Game.Amount("mint_tea"));
    }

    [Fact]
    public void AnAddedShelfStartsTheJobThatWaitedForOne()
    {
        Build(TEA_HOUSE);
        Game.Shelve([.. Enumerable.Repeat("lemonade", Game.Production.GetShelveSlotsQuantity(TeaHouse))]);
        Game.StartJobs("mint_tea", "lemonade");
        Game.LetWork(60);
        Assert.Equal(["mint_tea", "lemonade"], Game.QueueOf(TEA_HOUSE));

        Game.GrantPowerups(TEA_HOUSE, PowerupType.IncreaseShelves);
        Game.LetWork(60);

        Assert.Equal("mint_tea", Game.ShelvesOf(TEA_HOUSE).Last());
        Assert.Equal(["lemonade"], Game.QueueOf(TEA_HOUSE));
    }

    [Fact]
    public void ASpeedUpIsPaidByTheTimeLeftAndTheNextJobStartsNow()
    {
        Build(TEA_HOUSE);
        Own(GEMS, 10);
        Game.StartJobs("ginger_fizz", "mint_tea");
        Game.LetWork(100);
        var fizz = TeaHouse.JobsInTheQueue[0];

        Game.Production.SpeedUp(TeaHouse, fizz);
        fizz.CompleteJob();

        Assert.Equal(6, Game.Gems);
        Assert.Equal(["ginger_fizz"], Game.ShelvesOf(TEA_HOUSE));
        Assert.Equal(Now, Assert.Single(TeaHouse.JobsInTheQueue).StartTime);
    }

    [Fact]
    public void AMachinesProductTakesNoShelfAndIsStillReadyAfterARestart()
    {
        Build("oil_press");
        Game.StartJobs("mint_oil");
        Game.Wait(10);
        var mill = Game.ProducerOf("oil_press");
        Game.Production.SpeedUp(mill, mill.JobsInTheQueue[0]);

        Game.RestartInResort();

        Assert.True(Assert.Single(Game.ProducerOf("oil_press").JobsInTheQueue).IsCompleted);
        Assert.Empty(Game.Production.GetItemsProduced(Game.ProducerOf("oil_press")));
    }

    [Fact]
    public void AProductIsUnlockedByItsLevelsAndABuiltProducer()
    {
        var (items, lemonade) = (Game.Resolve<ItemService>(), Game.Item("lemonade"));
        Assert.Equal(["mint", "hibiscus"], Own(-3));
        Assert.Equal(["mint", "hibiscus", "lavender"], Own(5));
        Assert.Contains(lemonade, Game.Production.GetUnlockedFactoryProductsWithActivatedEvent(3));
        Assert.Equal(Game.JobOf("lemonade"), Game.Production.GetTheNextLockedJob(TeaHouse));

        ReachLevel();
        Assert.Equal((false, true), (items.IsUnlocked(lemonade), items.IsUnlocked(Game.Item("lemon"))));
        Game.BuildProducers(TEA_HOUSE);
        Assert.True(items.IsUnlocked(lemonade));
        Assert.DoesNotContain("royal_tea_set", Own(10));
        Game.Ranks.DebugSetResortLevel(6);
        Assert.Contains("royal_tea_set", Own(10));

        IEnumerable<string> Own(int offset) =>
            Game.Production.GetUnlockedFactoryProductsOfUnlockedFactoryWithoutEvent(offset).Select(item => item.Key);
    }

    [Fact]
    public void OnlyAFactorysJobsCanBeMovedAndAProductCanBeDroppedOnTheMap()
    {
        Build(TEA_HOUSE, "oil_press");
        Game.StartJobs("mint_tea", "lemonade", "mint_oil");
        List<IItemDrop> drops = [];
        Game.Resolve<SignalBus>().Subscribe<OnItemDroppedSignal>(signal => drops.Add(signal.ItemDrop));

        Assert.True(Game.Production.TryMoveJob(Game.JobOf("mint_tea"), TeaHouse));
        Assert.False(Game.Production.TryMoveJob(Game.JobOf("hibiscus_cooler"), TeaHouse));
        Assert.False(Game.Production.TryMoveJob(Game.JobOf("mint_oil"), Game.ProducerOf("oil_press")));
        Game.Production.DropItem(Game.JobOf("lemonade").Product!, TeaHouse, hasTime: false);

        Assert.Equal(["lemonade", "mint_tea"], Game.QueueOf(TEA_HOUSE));
        Assert.Single(drops);
    }

    [Theory]
    [InlineData(TEA_HOUSE, true, false)]
    [InlineData("greenhouse", false, true)]
    [InlineData("fennick_university", false, false)]
    public void AnAdReturnsEarlyAsItsKindSaysWhileItsScreenListens(string key, bool bySpeedUp, bool byFinishing)
    {
        var (producer, bus) = (Game.ProducerOf(key), Game.Resolve<SignalBus>());
        var rule = Game.Production.GetGameFactory(producer.Guid).GetAdvertiseSpeedUp();
        rule.SetPlayerFactory(producer);
        rule.SubscribeSignals();
        rule.SubscribeSignals();

        Assert.Equal((bySpeedUp, byFinishing), ReturnsAfterWorkIn(producer));
        Assert.Equal((false, false), ReturnsAfterWorkIn(Game.ProducerOf("orchard")));
        rule.UnsubscribeSignals();
        Assert.Equal((false, false), ReturnsAfterWorkIn(producer));
        Game.LetWork(60);
        Assert.True(rule.IsReady());

        (bool, bool) ReturnsAfterWorkIn(IPlayerFactory other) =>
            (Returns(new OnSpeedUpProductSignal(other)), Returns(new OnCollectFactoryJobSignal(null, other, true)));

        bool Returns(object signal)
        {
            Game.Resolve<FactoryPersistence>().SetSpeedUpCooldown(producer.Guid, Now.AddMinutes(1));
            bus.Fire(signal);
            return rule.IsReady();
        }
    }

    [Theory]
    [InlineData(AdError.INTERNET_FAIL_ERROR_CODE, 0)]
    [InlineData(521, 1)]
    public void AFailedAdIsExplainedAndLoggedUnlessTheConnectionWasAtFault(int code, int errors)
    {
        Game.ToleratesErrors = true;
        Game.Resolve<RewardedAdsService>().OpenGenericErrorADScreen(new(code, "Broken"), "factory_speed_up");
        Game.Until("No video");
        Assert.Equal(errors, Game.Errors.Count);
    }
}
