using Newtonsoft.Json;
using Solmira.Resort.Activities.Party;
using Solmira.Resort.Activities.Party.Screens;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckParty()
    {
        Require(
            files.Table<TradeLane>("tradelanes").FindAll(lane => lane.BuildingId == PartyRoomManager.KEY)
                is [
                    {
                        SinkAlgorithmName: "RandomSelectionByJobs",
                        SourceAlgorithmName: "SoftCurrencyAndXP",
                        Constants: [>= 0, > 0],
                    } party,
                ]
                && JsonConvert.DeserializeObject<int[]>(party.SinkConstantsJson)
                    is [>= 1, <= PartyRoomManager.CRATES_PER_BOOTH],
            "the party needs one lane with two times and fixed pay, which asks for no more goods than a booth has crates"
        );
        Require(
            files.Table<SpeedUp>("speed up").Exists(row => row.SpeedUpType == SpeedUpType.FESTIVAL_STAGE),
            "a party's preparation has no price"
        );

        var groups = files.Table<PartyRoomGroup>(PartyRoomLoadingOperation.TABLE);
        Require(groups.Count == PartyRoomManager.BOOTHS, "each of a party's booths needs a group of prizes");
        RequireUnique("party group", groups.Select(group => group.Index));
        foreach (var group in groups)
            Require(
                group.Rewards.Count is >= 1 and <= PartyRoomGroupView.MOST_REWARDS
                    && group.Rewards.TrueForAll(reward =>
                        reward is ItemReward prize && m_items.Exists(item => item.Id == prize.ItemId)
                    ),
                $"party group {group.Index} needs one or two known items"
            );
    }
}
