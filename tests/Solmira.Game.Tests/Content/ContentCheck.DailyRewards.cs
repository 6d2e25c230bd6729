using Solmira.Resort.Shop.DailyRewards;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckDailyRewards()
    {
        var days = files.Table<DailyRewardsData>("dailyrewards");
        Require(days.Count % 7 == 0, "the daily rewards must fill whole weeks");
        foreach (var day in days)
            Require(
                day.Reward is not ItemReward gift || m_items.Exists(item => item.Id == gift.ItemId),
                $"the daily reward {day.Key} names an unknown item"
            );
    }
}
