using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Game.Tests.Resort.Buildings;
using Solmira.Hosting;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events;

namespace Solmira.Game.Tests.Resort.Production;

/// <summary>Production with tables that change under a save, with products of an event, and without its server.</summary>
public sealed class ProductionTableTests : BuildingTestBase
{
    private const string TEA_HOUSE = "tea_house";
    private const string MILL = "oil_press";
    private const string EVENT = "winter";

    private readonly OwnServer m_server = new();

    protected override LaunchOptions Launch => m_server.Launch;

    private IEnumerable<string> Cards =>
        Game.FactoryScreen.Jobs.Where(card => card.Node.IsActive).Select(card => card.ItemView.Item!.Key);

    private List<DateTime?> Starts => Game.ProducerOf(TEA_HOUSE).JobsInTheQueue.ConvertAll(job => job.StartTime);

    public override void Dispose()
    {
        base.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void AnEventsCardComesAndGoesInAnOpenFactoryThatWasBuiltAfterLoading()
    {
        MakeSeasonal("lemon_drop");
        Build("sweet_kitchen");
        Game.OpenFactory("sweet_kitchen");
        Assert.DoesNotContain(Game.ProducerOf("sweet_kitchen").Jobs, job => job.Id == Game.Item("lemon_drop").Id);

        RunEvent(seconds: 10);
        Assert.Contains("lemon_drop", Cards);
        Own("lemon", 3);
        Game.QueueProducts("lemon_drop");
        Assert.Equal(["lemon_drop"], Game.QueueOf("sweet_kitchen"));

        Game.Wait(10);
        Assert.DoesNotContain("lemon_drop", Cards);
        Assert.True(Game.FactoryScreen.MainJobItemView.IsEmptySlot);
        Assert.Equal(0, Game.Amount("lemon"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEventTakesItsProductsWithItAndLeavesTheRestAsTheyWere(bool whileClosed)
    {
        MakeSeasonal("lemonade");
        Build(TEA_HOUSE);
        RunEvent(seconds: 60);
        Game.Shelve("lemonade", "mint_tea");
        Game.StartJobs("ginger_fizz", "lemonade", "hibiscus_cooler");
        var start = Starts[0];
        Game.OpenFactory(TEA_HOUSE);

        // Nobody registers the event again, as nobody would once it is over.
        if (whileClosed)
            Game.RestartInResort();
        else
            Game.LetWork(120);
        Game.Wait(2);

        Assert.False(Game.FactoryScreen.IsShown());
        Assert.Equal(["mint_tea"], Game.ShelvesOf(TEA_HOUSE));
        Assert.Equal(["ginger_fizz", "hibiscus_cooler"], Game.QueueOf(TEA_HOUSE));
        Assert.Equal([start, null], Starts);
        Assert.Equal(0, Game.Amount("lemonade"));
    }

    [Fact]
    public void WorkGoesOnBehindAProductThatAnEventTookWithIt()
    {
        MakeSeasonal("lemonade");
        Build(TEA_HOUSE);
        RunEvent(seconds: 5);
        Game.StartJobs("lemonade", "mint_tea", "hibiscus_cooler");

        Game.Wait(6);

        Assert.Equal(["mint_tea", "hibiscus_cooler"], Game.QueueOf(TEA_HOUSE));
        Assert.Equal([true, false], Starts.Select(start => start is not null));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AProducerWithoutARowOpensNothingAndKeepsItsWorkUntilTheRowReturns(bool isTableMissing)
    {
        Build(TEA_HOUSE, MILL);
        Game.Shelve("lemonade");
        Game.StartJobs("ginger_fizz", "mint_tea", "mint_oil");
        Game.Quit();
        if (isTableMissing)
            m_server.RemoveTable("factory");
        else
            m_server.EditTable("factory", rows => Array.ForEach([TEA_HOUSE, MILL], key => Row(rows, key).Remove()));
        Game.ToleratesErrors = true;
        Return();

        foreach (var key in (string[])[TEA_HOUSE, MILL])
        {
            Game.ForgetLog();
            Game.TapBuilding(key);
            Assert.Equal(0, OpenScreens);
            Assert.Contains(key, Assert.Single(Game.Errors).Message);
        }

        Game.Quit();
        m_server.Stop();
        m_server.Write(
            "data/factory.json",
            File.ReadAllText(Path.Combine(ContentFolder.Find(), "data", "factory.json"))
        );
        m_server.Start();
        Game.ForgetLog();
        Game.ToleratesErrors = false;
        Return();
        Assert.Equal(["lemonade"], Game.ShelvesOf(TEA_HOUSE));
        Assert.Equal(["ginger_fizz", "mint_tea"], Game.QueueOf(TEA_HOUSE));
        Assert.Equal(["mint_oil"], Game.QueueOf(MILL));
    }

    [Fact]
    public void WhatHasLeftTheTableCanStillBeCollected()
    {
        Build(TEA_HOUSE, MILL);
        Game.Shelve("royal_tea_set");
        Game.StartJobs("lemon_oil");
        Game.Quit();
        m_server.EditTable(
            "factory",
            rows =>
            {
                Row(rows, TEA_HOUSE).SelectToken("levels.1[?(@.id == 27)]")!.Remove();
                Row(rows, MILL).SelectToken("levels.1[?(@.id == 53)]")!.Remove();
            }
        );
        Return();

        // With time to spare: this server keeps the real clock, which the game had run ahead of.
        Game.LetWork(3600);

        Game.OpenFactory(TEA_HOUSE);
        Game.CollectShelves();
        Game.CloseFactory();
        Game.OpenHall(MILL);
        Game.CollectMachines(0);

        Assert.Equal((1, 2), (Game.Amount("royal_tea_set"), Game.Amount("lemon_oil")));
        Assert.Empty(Game.ShelvesOf(TEA_HOUSE).Concat(Game.QueueOf(MILL)));
    }

    [Fact]
    public void ARowWithoutPricesSellsNoSlotAndOneWithoutACurrencyChargesGems()
    {
        m_server.EditTable(
            "factory",
            rows =>
            {
                Row(rows, "greenhouse")["price_by_slot"] = new JArray();
                Row(rows, TEA_HOUSE)["price_by_slot"] = new JArray(7);
                Row(rows, TEA_HOUSE).Remove("item_id_to_buy_slot");
            }
        );
        Game.BuildProducers(TEA_HOUSE);
        ReachLevel();
        Own("factory_slot_coupom", 0);
        Own(GEMS, 20);
        var coins = Game.ResortCoins;

        Game.OpenFactory("greenhouse");
        Assert.False(Game.Sees("BuySlot"));
        Game.CloseFactory();
        Game.OpenFactory(TEA_HOUSE);
        Game.BuyFactorySlot();
        Game.BuyFactorySlot();
        Assert.Equal((6, coins), (Game.Gems, Game.ResortCoins));
    }

    [Fact]
    public void ProductionGoesOnWithoutTheServerAndTheSaveCatchesUp()
    {
        Game.OpenFactory("greenhouse");
        Game.ToleratesErrors = true;
        m_server.Stop();
        Game.QueueProducts("mint");
        Game.Wait(90);
        Assert.Single(Game.FullShelves);
        Assert.Contains("FactoryPersistence", Game.Saver.PersistenceKeysToDirtyForServer);

        m_server.Start();
        Game.Until(() => Game.IsSynced, 600);
    }

    private static JObject Row(JArray rows, string key) => (JObject)rows.Single(row => (string?)row["key"] == key);

    private void Return()
    {
        Game.RestartInResort();
        CloseScreens();
    }

    private void MakeSeasonal(string product) =>
        m_server.EditTable("item", rows => Row(rows, product)["event_id"] = EVENT);

    private void RunEvent(double seconds)
    {
        var now = Game.Resolve<ITimeManager>().UtcNow;
        Game.Resolve<IEventDataStorage>().AddEventData(new EventData { Id = EVENT });
        Game.Resolve<IEventManager>().RegisterEvent("1", EVENT, new(now, now.AddSeconds(seconds)), isOnline: false);
        Game.Wait(1);
    }
}
