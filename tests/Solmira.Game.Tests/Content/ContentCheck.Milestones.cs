using Solmira.Resort.Trade.Post;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckMilestones()
    {
        var sets = files.Table<DispensaryMilestonesData>("dispensarymilestones");
        var gifts = files.Table<DispensaryMilestonesRewardsData>("dispensaryMilestonesRewards");
        RequireUnique("milestone set", sets.Select(set => $"{set.Key}"));
        RequireUnique("milestone gift", gifts.Select(gift => $"{gift.Key}/{gift.RewardGroup}"));
        foreach (var set in sets)
            Require(gifts.Exists(gift => gift.Key == set.Key), $"the milestone set {set.Key} has no gift");
        foreach (var goals in gifts.GroupBy(gift => gift.RewardGroup, gift => gift.Milestone))
            Require(goals.Distinct().Count() == 1, $"a level-up moves the goal of {goals.Key}, as it changes the set");
        foreach (var gift in gifts)
        {
            var name = $"the milestone gift {gift.Key}/{gift.RewardGroup}";
            Require(sets.Exists(set => set.Key == gift.Key), $"{name} belongs to no set");
            Require(gift is { Milestone: > 0, Rewards.Count: > 0 }, $"{name} needs a goal and a reward");
            foreach (var reward in gift.Rewards.OfType<ItemReward>())
                Require(m_items.Exists(item => item.Id == reward.ItemId), $"{name} names an unknown item");
        }
    }
}
