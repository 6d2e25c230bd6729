using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.World.Tiles;

namespace Solmira.Driving.Monkeying;

/// <summary>All that a player owns in the resort at one moment.</summary>
/// <param name="Amounts">By the item's key.</param>
/// <param name="Level">At most the last of the table, to which a new trade sets those beyond it back.</param>
internal sealed record Estate(List<Estate.Holding> Buildings, Dictionary<string, int> Amounts, int Level)
{
    /// <param name="Cell">Null in storage.</param>
    public sealed record Holding(
        string Model,
        Guid Id,
        Int2? Cell = null,
        int Level = 0,
        bool IsUpgrading = false,
        bool IsFlipped = false
    )
    {
        /// <summary>What it is after the work that is under way on it.</summary>
        public Holding Finish() => IsUpgrading ? this with { Level = Level + 1, IsUpgrading = false } : this;
    }

    public static Estate Of(GameDriver game) =>
        new(
            [.. game.Placed.Select(tile => Standing(game, tile)), .. Stored(game)],
            game.Resolve<IItemManager>()
                .GetItems()
                .Where(item => game.Storage.TypeExistsInStorages(item.ItemType))
                .Where(item => item.EventId is null) // An event takes its own away.
                .DistinctBy(item => item.Key)
                .ToDictionary(item => item.Key, item => game.Storage.GetItemAmount(item.Id)),
            Math.Min(game.Levels.CurrentLevel, game.Resolve<LevelUpManager>().MaxPlayerLevel)
        );

    /// <summary>Nothing sells or pulls down a building, so none that was there earlier may be missing.</summary>
    /// <returns>Null if all is well.</returns>
    public string? FaultSince(Estate? earlier)
    {
        if (Amounts.FirstOrDefault(amount => amount.Value < 0) is { Key: not null } debt)
            return $"There are {debt.Value} of {debt.Key}";
        var named = Buildings.Where(building => building.Id != Guid.Empty);
        if (named.GroupBy(building => building.Id).FirstOrDefault(same => same.Count() > 1) is { } twins)
            return $"A building is doubled: {string.Join(" and ", twins)}";
        if (earlier?.Buildings.ExceptBy(Buildings.Select(now => now.Id), was => was.Id).FirstOrDefault() is { } lost)
            return $"A building is lost: {lost}";
        return Level < earlier?.Level ? $"The level has fallen from {earlier.Level} to {Level}" : null;
    }

    /// <summary>Gifts may have been paid already, and a click may have opened what was being built. All else must be as it was left.</summary>
    /// <param name="askedFor">The items that a new day's tasks take at once.</param>
    /// <returns>Null if it is.</returns>
    public string? ChangeSince(Estate left, IEnumerable<string> askedFor)
    {
        List<string> changes =
        [
            .. from was in left.Buildings
            where !Buildings.Contains(was) && !Buildings.Contains(was.Finish())
            select $"gone: {was}",
            .. Buildings
                .Except(left.Buildings)
                .Except(left.Buildings.Select(was => was.Finish()))
                .Select(building => $"new: {building}"),
            .. from was in left.Amounts
            where Amounts[was.Key] < was.Value && !askedFor.Contains(was.Key)
            select $"{Amounts[was.Key]} of {was.Key} in place of {was.Value}",
        ];
        return changes.Count > 0 ? $"The resort is not as it was left: {string.Join("; ", changes)}" : null;
    }

    /// <returns>Null if both hold the same.</returns>
    public string? DifferenceTo(Estate other)
    {
        List<string> differences =
        [
            .. other.Buildings.Except(Buildings).Select(building => $"no {building}"),
            .. Buildings.Except(other.Buildings).Select(building => $"a {building}"),
            .. from amount in other.Amounts
            where Amounts[amount.Key] != amount.Value
            select $"{Amounts[amount.Key]} of {amount.Key} in place of {amount.Value}",
        ];
        return differences.Count > 0 || Level != other.Level
            ? $"There is another resort than before, of level {Level}: {string.Join("; ", differences)}"
            : null;
    }

    public override string ToString() => $"level {Level}, {Buildings.Count} buildings";

    private static Holding Standing(GameDriver game, TileInjector tile)
    {
        var building = tile.Node.FindInChildren<BuildingView>(includeInactive: true)?.Building;
        return new(
            tile.IsoTile.ModelKey,
            TileInjector.GetTileInstanceId(tile.Instance),
            tile.Position,
            building?.Level ?? 0,
            building?.IsUpgrading ?? false,
            (game.World.CurrentSelected?.Node == tile.Instance ? game.World.OriginalFlippedValue : null)
                ?? game.Map().IsFlipped(tile.Position)
        );
    }

    private static IEnumerable<Holding> Stored(GameDriver game) =>
        from stored in game.Resolve<StorageBuildingPersistence>().StoredBuildingsPersistence
        select new Holding(game.Resolve<BuildingService>().GetBuildingModel(stored.Value)!.Key, stored.Key);
}
