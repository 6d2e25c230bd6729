using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving;

/// <summary>Short cuts into a fight, and the player's moves in it. They need a game that is loaded.</summary>
internal static class BattleDriving
{
    private const double LONGEST_ROUND = 180;

    extension(BattleUnit unit)
    {
        /// <summary>Takes all its health, as a blow would.</summary>
        public void Fell() => unit.DecreaseCurrentStats(Stats.Health, float.MaxValue);
    }

    extension(GameDriver game)
    {
        public BattleStageManager Battle => game.Resolve<BattleStageManager>();
        public BattleUnitManager Units => game.Resolve<BattleUnitManager>();
        public BattleGridService Grid => game.Resolve<BattleGridService>();

        /// <summary>The first unit on the board with this key.</summary>
        public BattleUnit Unit(string key) =>
            game.Units.GetBattleUnitByKey(key) ?? throw new DriverException($"No \"{key}\" is on the board.");

        public void UnlockHeroes(params string[] keys) =>
            game.Grant(keys.Select(key => new CharacterReward { CharacterKey = key }));

        public void UnlockSpells(params string[] keys) =>
            game.Grant(keys.Select(key => new PlayerSkillReward { PlayerSkillKey = key }));

        /// <summary>Gives the player every hero and spell.</summary>
        public void UnlockAll()
        {
            game.UnlockHeroes([.. game.Units.AllyUnitDatas.Select(hero => hero.Key)]);
            game.UnlockSpells([.. game.Resolve<DeckService>().AllSkills.Select(spell => spell.data.Key)]);
        }

        /// <summary>Counts the campaign's first stages as won, without their rewards.</summary>
        public void ClearStages(int count)
        {
            var stages = game.Resolve<StageManager>();
            foreach (var stage in stages.GetStages().Take(count))
                stages.ProcessBattleInfo(new BattleInfo { StageLevel = stage.StageData.Key, IsPlayerWon = true });
        }

        /// <summary>Unlocks up to five heroes and makes them the deck.</summary>
        public void SetDeck(params string[] keys)
        {
            game.UnlockHeroes(keys);
            game.Resolve<DeckService>().OverridePlayerDeck([.. keys], saveDeck: false);
        }

        /// <summary>Begins a stage of the campaign, past the map and the deck. It returns as the banner comes up.</summary>
        public void StartStage(string key) =>
            game.StartStage(
                game.Resolve<StageManager>().GetStage(key) ?? throw new DriverException($"There is no stage \"{key}\".")
            );

        public void StartStage(BattleStage stage)
        {
            var screens = game.Resolve<ScreenManager>();
            // Closing the finish screen may open another, for a new hero.
            game.Until(() =>
            {
                screens.CloseAllScreens();
                return screens.ScreenStackCount == 0;
            });
            game.Battle.StartStage(stage);
        }

        /// <summary>Plays a planned stage up to its first preparation, and puts the heroes on the board for free.</summary>
        public void SetUpFight(FightPlan plan)
        {
            if (plan.Heroes.Length > 0)
                game.SetDeck([.. plan.Heroes.Select(hero => hero.Key).Distinct().Take(5)]);
            game.Resolve<BattleInterstitialService>().LockInterstitials();
            game.StartStage(plan.ToStage());
            game.UntilState<PreparationState>();
            foreach (var hero in plan.Heroes)
                game.Spawn(hero);
        }

        /// <summary>Puts a hero on the board for free.</summary>
        public BattleUnit Spawn(Piece hero)
        {
            var data =
                game.Units.GetPlayerUnitDataByKey(hero.Key)
                ?? throw new DriverException($"There is no hero \"{hero.Key}\".");
            var unit = game.Units.SpawnUnitToBattle(data, BattleUnitType.Ally, game.Grid.GetNodeByIndex(hero.Cell)!);
            game.Resolve<Engine.Wiring.SignalBus>().Fire(new OnBuyUnitSignal(data));
            return unit!;
        }

        /// <summary>Puts modifiers on the board as a round does: also under those who stand there already.</summary>
        public void AddModifiers(params ReadOnlySpan<Piece> modifiers)
        {
            foreach (var modifier in modifiers)
                game.Resolve<ModifierFactory>()
                    .SpawnGridModifier(FightPlan.Place(modifier, BattleNodeType.BattleEffect, round: 1));
        }

        /// <summary>Plays on to the next preparation, dismissing the cards of whatever is new.</summary>
        public void UntilPreparation()
        {
            var screens = game.Resolve<ScreenManager>();
            while (true)
            {
                game.Until(
                    () => game.Battle.RoundState is PreparationState || screens.IsShown<InterstitialScreen>(),
                    LONGEST_ROUND
                );
                if (game.Battle.RoundState is PreparationState)
                    return;
                game.Tap("Got it");
                game.Wait(0.5);
            }
        }

        public void UntilState<TState>()
            where TState : IState => game.Until(() => game.Battle.RoundState is TState, LONGEST_ROUND);

        public void Buy(string hero, int x, int y)
        {
            game.Tap($"Card {hero}");
            game.Tap($"Cell {x},{y}");
        }

        public void Ready()
        {
            game.Tap("Ready");
            game.UntilState<BattleState>();
        }

        /// <summary>Plays the running fight to its end, and returns as the next round or the finish screen begins.</summary>
        public BattleInfo FinishRound()
        {
            game.UntilState<ResultState>();
            var result = game.Battle.BattleInfo;
            game.Step();
            return result;
        }

        private void Grant(IEnumerable<Reward> rewards)
        {
            var service = game.Resolve<IRewardService>();
            service.Claim(rewards.Where(service.CanClaim), null);
        }
    }
}
