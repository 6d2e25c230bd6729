/*
 * Fills the storage manager from its tables and then initialises the storage building, as one step
 * of loading the game or a friend's.
 */
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Buildings.Storages;

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class StorageLoadingOperation(
    StorageManager storageManager,
    StorageBuilding storageBuilding,
    BuildingService buildingService
) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load Storage file";
    public override string FailDescription => "There was an error getting storage file." + TRY_AGAIN;

    protected override void LoadTables()
    {
        // The building lookup is passed as a method, so a building is fetched when the manager
        // asks for it, not during this call.
        storageManager.Initialize(
            Table<Storage>("storage"),
            TableOrEmpty<CouponData>("coupon"),
            buildingService.FetchFirstBuildingByModelKey
        );
        storageBuilding.Initialize();
    }
}
