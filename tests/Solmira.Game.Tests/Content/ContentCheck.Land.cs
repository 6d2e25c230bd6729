using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckLand()
    {
        var lands = files.Table<NeighborhoodModel>("neighborhood");
        RequireUnique("neighborhood id", lands.Select(land => land.Id));
        Require(lands.Exists(land => land.IsUnlocked), "no neighborhood is open from the start");
        foreach (var land in lands)
        {
            RequireTexts("neighborhoods.", $"{land.Id}.name", $"{land.Key}.name");
            if (!land.IsUnlocked)
                RequireTexts($"screen.unlock_neighborhood.{land.Key}.", "description");
            foreach (var id in land.RequiredNeighborhoodsIds)
                Require(
                    id < land.Id && lands.Exists(other => other.Id == id),
                    $"neighborhood {land.Key} needs {id}, which is no earlier one"
                );
            Require(
                !land.Rewards.Exists(reward => reward is AppealReward)
                    || !land.Rewards.Exists(reward => reward is ItemReward),
                $"neighborhood {land.Key} wraps appeal in a gift, which a restart would count before it is opened"
            );
            var items = land
                .Requirements.SummedItems()
                .Select(cost => cost.ItemId)
                .Concat(land.Rewards.OfType<ItemReward>().Select(gift => gift.ItemId));
            foreach (var id in items)
                Require(m_items.Exists(item => item.Id == id), $"neighborhood {land.Key} names the unknown item {id}");
        }
    }
}
