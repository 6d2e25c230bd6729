using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Driving;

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

        /// <summary>Counts one more win of the first stage, with its coins, in one save.</summary>
        public void EarnCoins() => game.WinStages(1);

        /// <summary>Counts one more win of the campaign's first stages, with their coins and heroes, in one save.</summary>
        public void WinStages(int count)
        {
            var (stages, rewards) = (game.Resolve<StageManager>(), game.Resolve<IRewardService>());
            game.Saver.LockSave();
            foreach (var stage in stages.GetStages().Take(count).Select(stage => stage.StageData))
            {
                stages.ProcessBattleInfo(new BattleInfo { StageLevel = stage.Key, IsPlayerWon = true });
                rewards.Claim(
                    stage.Rewards.Where(one => one is ItemReward or CharacterReward).Where(rewards.CanClaim),
                    null
                );
            }
            game.Saver.UnlockSave();
            game.Saver.TrySaveLocalAndServer();
        }

        /// <summary>Buys a level for the first hero whom the coins can raise, if there is one.</summary>
        public void BuyALevel()
        {
            var (heroes, upgrades) = (game.Resolve<CharacterPersistence>(), game.Resolve<BattleUnitUpgradeManager>());
            var hero = game.Units.AllyUnitDatas.Find(one =>
                heroes.IsCharacterUnlocked(one.Key) && upgrades.CanUnitLevelUp(one.Key)
            );
            if (hero is not null)
                upgrades.TryLevelUp(hero.Key);
        }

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
                if (isWon)
                    game.Units.Allies.ForEach(ally => ally.Conditions.Add(UnitConditions.ImmuneToEffects));
                game.Wait(3);
                foreach (var unit in game.Units.AllUnits.ByType(isWon ? BattleUnitType.Enemy : BattleUnitType.Ally))
                    unit.Fell();
                game.FinishRound();
            } while (game.Battle.RoundState is not null);
            game.Wait(1);
        }
    }
}
