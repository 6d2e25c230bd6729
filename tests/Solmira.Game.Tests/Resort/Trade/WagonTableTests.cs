using Solmira.Game.Tests.Common.Startup;

namespace Solmira.Game.Tests.Resort.Trade;

/// <summary>The wagon under tables that are broken, or have changed since the save.</summary>
public sealed class WagonTableTests : IDisposable
{
    private readonly OwnServer m_server = new();

    public void Dispose() => m_server.Dispose();

    [Fact]
    public void WithoutADefinitionNothingIsOfferedOrSaved()
    {
        m_server.EditTable("dealerdefinition", rows => rows.Clear());
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;

        game.EnterResort();
        game.RestoreWagon();
        game.OpenWagon();

        Assert.All(game.Errors, error => Assert.Contains("DrugDealerDefinitionData is empty", error.Message));
        Assert.NotEmpty(game.Errors);
        Assert.Empty(game.Wagon.DrugDealerDeals);
        Assert.False(game.Sees("WantHelp") || game.Sees("AddBox") || game.Sees("Restock"));
    }

    [Fact]
    public void ASmallerMarketIsFilledUpAndALostContractRowStopsNothing()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        game.Give("hard_currency", 5);
        game.Give("soft_currency", 200);
        game.RestoreWagon();
        game.OpenWagon();
        game.BuyCrate(0);
        game.AskZuzu();
        game.HireZuzu(contract: 1);

        m_server.EditTable("dealerdefinition", rows => rows[0]["initial_boxes_amount"] = 7);
        m_server.EditTable("dealerhiring", rows => rows.RemoveAt(1));
        game.RestartInResort();
        game.Tap("OK"); // The wagon's appeal, counted at the start, brings a rank.
        game.Wait(1);
        Assert.Equal(Enumerable.Range(0, 7), game.Wagon.DrugDealerDeals.Select(box => box.Index));
        Assert.True(game.Wagon.DrugDealerDeals[0].HasBought);

        game.OpenWagon();
        game.AskZuzu();
        game.SendZuzuFor("mint_tea");
        game.BuyOffer(1);
        Assert.True(game.Sees("Tea break"));
    }

    [Fact]
    public void WithoutTheServerCratesAreSoldAndTheSaveCatchesUp()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        game.Give("soft_currency", 200);
        game.RestoreWagon();
        game.OpenWagon();
        game.ToleratesErrors = true;

        m_server.Stop();
        game.BuyCrate(0);
        game.Wait(90);
        Assert.True(game.Sees("Sold out"));
        Assert.Contains("DrugDealerPersistence", game.Saver.PersistenceKeysToDirtyForServer);

        m_server.Start();
        game.Until(() => game.IsSynced, 600);
    }

    [Fact]
    public void TooFewPassesBuyNoContract()
    {
        m_server.EditTable("coupon", rows => rows.Single(row => (int)row["item_id"]! == 191)["required_amount"] = 3);
        using var game = GameDriver.InResort(m_server.Launch);
        game.Give("drug_dealer_contract_coupom", 2);
        game.RestoreWagon();
        game.OpenWagon();
        game.AskZuzu();

        game.HireZuzuByCoupon();

        Assert.True(game.Sees("2/3"));
        Assert.False(game.Wagon.SingleContractActiveState);
    }
}
