using Corvane.SDK;
using Newtonsoft.Json.Linq;
using Solmira.Common.Platform.Billing;
using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Shop.Store;
using Solmira.Resort.Shop.Store.Cards;

namespace Solmira.Game.Tests.Resort.Shop;

/// <summary>Purchases without a server, across a restart, and under tables that are broken or have changed.</summary>
public sealed class PurchaseMishapTests : IDisposable
{
    private readonly OwnServer m_server = new();

    public void Dispose() => m_server.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsPaidWithoutTheServerIsGrantedOnceByTheNextTapOrStart(bool restarts)
    {
        using var game = GameDriver.InResort(m_server.Launch);
        PayWithoutServer(game);
        game.Tap("Support");
        Assert.Contains("/help", Assert.Single(game.OpenedUrls).AbsolutePath);
        Assert.Equal(30, game.Gems);

        if (restarts)
            game.RestartInResort();
        else
            game.Tap("gems_4");
        game.CollectPurchase();
        game.RestartInResort();
        game.Wait(2);
        Assert.Equal(30 + 30, game.Gems);
        Assert.Single(game.ServerPurchases());
    }

    [Fact]
    public void AGameThatEndsBetweenPayingAndTheGrantDeliversAtTheNextStart()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        game.OpenStore();
        game.Tap("gems_1");
        game.Until("PretendBuy");
        Assert.Contains("gems_1", FennickPlayerPrefs.GetString(nameof(IAPPersistence)));
        game.Tap("PretendBuy");
        game.Until(() => LocalStoreBilling.Pending.Count == 1);
        Assert.Equal(30, game.Gems);

        game.RestartInResort();
        game.Until(() => LocalStoreBilling.Pending.Count == 0, 5);

        // The frame that confirms has also saved the grant.
        Assert.Equal(30 + 30, game.Gems);
        Assert.False(game.Purchases.IsDirty || game.Resolve<StoragePersistence>().IsDirty);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AKillAfterPayingGrantsOnceHoweverFarTheServerHasCome(bool serverIsAhead)
    {
        using var killed = GameDriver.InResort(m_server.Launch);
        killed.OpenStore();
        killed.Tap("gems_1");
        killed.Tap("PretendBuy");
        killed.Until(() => LocalStoreBilling.Pending.Count == 1);

        // What the disk holds now, without anything that a game saves on its way out.
        Preferences.Current.TryWriteNow();
        var wreck = Directory.CreateDirectory(Path.Combine(killed.DataDir, "wreck")).FullName;
        foreach (var file in Directory.GetFiles(killed.DataDir).Where(file => !file.EndsWith(".lock")))
            File.Copy(file, Path.Combine(wreck, Path.GetFileName(file)));
        if (serverIsAhead)
        {
            killed.CollectPurchase();
            killed.Wait(2);
        }

        using var game = GameDriver.InResort(m_server.Launch with { DataDir = wreck });
        game.Until(() => LocalStoreBilling.Pending.Count == 0, 10);
        game.RestartInResort();
        game.Wait(2);
        Assert.Equal(30 + 30, game.Gems);
        Assert.Single(game.ServerPurchases());
    }

    [Theory]
    [InlineData("before the purchase")]
    [InlineData("while the store asks")]
    [InlineData("while the store asks for a trail's step")]
    [InlineData("after a payment without the server")]
    public void APurchaseOnTheOutdatedOfTwoDevicesIsNeitherPaidInVainNorLost(string since)
    {
        m_server.Running.Options.TrustSocialIds = true;
        using var game = GameDriver.InResort(m_server.Launch);
        JoinClub(game);
        game.PassWelcome();
        game.SaveOnServer();
        using var other = GameDriver.InResort(m_server.Launch);
        other.ToleratesErrors = true;
        JoinClub(other);
        other.Tap("CloudSave");
        other.TapAndWait("KeepSave");
        var gems = game.Gems;

        if (since == "after a payment without the server")
        {
            game.StartOffer(new PiggyBankReward(2));
            game.Purchases.SetPiggyBankCurrencyAmount(30);
            game.OpenOffer("PiggyBank");
            PayWithoutServer(game, "BuyBank");
        }
        else if (since == "while the store asks for a trail's step")
        {
            game.StartOffer(new ChainOfferReward("tea_trail"));
            game.SaveOnServer();
            game.OpenOffer("ChainOffer");
            foreach (var step in (int[])[1, 2, 2, 3])
                game.TapStep(step);
        }
        else
            game.OpenStore();
        if (since == "while the store asks")
            game.Tap("gems_1");
        var isAsked = since.StartsWith("while the store asks");
        if (isAsked)
            game.Until("PretendBuy");
        other.RestartInResort();
        other.Give("mint", 5);
        other.SaveOnServer();
        game.ToleratesErrors = true;
        if (since == "after a payment without the server")
            game.RestartInResort();
        else
        {
            game.Tap(isAsked ? "PretendBuy" : "gems_1");
            game.Until("Your progress has changed", 5);
            game.Tap("Confirm");
            game.PlayOnUntil(() => game.IsInBattleMode);
            game.EnterResort();
        }
        if (since == "before the purchase")
        {
            Assert.Empty(LocalStoreBilling.Pending);
            game.OpenStore();
            game.Tap("gems_1");
            game.Tap("PretendBuy");
        }
        game.CollectPurchase();
        game.SaveOnServer();
        game.RestartInResort();
        other.RestartInResort();

        foreach (var device in (GameDriver[])[game, other])
            Assert.Equal((other.Amount("mint"), gems + 30), (device.Amount("mint"), device.Gems));
        Assert.Single(game.ServerPurchases());
    }

    [Fact]
    public void AVisitNeitherOpensTheStoreNorTakesDelivery()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        PayWithoutServer(game);
        game.Tap("Support");
        game.LeaveStore();

        game.VisitShowplace();
        game.Resolve<InAppShop>().Open();
        game.Wait(2);
        Assert.False(game.IsInStore || game.Sees("BuyGems"));
        Assert.Empty(game.ServerPurchases());

        game.GoHome();
        game.CollectPurchase();
        Assert.Equal(30 + 30, game.Gems);
    }

    [Fact]
    public void AnothersReceiptGivesNothingAndSpoilsNoLaterPurchase()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        var receipt = "";
        game.Resolve<SignalBus>().Subscribe<OnProductBoughtSignal>(signal => receipt = signal.Product.Receipt);
        PayWithoutServer(game);
        game.Key(Key.Escape);
        using (var thief = GameDriver.Loaded(m_server.Launch))
        {
            var isSaved = false;
            CorvaneSDK.PurchasesController.Save(
                1,
                receipt,
                "x",
                "x",
                1,
                "x",
                "x",
                "x",
                default,
                _ => isSaved = true,
                null
            );
            thief.Until(() => isSaved);
        }

        game.Tap("gems_1");
        game.Until("Already delivered", 10);
        game.Key(Key.Escape);
        Assert.Equal((30, 0), (game.Gems, game.OpenedUrls.Count));

        // Its transaction stays open. It pays neither for a question that was left unanswered, nor against a paid one.
        game.Tap("gems_2");
        game.RestartInResort();
        game.Wait(2);
        Assert.Equal((30, false), (game.Gems, game.Purchases.IsPurchasePaid));
        PayWithoutServer(game);
        game.RestartInResort();
        game.CollectPurchase();
        Assert.Equal(30 + 30, game.Gems);
    }

    [Fact]
    public void AnEarlierPurchaseDoesNotPayForABuilding()
    {
        using var game = GameDriver.InResort(m_server.Launch);
        PayWithoutServer(game);
        game.Tap("Support");
        game.LeaveStore();

        game.PlaceStoreBuilding("crystal_fountain");
        game.CollectPurchase();

        Assert.Equal((30 + 30, true), (game.Gems, game.World.IsInEditMode));
    }

    [Fact]
    public void AStoreThatDoesNotStartShowsNoPricesAndSellsNothing()
    {
        using var game = GameDriver.Loaded(m_server.Launch);
        FennickPlayerPrefs.Set(LocalStoreBilling.OUT_OF_ORDER_KEY, true);
        game.ToleratesErrors = true;
        game.EnterResort();
        game.OpenStore();
        game.Tap("gems_1");
        game.Until("The store is unavailable just now", 1);
        Assert.True(game.Sees("-"));
        Assert.Contains("out of order", Assert.Single(game.Errors).Message);
    }

    [Fact]
    public void AFaultyRowOrAMissingTableCostsOnlyItself()
    {
        m_server.EditTable(
            "iapstores",
            rows =>
            {
                rows[1]["requirement_id"] = "iap.no_product";
                rows[2]["item_reward_id"] = "no_reward";
                rows[3]["store_group"] = "no_group";
                rows[5]["requirement_id"] = "item.no_price";
            }
        );
        m_server.RemoveTable("piggybank");
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;
        game.EnterResort();
        game.OpenStore();
        game.Tap("gems_4");
        game.PayPretending();

        Assert.Equal(30 + 840, game.Gems);
        Assert.False(game.Sees("gems_1") || game.Sees("gems_2") || game.Sees("coins_1") || game.Sees("Tab_no_group"));
        Assert.All(
            ["no_product", "no_reward", "no_group", "no_price", "piggybank"],
            fault => Assert.Contains(game.Errors, error => error.Message.Contains(fault))
        );
    }

    [Fact]
    public void OffersAreTheFirstPanelUntilTheyAreBoughtOrRunOut()
    {
        m_server.EditTable(
            "specialoffers",
            rows => rows.Merge(new JArray(Offer(901, seconds: 0), Offer(902, seconds: 20)))
        );
        using var game = GameDriver.InResort(m_server.Launch);
        game.RunOffer(901);
        game.RunOffer(902);
        game.RestartInResort();
        game.OpenStore("offers");
        Assert.True(game.Sees("Tab_offers") && game.Sees("$1.98"));
        AssertTabsLeadToTheirPanels(game);

        game.ShowStoreGroup("offers");
        game.Tap("offer_901");
        game.PayPretending();
        Assert.Equal((4, false, true), (game.Amount("mint_tea"), game.Sees("offer_901"), game.Sees("offer_902")));
        game.UntilGone("Tab_offers", 20);
        Assert.False(game.Sees("Panel_offers"));
        AssertTabsLeadToTheirPanels(game);
    }

    [Fact]
    public void AnOfferOfAllOffHasNoFullPriceAndItsEndDuringAGlideLeavesATabChosen()
    {
        var offer = Offer(901, seconds: 0);
        offer["discount"] = 100;
        m_server.EditTable("specialoffers", rows => rows.Add(offer));
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;
        game.EnterResort();
        game.RunOffer(901);
        game.OpenStore("offers");
        var store = game.Find<IAPScreen>();
        Assert.True(game.Sees("$0.99"));
        Assert.False(store.Node.FindAll<IAPScreenSpecialOfferItem>().Single().m_fullPrice.IsActiveSelf);
        Assert.Contains("a discount of 100", Assert.Single(game.Errors).Message);

        game.Tap("Tab_buildings");
        game.Resolve<IAPService>().OnSpecialOfferFinished(901);
        game.Wait(1);
        Assert.Single(store.Node.FindAll<IAPScreenTab>(), tab => tab.ToggleStatus);
    }

    private static JObject Offer(int id, int seconds) =>
        JObject.Parse(
            $$"""
            { "id": {{id}}, "key": "offer_{{id}}", "unique_key": "offer_{{id}}", "store": "iap_store_01",
              "requirement_id": "iap.offer_small", "discount": 50, "duration_in_seconds": {{seconds}},
              "rewards": [{ "$type": "ItemReward", "p1": 20, "quantity": 4 }] }
            """
        );

    private static void AssertTabsLeadToTheirPanels(GameDriver game)
    {
        var store = game.Find<IAPScreen>();
        foreach (var group in (string[])["free_fertilizer", "loot_box", "hard_currency", "soft_currency"])
        {
            game.ShowStoreGroup(group);
            var (window, panel) = (
                store.m_groupsScroll.Node,
                store.m_packagesContainer.Children.Single(child => child.Name == $"Panel_{group}")
            );
            Assert.InRange(
                MathF.Abs(window.ToLocal(panel.CenterOnWorld()).X),
                0,
                (window.Size.X - panel.Size.X) / 2 + 1
            );
        }
    }

    private static void JoinClub(GameDriver game)
    {
        game.SaveOnServer();
        game.BeKnownAs("shared");
        game.Tap("Settings");
        game.LogIn();
    }

    private void PayWithoutServer(GameDriver game)
    {
        game.OpenStore("hard_currency");
        PayWithoutServer(game, "gems_1");
    }

    private void PayWithoutServer(GameDriver game, string button)
    {
        game.ToleratesErrors = true;
        m_server.Stop();
        game.Tap(button);
        game.Tap("PretendBuy");
        game.Until("No connection");
        m_server.Start();
    }
}
