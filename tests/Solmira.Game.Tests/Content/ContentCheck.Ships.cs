using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade.Lanes;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckDeliveryTimes(string laneKey)
    {
        var setting = files.Json("config/remote-settings").Value<string>(CargoShipBuilder.DeliveryTimeSetting(laneKey));
        Require(
            JsonConvert.DeserializeObject<List<CargoShipDeliverytime>>(setting ?? "") is [_, ..] rows
                && rows.TrueForAll(row => row.DeliveryTime > 0),
            $"lane {laneKey} needs its delivery times"
        );
    }

    private void CheckDesignerDeals(List<TradeLane> lanes)
    {
        var deals = files.Table<CargoShipDealOverride>("cargoshipdealoverride");
        RequireUnique("designer deal", deals.Select(deal => deal.Guid));
        RequireUnique(
            "designer deal's place",
            deals.Select(deal => (deal.LaneKey, deal.PlayerLevel, deal.OrderByLevel))
        );
        foreach (var deal in deals)
        {
            var boxes = deal.Requirements.Count;
            Require(lanes.Exists(lane => lane.Key == deal.LaneKey), $"designer deal {deal.Guid} has no lane");
            Require(
                boxes is >= 1 and <= CargoShipDealOverride.MAX_BOXES
                    && deal.Rewards.Count == boxes
                    && deal.Rewards.TrueForAll(crate =>
                        m_items.Exists(item => item.Id == (crate as ItemReward)?.ItemId)
                    ),
                $"designer deal {deal.Guid} needs one to five boxes, and an item for each"
            );
            Require(
                deal.Requirements.TrueForAll(box =>
                    m_items.Exists(item =>
                        item.Id == (box as ItemRequirement)?.ItemId && item.AlgorithmLevel <= deal.PlayerLevel
                    )
                ),
                $"designer deal {deal.Guid} must ask for goods of its level"
            );
        }
    }
}
