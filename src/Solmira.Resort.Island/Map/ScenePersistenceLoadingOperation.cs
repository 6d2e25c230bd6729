using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Editing;
using Solmira.Resort.UI;

namespace Solmira.Resort.Map;

/// <summary>Builds the player's own city. A building that has lost its place goes into storage.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class ScenePersistenceLoadingOperation(
    WorldManager worldManager,
    BuildingService buildingService,
    IBuildingManager buildingManager,
    TutorialManager tutorialManager,
    IOstrelSettings settings,
    SignalBus signalBus,
    MessageQueueManager notices,
    I18N i18N
) : ScenePersistenceLoadingBase
{
    private const string TUTORIAL_BUILDINGS = "trading_post, resort_reception, plot, storage_placebo";

    public override string FailTitle => "Failed to load scene persistence";
    public override string FailDescription => "There was an error loading scene persistence." + TRY_AGAIN;

    protected override void OnRestored()
    {
        StoreDisplacedBuildings();
        TellTutorialsOfStoredBuildings();
        worldManager.ApplyAndSortAllTilemaps();
    }

    private void TellTutorialsOfStoredBuildings()
    {
        var keys = settings.Get("General", "allowed_buildings_tutorial", TUTORIAL_BUILDINGS);
        foreach (var key in keys.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (
                buildingManager.ModelExists(key)
                && StorageBuilding.GetStoredBuildingAmountById(buildingManager.GetBuildingModel(key).Id) > 0
            )
                tutorialManager.InsertBuildingKeyTutorial(key);
    }

    private void StoreDisplacedBuildings()
    {
        var onMap = PlacedBuildings.Select(injector => injector.Guid).ToHashSet();
        var moved = 0;
        foreach (var (id, tile) in SavedBuildings)
            if (tile.IsMovable && !onMap.Contains(id) && buildingService.GetBuildingModel(tile.ModelKey) is { } model)
            {
                StorageBuilding.AddBuildingToStorage(model.Id, id);
                moved++;
            }
        if (moved == 0)
            return;
        var stored = StorageBuilding.GetTotalBuildingsInStorage();
        signalBus.Fire(new OnStorageAddItemsByScenePersistenceSignal(stored, stored + onMap.Count, moved, onMap.Count));
        notices.EnqueueMessage(i18N.Get("notice.buildings_stored.title"), i18N.Get("notice.buildings_stored.message"));
    }
}
