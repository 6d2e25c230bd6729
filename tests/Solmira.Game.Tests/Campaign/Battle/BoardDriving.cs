using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Game.Tests.Campaign.Battle;

/// <summary>Moves units by hand during the preparation, when they do nothing of their own accord.</summary>
internal static class BoardDriving
{
    extension(GameDriver game)
    {
        public BattleGridNavigationService Navigation => game.Resolve<BattleGridNavigationService>();

        public Int2? CellOf(string key) => game.Grid.GetNodeByUnit(game.Unit(key))?.Index;

        public float HealthLost(string key) =>
            game.Unit(key).BaseStats.GetStat(Stats.Health) - game.Unit(key).GetCurrentStat(Stats.Health);

        public TStrategy Send<TStrategy>(string key, TStrategy strategy)
            where TStrategy : ITargetStrategy
        {
            game.Navigation.TrySetUnitTargetStrategy(game.Unit(key), strategy);
            return strategy;
        }

        public void UntilAtRest(string key) => game.Until(() => !game.Navigation.IsUnitMoving(game.Unit(key)));

        /// <summary>Dashes to the right, and returns the cells covered.</summary>
        public int? Dash(string key, int cells)
        {
            var dash = game.Send(key, new TargetStrategyDash(cells, BattleGridService.Directions.Right, 8));
            game.UntilAtRest(key);
            return dash.DashComplete;
        }
    }
}
