using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Driving;

/// <summary>Hands out the resort's gifts and drops, and opens them.</summary>
internal static class GiftDriving
{
    extension(GameDriver game)
    {
        public bool IsGiftShown => game.Resolve<ScreenManager>().IsShown<LootBoxScreen>();

        /// <summary>A gift that pays when its screen opens.</summary>
        public void QueueGift(params Reward[] rewards) =>
            game.Resolve<LootBoxService>()
                .AddLootBoxInQueue(game.Resolve<LootBoxInfo.Factory>().Create(LootBoxInfo.GIFT, rewards, null, true));

        /// <summary>Opens the gift that is on the screen, and closes it.</summary>
        public void OpenGift()
        {
            game.Wait(1);
            game.Tap("Chest");
            game.Until("Click to collect");
            game.Tap("Chest");
            game.Wait(0.5f);
        }

        /// <summary>Lays a reward on the ground, a little below a point of the world.</summary>
        public void Drop(ItemReward reward, Vector2 near) =>
            game.Resolve<ItemDropOnWorldRewardCollectionClaimer.Factory>()
                .Create([reward], new RewardClaimerInfo(near, ActionType.Fixable, AnalyticsOrigin.Fixable))
                .Claim();
    }
}
