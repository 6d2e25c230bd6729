using Newtonsoft.Json;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Trade.Algorithms;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private const string WEIGHTED_SINK = "WeightedItemsSelection";
    private const int LEVELS_TO_BUILD = 2;

    private static readonly string[] s_firstProducers = ["greenhouse", "tea_house"];

    private void CheckLanes()
    {
        var lanes = files.Table<TradeLane>("tradelanes");
        var mixes = files.Table<WeightedItemsAlgorithmParam>("weighteditemsalgorithmparam").ToLookup(row => row.Key);
        var buildings = files.Table<BuildingModel>("building");

        RequireUnique("lane", lanes.Select(lane => lane.Key));
        foreach (var lane in lanes)
        {
            Require(buildings.Exists(model => model.Key == lane.BuildingId), $"lane {lane.Key} has no building");
            Require(
                TradeAlgorithms.Sinks.ContainsKey(lane.SinkAlgorithmName)
                    && TradeAlgorithms.Sources.ContainsKey(lane.SourceAlgorithmName),
                $"lane {lane.Key} names an unknown algorithm"
            );
            if (lane.SinkAlgorithmName == WEIGHTED_SINK)
                CheckWeightedLane(lane, [.. mixes.Where(rows => lane.Key.Contains(rows.Key))]);
        }
        foreach (var rows in mixes)
            CheckMixes(rows.Key, [.. rows]);

        Require(
            lanes.FindAll(lane => lane.BuildingId == "trading_post")
                is [{ SinkAlgorithmName: WEIGHTED_SINK, SourceAlgorithmName: "VariableStates" }],
            "the trading post needs one lane, which weighs its orders and pays by luck"
        );
        foreach (var goods in m_items.Where(item => IsMade(item.ItemType)))
            RequireTexts($"screen.trading_post.wish.{goods.Key}", "", ".2");
        CheckTimeToBuild();
        CheckShipLanes(lanes.FindAll(lane => lane.BuildingId == "cargo_ship_1"));
        foreach (var blueprint in m_items.Where(item => item.ItemType == ItemType.BLUEPRINTS))
            Require(blueprint.AlgorithmLevel > 50, $"a deal could ask for {blueprint.Key}");
    }

    /// <summary>Visitors ask for the goods of every producer, whether the player has it or not.</summary>
    private void CheckTimeToBuild()
    {
        var cards = files.Table<ShopItem>("shopitem");
        foreach (var row in files.Table<GameFactoryData>("factory").FindAll(row => !s_firstProducers.Contains(row.Key)))
        {
            var askedFrom = cards.Find(card => card.BuildingId == row.Id)!.GetInitialLevel() + LEVELS_TO_BUILD;
            foreach (var product in JobsOf(row).Select(job => m_items.Find(item => item.Id == job.Product!.ItemId)!))
                Require(
                    product.AlgorithmLevel >= askedFrom,
                    $"visitors ask for {product.Key} before there was time to get a {row.Key}"
                );
        }
    }

    private void CheckWeightedLane(TradeLane lane, List<IGrouping<string, WeightedItemsAlgorithmParam>> mixes)
    {
        Require(mixes.Count == 1, $"lane {lane.Key} must match the parameters of one key");
        Require(
            mixes.SelectMany(rows => rows.SelectMany(row => row.NormalizePercentages())).All(part => IsMade(part.Kind)),
            $"lane {lane.Key} may ask only for what is made"
        );
        Require(
            JsonConvert.DeserializeObject<double[]>(lane.SinkConstantsJson) is [_, _, _, _, _, > 1, _, _, > 1, _, _],
            $"lane {lane.Key} needs eleven constants, with a logarithm's base and a budget's spread above 1"
        );
    }

    private static bool IsMade(ItemType kind) =>
        kind is ItemType.BUD or ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM;

    private void CheckMixes(string key, List<WeightedItemsAlgorithmParam> rows)
    {
        Require(
            rows[0].Level == 1 && rows.Zip(rows.Skip(1)).All(pair => pair.First.Level < pair.Second.Level),
            $"the parameters of {key} must rise from level 1"
        );
        Require(
            rows.TrueForAll(row =>
                1 <= row.MinDealsAmount && row.MinDealsAmount <= row.MaxDealsAmount && row.MaxDealsAmount <= 5
            ),
            $"the parameters of {key} must ask for one to five items"
        );
        rows.ForEach(row => row.Validate());
    }

    private void CheckShipLanes(List<TradeLane> lanes)
    {
        Require(lanes.Count <= 3, "the harbour has only three piers");
        foreach (var lane in lanes)
        {
            Require(
                lane.Constants.Count == 2 && lane.UnlockRequirements.OfType<PlayerLevelRequirement>().Any(),
                $"lane {lane.Key} needs two constants and a level"
            );
            Require(lane.SourceAlgorithmName.StartsWith("SelectionBy"), $"lane {lane.Key} must pay materials");
            CheckDeliveryTimes(lane.Key);
        }
        CheckDesignerDeals(lanes);
    }
}
