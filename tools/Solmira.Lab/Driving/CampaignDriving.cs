using Solmira.Game.Battle.Units;
using Solmira.Game.BattleMeta.Progress;
using Solmira.Game.Economy.Items;
using Solmira.Game.Economy.Rewards;
using Solmira.Game.UI.Screens;

namespace Solmira.Lab.Driving;

/// <summary>Short cuts through the screens between two fights. They need a game that is loaded.</summary>
internal static class CampaignDriving
{
    extension(GameDriver game)
    {
        public int Coins => game.Resolve<InventoryPersistence>().GetItemQuantity(ItemConstants.SoftCurrency);

        /// <summary>The keys of the open screens, the bottom one first.</summary>
        public string[] OpenScreens => [.. game.Resolve<ScreenManager>().ScreensStack.Select(screen => screen.Key)];

        public void GiveCoins(int amount) =>
            game.Resolve<IRewardService>()
                .Claim(
                    new ItemReward(game.Resolve<IItemManager>().GetItem(ItemConstants.SoftCurrency).Id, amount),
                    null
                );

        /// <summary>Taps each in turn, and lets the screen that follows come to rest.</summary>
        public void Visit(params string[] targets)
        {
            foreach (var target in targets)
            {
                game.Tap(target);
                game.Wait(1);
            }
        }

        /// <summary>Plays the running stage to its finish screen, with each round decided beforehand.</summary>
        public void DecideStage(bool isWon, string hero = "glof")
        {
            do
            {
                game.UntilPreparation();
                if (game.Units.GetBattleUnitByKey(hero) is null)
                    game.Buy(hero, 3, 2);
                game.Ready();
                game.Wait(3);
                foreach (var unit in game.Units.AllUnits.ByType(isWon ? BattleUnitType.Enemy : BattleUnitType.Ally))
                    unit.DecreaseCurrentStats(Stats.Health, float.MaxValue);
                game.FinishRound();
            } while (game.Battle.RoundState is not null);
            game.Wait(1);
        }
    }
}
