using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Hud;
using Solmira.Resort.Events.Modules.Leaderboards;

namespace Solmira.Resort.Events.Screens.Results;

/// <summary>Works out an ended event's place and prizes.</summary>
internal sealed class EventHeroMomentScreenController(IEvent ended, HUDEvent hudEventTarget) : IScreenController
{
    public IEvent Event => ended;
    public HUDEvent HudEventTarget => hudEventTarget;

    /// <summary>0 for none.</summary>
    public int RankPosition { get; private set; }
    public OrderedDictionary<IEventModule, List<Reward>> UncollectedRewards { get; } = [];
    public OrderedDictionary<IEventModule, List<Reward>> CollectedRewards { get; } = [];

    private IEnumerable<IEventModule> OtherModules =>
        ended.Modules.Where(module => module is not LeaderboardEventModule);

    public void CalculateEventRewards()
    {
        UncollectedRewards.Clear();
        CollectedRewards.Clear();
        CalculateLeaderboardRewardsAndRank();
        CalculateUncollectedRewards();
        CalculateCollectedRewards();
    }

    /// <summary>Adds up the rewards of each item where the first of them stood. The table's own stay as they are.</summary>
    private static List<Reward> Merge(IEnumerable<Reward> rewards)
    {
        List<Reward> merged = [];
        foreach (var reward in rewards)
        {
            if (
                reward is ItemReward item
                && merged.FindIndex(other => (other as ItemReward)?.ItemId == item.ItemId) is >= 0 and var index
            )
                merged[index] = new ItemReward(item.ItemId, ((ItemReward)merged[index]).Quantity + item.Quantity);
            else
                merged.Add(reward);
        }
        return merged;
    }

    private void CalculateLeaderboardRewardsAndRank()
    {
        var boards = ended.GetModules<LeaderboardEventModule>();
        RankPosition = boards is [] ? 0 : boards.Min(board => board.OwnRank);
        foreach (var board in boards.Where(board => board.HasRewardToCollect()))
            UncollectedRewards[board] = [.. board.CalculateRewards()];
    }

    private void CalculateUncollectedRewards()
    {
        foreach (var module in OtherModules.Where(module => module.HasRewardToCollect()))
            UncollectedRewards[module] = Merge(module.CalculateRewards());
    }

    private void CalculateCollectedRewards()
    {
        foreach (var module in OtherModules)
            if (module.GetAlreadyCollectedRewards() is [_, ..] collected)
                CollectedRewards[module] = Merge(collected);
    }
}
