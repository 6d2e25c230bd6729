using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Driving;

/// <summary>Plays the trading post.</summary>
internal static class TradingPostDriving
{
    extension(GameDriver game)
    {
        public TradeDealService Post => game.Resolve<TradeDealService>();
        public TradingPostScreen PostScreen => game.Resolve<ScreenManager>().GetScreen<TradingPostScreen>();

        /// <summary>The slots that hold a visitor's deal.</summary>
        public List<TradeDeal> Deals => [.. game.Post.AllDeals.OfType<TradeDeal>()];

        /// <summary>Restores it and unlocks its button, free and at once.</summary>
        public void RestoreTradingPost()
        {
            game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.TRADING_POST);
            game.BuildingOf(TradeDealService.TRADING_POST_KEY).ForceImmediateBuildingUpgrade(1);
            game.Wait(3);
        }

        /// <summary>By its button in the HUD.</summary>
        public void OpenTradingPost()
        {
            game.Tap("Features/TradingPost");
            game.Wait(0.6);
        }

        /// <summary>Taps a slot's card, after scrolling the board to it.</summary>
        public void ChooseDeal(int slot)
        {
            var cards = game.PostScreen.ActiveTradeDealViews;
            if (cards.Count > 6)
            {
                game.Wheel(cards[4], slot < 6 ? 10 : -10);
                game.Wait(0.6);
            }
            game.Tap(cards[slot].Toggle);
        }

        /// <summary>Completes a deal that can be met, and waits for the next visitor. A gift may have opened by then.</summary>
        public void CompleteDeal(int slot)
        {
            game.ChooseDeal(slot);
            game.Tap(game.PostScreen.CompleteDealButton);
            game.Wait(DealCelebration.SECONDS + 0.1);
        }

        public void SkipDeal(int slot)
        {
            game.ChooseDeal(slot);
            game.TapTwice(game.PostScreen.SkipDealButton);
        }

        /// <summary>Puts all that a deal asks into storage, out of nowhere.</summary>
        public void StockFor(TradeDeal deal)
        {
            foreach (var asked in deal.Requirements.OfType<ItemRequirement>())
                game.Give(game.Resolve<IItemManager>().GetItem(asked.ItemId).Key, asked.Quantity);
        }

        /// <summary>Puts a deal of one's own making into a slot.</summary>
        public TradeDeal PinDeal(int slot, int visitor, List<Requirement> asked, params List<Reward> paid)
        {
            game.Resolve<TradeDealManager>().ReplaceTradeDeal(visitor, paid, asked, 0, -1, 0, slot, hasAdBoost: false);
            return (TradeDeal)game.Post.AllDeals[slot];
        }
    }
}
