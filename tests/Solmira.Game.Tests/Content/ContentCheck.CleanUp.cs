using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.World.CleanUp;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckFixables()
    {
        var rows = files.Table<FixableModel>(FixableDatasource.TABLE);
        var types = FixableAssets.Tiles().Select(tile => tile.Template!().Get<FixableView>().FixableType).ToList();

        RequireUnique("fixable type", rows.Select(row => row.FixableType));
        RequireAllUsed("fixable type", rows.Select(row => row.FixableType), types);
        foreach (var type in types)
            Require(rows.Exists(row => row.FixableType == type), $"fixable type {type} has no row");
        foreach (var row in rows)
        {
            Require(row.Requirements is [] or [ItemRequirement], $"fixable {row.Key} may cost one item or nothing");
            RequirePayable(row.Key, row.Requirements);
            foreach (var gift in row.Rewards.OfType<ItemReward>())
                Require(m_items.Exists(item => item.Id == gift.ItemId), $"fixable {row.Key} gives an unknown item");
        }
    }
}
