using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Hud.Offers;
using Solmira.Resort.Shop.Offers;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Game.Tests.Resort.Shop;

/// <summary>Offers under tables and settings that are broken or have changed.</summary>
public sealed class OfferMishapTests : IDisposable
{
    private readonly OwnServer m_server = new();

    public void Dispose() => m_server.Dispose();

    [Fact]
    public void FaultyRowsAreReportedAndCostOnlyThemselves()
    {
        m_server.EditTable("specialoffers", rows => (rows[0]["discount"], rows[0]["is_pop_up"]) = (100, true));
        m_server.EditTable(
            "chainoffers",
            rows =>
            {
                rows[0]["chain_offer_steps"]![3]!["rewards"] = null;
                rows[1] = JObject.Parse(rows[1].ToString().Replace("garden_trail", "tea_trail_big"));
                rows[0]["is_pop_up"] = rows[1]["is_pop_up"] = true;
            }
        );
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;
        game.EnterResort();

        game.StartOffer(new SpecialOfferReward(1));
        Assert.False(game.Find<SpecialOfferScreen>().m_fullPrice.IsActive);
        game.DeclineOffer();
        game.StartOffer(new ChainOfferReward("tea_trail"));
        Assert.True(game.Sees("Step_3") && !game.Sees("Step_4"));
        game.Key(Key.Escape);
        game.Wait(0.6);

        // One chain's key begins the other's.
        game.StartOffer(new ChainOfferReward("tea_trail_big"));
        game.TapStep(1);
        Assert.Equal(
            (1, 2),
            (game.Chains.GetChainOfferProgress("tea_trail"), game.Chains.GetChainOfferProgress("tea_trail_big"))
        );
        AssertReported(game, "a discount of 100", "tea_trail_4 has no requirement or reward");
    }

    [Fact]
    public void WhatWasSavedWithoutARowIsReportedAndNotShown()
    {
        using var game = GameDriver.InResort();
        var end = game.Resolve<ITimeManager>().UtcNow.AddDays(1);
        game.Purchases.InsertSpecialOffer(new(99, "gone", 86400, end, false, false), () => { }, 86400);
        game.Purchases.InsertPiggyBank(new(98, 86400, end), () => { }, 86400);
        game.Chains.AddChainOffer(new("lost", end, 86400), _ => { }, 86400);
        game.ToleratesErrors = true;
        game.RestartInResort();

        Assert.Empty(game.Purchases.RunningSpecialOffers);
        Assert.Empty(game.Chains.ActiveChainOffers);
        Assert.DoesNotContain(game.Find<HUDSpecialOffers>().Node.FindAll<HUDOfferEntry>(), entry => entry.IsVisible);
        AssertReported(game, "not found by ID: 99", "not found by ID: 98", "\"lost\" not found");
    }

    [Fact]
    public void AnUnreadableSettingIsReportedAndBringsNoBank()
    {
        m_server.ChangeSettings($$"""{ "{{PiggyBankTimeTrigger.SETTING}}": "[{" }""");
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;
        game.EnterResort();

        Assert.Null(game.Purchases.DateTimeNewPiggyBank);
        AssertReported(game, "piggy_bank_time_trigger_data has errors", "trigger data not found");
    }

    private static void AssertReported(GameDriver game, params string[] faults) =>
        Assert.All(faults, fault => Assert.Contains(game.Errors, error => error.Message.Contains(fault)));
}
