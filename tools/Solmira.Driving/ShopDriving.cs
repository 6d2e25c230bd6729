using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.Shop.DailyRewards;

namespace Solmira.Driving;

/// <summary>Plays the resort's shops.</summary>
internal static class ShopDriving
{
    extension(ShopItemView card)
    {
        public HashSet<string> Texts => [.. card.Node.FindAll<Label>().Select(label => label.Text)];
    }

    extension(GameDriver game)
    {
        public ShopScreen Shop => game.Resolve<ScreenManager>().GetScreen<ShopScreen>();

        public IShopItem ShopItem(string key) => game.Resolve<IShopItemManager>().GetShopItemByKey(key)!;

        /// <summary>On a category, as a guide does, or else on the list of them.</summary>
        public void OpenShop(ShopItemCategory? category = null)
        {
            game.Resolve<ScreenManager>().CloseAllScreens();
            game.Wait(0.5f);
            var controller = game.Resolve<ShopScreenController.Factory>().Create(new(category is null));
            game.Shop.ShowScreenOnTab(category ?? ShopItemCategory.Factories, controller);
            game.Wait(1);
        }

        /// <summary>Opens the shop and brings a building's card into view.</summary>
        public ShopItemView FindCard(string key)
        {
            var category = game.Shop.FindTabCategoryByItemId(game.ShopItem(key).BuildingId);
            game.OpenShop(category);
            if (category == ShopItemCategory.Decorations)
                game.Shop.ForceFilterTabChange(game.Shop.FindTabFilterByItemKey(key));
            var card = game.Shop.GetActiveItens().Single(card => card.ItemKey == key);
            game.Shop.FastScrollToItem(card);
            game.Until(() => !game.Shop.IsScrollingByFunction);
            return card;
        }

        /// <summary>Puts a building into storage, out of nowhere.</summary>
        public void StoreBuilding(string key) =>
            game.Resolve<StorageBuilding>().AddBuildingToStorage(game.ShopItem(key).BuildingId, Guid.NewGuid());

        public void SetAmounts(params (string ItemKey, int Amount)[] amounts)
        {
            foreach (var (key, amount) in amounts)
                game.SetAmount(key, amount);
        }

        public void ForgoDailyGifts()
        {
            var (calendar, never) = (game.Resolve<DailyRewardsPersistence>(), DateTime.UnixEpoch.AddYears(5000));
            if (calendar.LastDateCollected != never)
                calendar.SetLastDateCollected(never);
        }

        /// <summary>Unlocks the calendar, which opens on its first day.</summary>
        public void StartDailyGifts()
        {
            game.GetsDailyGifts = true;
            game.Resolve<DailyRewardsPersistence>().SetLastDateCollected(DateTime.UnixEpoch);
            game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.DAILY_REWARDS);
            game.Wait(1.5f);
        }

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
