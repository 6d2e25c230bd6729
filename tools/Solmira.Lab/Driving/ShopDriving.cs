using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.MissingItems;

namespace Solmira.Lab.Driving;

/// <summary>Plays the resort's shops.</summary>
internal static class ShopDriving
{
    extension(GameDriver game)
    {
        public void OfferMissing(Action? bought, params Requirement[] cost)
        {
            game.Resolve<BuyMissingItemScreenController.Factory>().Offer(cost, bought, ActionType.DebugOptions);
            game.Wait(1.5f);
        }

        public void OfferExpired(int price, LateQuest quest)
        {
            Reward[] rewards = [new ItemReward(1, 300), new ItemReward(60, 2), new ExperienceReward(40)];
            game.Resolve<ScreenManager>()
                .GetScreen<BuyExpiredRewardsScreen>()
                .Show(new BuyExpiredRewardsScreenController(rewards, price, quest, () => quest.Completions++));
            game.Wait(1.5f);
        }
    }
}

/// <summary>Notes what the offer of expired rewards does to its quest.</summary>
internal sealed class LateQuest : IExpiredQuest
{
    public bool HasRewards { get; private set; }
    public int Completions { get; set; }

    public void UnlockRewards() => HasRewards = true;
}
