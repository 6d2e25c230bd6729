using Solmira.Resort.Buildings;

namespace Solmira.Driving.Bots.Resort.Chores;

internal sealed class ClaimDailyTasks(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (game.DailyTask is not { } task)
            return false;
        if (Claimed() == task.GetCompletedGoalsAmount() && !IsBonusDue())
            return false;
        game.TapBuilding(game.BuildingOf(FeatureBuildings.RECEPTION_KEY));
        game.ClaimDailyRows();
        if (IsBonusDue())
            game.ClaimDailyBonus();
        return true;

        int Claimed() => game.DailyTasks.GetCollectGoalsAmount(task.Key);
        bool IsBonusDue() => !task.HasCollectedRewards && Claimed() >= task.RequiredTasks;
    }
}
