using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.Chains;

namespace Solmira.Driving;

/// <summary>Meets special offers, the piggy bank, chain offers and the ad balloon.</summary>
internal static class OfferDriving
{
    private const double SCREEN_SECONDS = 0.7;

    extension(GameDriver game)
    {
        public ChainOfferPersistence Chains => game.Resolve<ChainOfferPersistence>();

        /// <summary>Strikes the offers from the levels' rewards, until the resort is left.</summary>
        public void ForgoOffers()
        {
            var levels = game.Resolve<LevelUpManager>();
            foreach (var level in Enumerable.Range(1, levels.MaxPlayerLevel))
                levels
                    .GetLevelRewards(level, LevelType.PlayerLevel)
                    .RemoveAll(reward => reward is SpecialOfferReward or ChainOfferReward);
        }

        /// <summary>Claims the reward that starts an offer, a bank or a chain, and waits for its pop-up.</summary>
        public void StartOffer(Reward reward)
        {
            game.Claim(reward);
            game.Wait(SCREEN_SECONDS);
        }

        /// <summary>By its entry in the HUD's column: "SpecialOffer", "PiggyBank" or "ChainOffer".</summary>
        public void OpenOffer(string entry) => game.TapAndWait($"Offers/{entry}", SCREEN_SECONDS);

        public void DeclineOffer() => game.TapAndWait("NoThanks", SCREEN_SECONDS);

        /// <summary>One tap: a price in gems takes two, and one in money opens the pretend store.</summary>
        public void TapStep(int step) => game.TapAndWait($"Step_{step}/Take", SCREEN_SECONDS);

        /// <summary>Sends the ad balloon up in the middle of the view, as no ad network ever will, and taps it.</summary>
        public void OpenAdBalloon()
        {
            game.Runtime.MakeCurrent();
            game.Resolve<WorldADManager>().TryCreateAD();
            game.Find<WorldADView>().Node.Position = Camera.Main!.Node.Position;
            game.TapAndWait("VideoBalloon", SCREEN_SECONDS);
        }

        /// <summary>Opens a gift of five coins, which offers four gems more wherever there is an ad.</summary>
        public void OpenGiftWithBonus()
        {
            game.Runtime.MakeCurrent();
            game.Resolve<ScreenManager>()
                .GetScreen<LootBoxScreen>()
                .Show(new(LootBoxInfo.GIFT, [new ItemReward(1, 5)], null, [new ItemReward(2, 4)]));
            game.Wait(1);
            game.Tap("Chest");
            game.Wait(2);
        }
    }
}
