/*
 * Binds the services, storage and screens of building power-ups, and loads the two tables that
 * they work from. The installer only sets up the bindings; the loading operation later fills the
 * bound BuildingPowerupManager. Rows of power-ups and rows of level costs go into separate
 * dictionaries there, and are joined by key only when a step is looked up.
 */
using Solmira.Resort.Buildings.Powerups.Observatory;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Buildings.Powerups;

internal sealed class BuildingPowerupInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BuildingPowerupManager>();
        container.Bind<BuildingPowerupPersistence>();
        container.Bind<BuildingPowerupUpgradeService>();
        container.Bind<TechnologyCenterScrollController>();
        container.Bind<TechnologyCenterScreenController.Factory>();
        container.BindScreen<TechnologyCenterScreen>(TechnologyCenterScreen.Template);
        PowerupAssets.Register(AssetCatalogue.Current);
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class BuildingPowerupLoadingOperation(BuildingPowerupManager powerupManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load buildings powerup file";
    public override string FailDescription => "There was an error loading buildings powerups." + TRY_AGAIN;

    protected override void LoadTables()
    {
        var powerups = TableOrEmpty<BuildingPowerup>("buildingpowerup");
        var levels = TableOrEmpty<PowerupBuildingLevelData>("powerupbuildinglevel");
        // The manager tries each key as a building model before it tries it as a building type, so
        // the models must be known by now. A row that matches neither is logged and left out.
        powerupManager.SetBuildingPowerups(powerups);
        powerupManager.SetPowerupBuildingLevels(levels);
    }
}
