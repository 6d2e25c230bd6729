/*
 * Reads the "item" table from the cached game data and hands its rows to the catalogue, failing
 * the load if the table is missing or empty.
 */
namespace Solmira.Common.Economy.Items;

/// <summary>Fills the item catalogue. No scene can be played without it.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD, GroupNames.BATTLE)]
public sealed class ItemsLoadingOperation(IItemManager itemManager, ICacheManager cacheManager) : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to load item file";
    public override string FailDescription => "There was an error getting item file." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        List<Item?>? items = null;
        // SetItems is not on the interface, so the bound manager must be an ItemManager or the
        // cast throws.
        if (cacheManager.TryGetLatestGameData("item", ref items) && items.Count > 0)
        {
            ((ItemManager)itemManager).SetItems(items);
            Succeed();
            return;
        }
        Log.Error(items is null ? "Item file not found!" : "Game data items count = 0");
        Fail();
    }
}
