using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Map;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.World.Tiles;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private static readonly string[] s_hardWiredModels =
    [
        "shed",
        "warehouse",
        "storage_placebo",
        "resort_reception",
        "technology_center",
        "cargo_ship_1",
        "party_room",
        "drug_dealer",
        "street",
    ];

    private void CheckBuildings()
    {
        var models = files.Table<BuildingModel>("building");
        var shop = files.Table<ShopItem>("shopitem");
        var tiles = TileCatalogue.Tiles();
        RequireUnique("building id", models.Select(model => model.Id));
        RequireUnique("building key", models.Select(model => model.Key));
        RequireUnique("shop item id", shop.Select(item => item.Id));
        foreach (var key in s_hardWiredModels.Concat(tiles.Select(tile => tile.ModelKey)))
            Require(models.Exists(model => model.Key == key), $"building {key} is missing");
        RequireAllUsed("building type", Enum.GetValues<BuildingType>(), models.Select(model => model.Type));
        RequireAllUsed("visibility", Enum.GetValues<VisibilityState>(), shop.Select(item => item.VisibilityState));
        foreach (var model in models)
        {
            var item = shop.Find(item => item.BuildingId == model.Id);
            CheckUpgrades(model, item);
            CheckPlace(model, item, tiles.FirstOrDefault(tile => tile.ModelKey == model.Key));
        }
        foreach (var item in shop)
            CheckOffer(item, models.Find(model => model.Id == item.BuildingId));
    }

    private void CheckUpgrades(BuildingModel model, ShopItem? item)
    {
        var (key, first, last) = (model.Key, model.FindFirstUpgradeLevel(), model.FindLastUpgradeLevel());
        var rows = Enumerable.Range(first, last - first + 1).Where(model.HasBuildingUpgrade).ToList();
        Require(rows.Count == last - first + 1, $"{key} has a gap in its levels");
        Require(rows.Count == 1 || first <= 0, $"{key} has several levels, which must start at 0 or below");
        Require(
            last <= 1
                || !model.IsUnlocked
                || item?.VisibilityState is null or VisibilityState.NEVER or VisibilityState.AFTER_OWNING,
            $"{key} is on sale unlocked, so buying would upgrade it"
        );
        Require(
            last <= 1 || model.Type is not (BuildingType.Housing or BuildingType.Attraction or BuildingType.Decoration),
            $"{key} has a level that no click can reach"
        );
        var texts = $"building.{model.Type}.{key}.";
        RequireTexts(texts, "name");
        if (!model.IsUnlocked || last > 1)
            RequireTexts(
                texts,
                model.Type == BuildingType.Storage ? "upgrade.description" : "restauration.description"
            );
        RequirePayable(key, rows.SelectMany(level => model.GetBuildingUpgrade(level).Requirements));
    }

    private void CheckPlace(BuildingModel model, ShopItem? item, IsoTile? tile)
    {
        if (model.Type == BuildingType.Storage)
            Require(model.SharedInstanceId != Guid.Empty, $"{model.Key} has no tile, so it needs a shared id");
        else
            Require(tile is not null, $"{model.Key} has no tile");
        Require(
            tile is not { IsMovable: true } || item is not null,
            $"{model.Key} can be stored, so it needs a shop item"
        );
        if (
            model.Type
            is BuildingType.Party_Room
                or BuildingType.Drug_Dealer
                or BuildingType.Ruin
                or BuildingType.Daily_Task
                or BuildingType.Regatta
        )
        {
            Require(
                item?.Requirements.Exists(need => need is PlayerLevelRequirement or ResortLevelRequirement) == true,
                $"{model.Key} needs a level in its shop item"
            );
            RequireTexts($"feature_preview.{model.Key}.", "title", "description");
            RequirePicture($"resort/places/preview/{model.Key}");
        }
    }

    private void CheckOffer(ShopItem item, BuildingModel? model)
    {
        var limits = item.ShopItemLimits;
        Require(model?.Key == item.Key, $"shop item {item.Key} needs the key of its building");
        Require(
            limits.Count > 0 && limits.Zip(limits.Skip(1)).All(pair => Ascends(pair.First, pair.Second)),
            $"shop item {item.Key} needs ascending limits"
        );
        Require(
            item.Category != ShopItemCategory.Decorations || item.FilterCategory != ShopDecorationFilters.None,
            $"decoration {item.Key} shows under no filter"
        );
        RequirePayable(item.Key, item.Requirements);

        static bool Ascends(ShopItemLimit from, ShopItemLimit to) =>
            from.PlayerLevel <= to.PlayerLevel
            && from.ResortLevel <= to.ResortLevel
            && from.TotalAmount < to.TotalAmount;
    }

    /// <summary>An item without a price in gems would be given away when it is missing.</summary>
    private void RequirePayable(string key, IEnumerable<Requirement> costs)
    {
        foreach (var cost in costs.SummedItems().Where(cost => cost.ItemId != (int)ItemID.Hard_Currency))
            Require(
                m_items.Exists(item => item.Id == cost.ItemId && item.MissingCostHardCurrency > 0),
                $"{key} costs item {cost.ItemId}, which has no price in gems"
            );
    }
}
