using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Friends;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Game.Tests.Resort.Trade;

/// <summary>The harbour with tables that are broken, or have changed under a save.</summary>
public sealed class CargoTableTests : IDisposable
{
    private const string DEALS = "cargoshipdealoverride";
    private const string LANES = "tradelanes";

    private readonly OwnServer m_server = new();

    public void Dispose() => m_server.Dispose();

    [Theory]
    [InlineData("is missing")]
    [InlineData("has the place of another")]
    public void ABrokenDesignerTableAsksForARetryAndLogsWhy(string reason)
    {
        if (reason == "is missing")
            m_server.RemoveTable(DEALS);
        else
            m_server.EditTable(DEALS, rows => rows.Add(rows[0].DeepClone()));
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;

        game.Tap("Resort");
        game.Until("Failed to load cargo ship override file");

        Assert.Contains(game.Errors, error => error.Message.Contains(reason));
    }

    [Theory]
    [InlineData("sink_algorithm")]
    [InlineData("source_algorithm")]
    public void ALaneWithAnUnknownAlgorithmSavesNoDeal(string side)
    {
        m_server.EditTable(DEALS, rows => rows.Clear());
        m_server.EditTable(LANES, rows => Lane(rows, 1)[side] = "Whim");
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;
        game.EnterResort();
        game.RestoreHarbour();
        game.ForgetLog();

        game.OpenHarbour();
        game.UnlockLane(0);

        Assert.True(game.Sees("No orders today"));
        Assert.Null(game.Ship(0).CargoShipDeal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ASavedLaneAndDesignerDealThatLeftTheirTablesStopNothing()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        game.RestoreHarbour(level: 9);
        game.Harbour.UnlockAllCargoShips(-1);
        game.Harbour.FillAllCargoShipItems(-1);

        m_server.EditTable(LANES, rows => Lane(rows, 1).Remove());
        m_server.EditTable(DEALS, rows => rows.Clear());
        game.RestartInResort();
        game.OpenHarbour();
        game.AwaitShip(1);
        game.UnloadShip(1);

        Assert.Equal((false, true), (game.Sees("Lane1"), game.Sees("Lane2/Box")));
        Assert.Equal(3, Assert.Single(game.Resolve<ICargoShipManager>().CargoShips).Value.Length);
        Assert.Equal("", game.Harbour.GetNextGuidByLane("cargo_ship_1_lane_2"));
    }

    [Fact]
    public void ADesignerDealIsCutToFiveBoxesAndWithoutItsRewardsIsPaidByTheLaneAndComesAgain()
    {
        m_server.EditTable(
            DEALS,
            rows => rows[0]["requirements"] = new JArray(Enumerable.Repeat(rows[0]["requirements"]![0], 6))
        );
        using var game = GameDriver.InResort(m_server.Launch);
        game.ToleratesErrors = true;
        game.RestoreHarbour();

        game.Harbour.UnlockAllCargoShips(0);
        Assert.Contains("greater than five", Assert.Single(game.Errors).Message);
        game.Harbour.FillAllCargoShipItems(0);
        game.Harbour.SkipAllCargoShipsCooldown(0);
        game.Step(2);
        Assert.Equal([1, 1, 1, 1, 1], game.Ship(0).CargoShipDeal!.Rewards!.Select(crate => crate.ItemReward.Quantity));
        game.Harbour.CollectAllCargoShipsRewards(0);

        Assert.Equal([4, 4, 4, 4, 4], game.BoxesOf(0).Select(box => box.Quantity));
    }

    [Fact]
    public void AVoyageNeedsNoServerAndTheSaveCatchesUp()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        game.ToleratesErrors = true;
        game.RestoreHarbour();
        var nails = game.Amount("nails");
        m_server.Stop();

        game.OpenHarbour();
        game.UnlockLane(0);
        game.StockShip(0);
        game.LoadShip(0);
        game.Wait(70);
        game.UnloadShip(0);
        Assert.Equal((nails + 2, false), (game.Amount("nails"), game.IsSynced));

        m_server.Start();
        game.Until(() => game.IsSynced, timeout: 200);
        game.RestartInResort();
        Assert.Equal(nails + 2, game.Amount("nails"));
        Assert.Equal([4, 2, 1], game.BoxesOf(0).Select(box => box.Quantity));
        Assert.Equal("warehouse_materials", game.Harbour.GetNextGuidByLane("cargo_ship_1_lane_1"));
    }

    [Fact]
    public void AVisitorSeesAShipAtEveryPier()
    {
        using var host = GameDriver.InResort(m_server.Launch);
        host.SaveOnServer();
        var hostId = host.PlayerId;
        using var guest = GameDriver.InResort(m_server.Launch);

        guest.ChangeCity(() => guest.Resolve<FriendModeManager>().LoadGameAsFriendMode(hostId));

        Assert.Equal(3, guest.Harbour.ShipViews.Count(ship => ship.Node.IsActive));
        Assert.All(guest.Harbour.PierViews, pier => Assert.True(pier.m_fixedRenderer.Node.IsActive));
    }

    private static JToken Lane(JArray rows, int number) =>
        rows.Single(row => (string?)row["key"] == $"cargo_ship_1_lane_{number}");
}
