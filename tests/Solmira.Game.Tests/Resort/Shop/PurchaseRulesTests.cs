using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Game.Tests.Resort.Shop;

public sealed class PurchaseRulesTests : IDisposable
{
    private const int BANK = 901;

    private readonly OwnServer m_server = new();

    public void Dispose() => m_server.Dispose();

    [Theory]
    [InlineData("""{\"orderId\":\"GPA.12-34\",\"x\":1}""", "GPA.12-34")]
    [InlineData("""GPA.12\ orderId none\""", "")]
    [InlineData("orderId GPA.12", "")]
    public void TheOrderIdLiesBetweenItsNameAndABackslash(string receipt, string orderId) =>
        Assert.Equal(orderId, IAPService.GetOrderIDFromReceipt(receipt));

    [Theory]
    [InlineData("First_Package", 30 + 85)]
    [InlineData("disabled", 15 + 85)]
    public void InTheOtherBonusModesAtMostTheFirstPackIsDoubled(string mode, int gems)
    {
        m_server.ChangeSettings($$"""{ "iap_package_first_buy_bonus_type": "{{mode}}" }""");
        using var game = GameDriver.InResort(m_server.Launch);
        game.OpenStore();
        Assert.Equal(mode != "disabled", game.Sees("Gems, Doubled Once"));

        game.Tap("gems_1");
        game.PayPretending();
        Assert.False(game.Sees("Gems, Doubled Once") || game.Sees("gems_2/Bonus"));
        game.Tap("gems_2");
        game.PayPretending();
        Assert.Equal(30 + gems, game.Gems);
    }

    [Fact]
    public void ABankFillsToItsCapAndIsPaidOutEvenIfItRanOutMeanwhile()
    {
        m_server.EditTable(
            "piggybank",
            rows =>
                rows.Add(
                    JObject.Parse(
                        $$"""
                        { "id": {{BANK}}, "unique_key": "bank", "store": "iap_store_01", "requirement_id": "iap.piggy_bank",
                          "milestones": [10, 20, 30], "trading_post_value": 7, "send_cargoship_value": 20, "duration": 600 }
                        """
                    )
                )
        );
        using var game = GameDriver.InResort(m_server.Launch);
        game.Purchases.InsertPiggyBank(
            new(BANK, 600, game.Resolve<ITimeManager>().UtcNow.AddSeconds(600)),
            () => { },
            600
        );
        game.RestartInResort();
        var service = game.Resolve<IAPService>();
        List<string> heard = [];
        game.Resolve<SignalBus>()
            .Subscribe<OnPiggyBankMilestoneUpdatedSignal>(update =>
                heard.Add(
                    $"{update.CurrentCurrencyValue} {update.PiggyMilestoneActionType} {update.ReachedMilestoneIndex}"
                )
            );

        foreach (var action in (string[])["TradingPost", "PartyRoom", "TradingPost", "SendCargoShip", "TradingPost"])
            service.IncreasePiggyBankReward(Enum.Parse<PiggyBankRewardType>(action));
        Assert.Equal(["7 Item_Added 0", "14 Reached 1", "30 Finished 2"], heard);

        service.Buy(game.Resolve<IIAPManager>().GetPiggyBankDataByID(BANK)!);
        game.Sleep(TimeSpan.FromHours(1));
        game.SetFocus(false);
        game.SetFocus(true);
        game.Until(() => game.Purchases.RunningPiggyBank is null, 1);
        game.PayPretending();
        Assert.Equal((30 + 30, 0), (game.Gems, game.Purchases.PiggyBankHardCurrencyAmount));
    }

    [Fact]
    public void ARequirementInMoneyIsMetOnlyOnceItIsPaid()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        var (price, requirements, times) = (new IAPRequirement(), game.Resolve<IRequirementService>(), 0);
        price.Initialize("step", game.Resolve<IIAPManager>().InappProducts[0].IAPData!, default, "");

        var other = new IAPRequirement();
        other.Initialize("other", price.IAPData!, default, "");

        requirements.Consume(other, null, () => times += 10);
        game.Tap("PretendCancel");
        game.Wait(1);
        for (var attempt = 0; attempt < 2; attempt++)
        {
            requirements.Consume(price, null, () => times++);
            game.Wait(1);
            Assert.Equal((0, false), (times, requirements.CanConsume(price)));
            game.Tap(attempt == 0 ? "PretendCancel" : "PretendBuy");
            game.Wait(1);
        }
        game.CollectPurchase();
        Assert.Equal((1, true), (times, requirements.CanConsume(price)));
    }

    [Fact]
    public void ASavedOfferWhoseRowIsGoneStillEndsUnderItsKey()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        var end = game.Resolve<ITimeManager>().UtcNow.AddSeconds(60);
        game.Purchases.RunningSpecialOffers.AddRange(
            new(901, "gone", 60, end, false, false),
            new(0, "nameless", 60, end, false, false)
        );
        List<string> ended = [];
        game.Resolve<SignalBus>().Subscribe<OnSpecialOfferFinishedSignal>(signal => ended.Add(signal.SpecialOfferKey));

        game.Resolve<IAPService>().ReloadTimers();
        game.Until(() => game.Purchases.RunningSpecialOffers is [], 61);

        Assert.Equal(["gone"], ended);
    }
}
