using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Game.Tests.Resort.Buildings;
using Solmira.Hosting;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Game.Tests.Resort.Production;

/// <summary>The halls as the shipped tables never show them.</summary>
public sealed class WorkshopTableTests : BuildingTestBase
{
    private const string MILL = "oil_press";

    private readonly OwnServer m_server = new();

    protected override LaunchOptions Launch => m_server.Launch;

    private bool HasTooltip => Game.Resolve<ScreenManager>().IsShown<TooltipRequirementScreen>();

    public override void Dispose()
    {
        base.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void ABeginnerIsShownTheFirstCardsTooltipInEveryHall()
    {
        Game.BuildProducers(MILL, "fennick_university");
        CloseScreens();
        Game.OpenHall(MILL);
        Game.Wait(1.5);
        Assert.True(HasTooltip);
        Game.Tap("Next");
        Game.Wait(1.5);
        Assert.True(HasTooltip && Game.Sees("BOTANICAL COLLEGE"));

        CloseScreens();
        ReachLevel();
        Game.OpenHall(MILL);
        Assert.False(HasTooltip);
    }

    [Fact]
    public void MissingCoinsForAMachineAreBoughtAndItsPriceIsChargedOnce()
    {
        EditMill(row => (row["item_id_to_buy_slot"], row["price_by_slot"]) = (1, new JArray(300, 500)));
        Build(MILL);
        Own(COINS, 100);
        Own(GEMS, 100);
        Game.OpenHall(MILL);
        Assert.Equal("300", Game.Hall.m_buySlotButton.PriceText.Text);

        Game.Tap("BuySlot");
        Game.Tap("BuyMissingItemScreen/Buy");
        Game.Wait(1);
        Assert.Equal((2, 300), (Game.Machines.Count, Game.ResortCoins));
        Game.BuyMachine();
        Assert.Equal((3, 0, "500"), (Game.Machines.Count, Game.ResortCoins, Game.Hall.m_buySlotButton.PriceText.Text));
    }

    [Fact]
    public void AnAdThatWaitsForAPaidSpeedUpReturnsWithIt()
    {
        EditMill(row => row["ad_speed_up_type"] = "FACTORY_WAIT_ITEM_FINISH");
        Build(MILL);
        Own(GEMS, 100);
        Game.StartJobs("lemon_oil", "lemon_oil");
        Game.ConnectAds();
        Game.OpenHall(MILL);
        Game.Tap("WatchAd");
        Assert.False(Game.Sees("WatchAd"));

        Game.HurryMachine(0);

        Assert.True(Game.Sees("WatchAd"));
    }

    [Fact]
    public void AHallWithoutARowStaysShutAndKeepsItsJobs()
    {
        Build(MILL);
        Game.StartJobs("mint_oil");
        JToken lost = null!;
        m_server.EditTable("factory", rows => (lost = MillOf(rows)).Remove());
        Game.ToleratesErrors = true;
        Game.RestartInResort();
        CloseScreens();
        Game.TapBuilding(MILL);
        Game.Wait(1);
        Assert.Equal(0, OpenScreens);
        Assert.Contains(Game.Errors, error => error.Message.Contains(MILL));

        m_server.EditTable("factory", rows => rows.Add(lost));
        Game.RestartInResort();
        CloseScreens();
        Game.OpenHall(MILL);
        Game.LetWork(3600);
        Game.CollectMachines(0);
        Assert.Equal(1, Game.Amount("mint_oil"));
    }

    private static JToken MillOf(JArray rows) => rows.Single(row => (string?)row["key"] == MILL);

    private void EditMill(Action<JToken> change) => m_server.EditTable("factory", rows => change(MillOf(rows)));
}
