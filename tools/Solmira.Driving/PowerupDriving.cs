using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Driving;

/// <summary>Readies the observatory and its power-ups.</summary>
internal static class PowerupDriving
{
    extension(GameDriver game)
    {
        public BuildingPowerupManager Powerups => game.Resolve<BuildingPowerupManager>();

        public IBuildingModel ModelOf(string key) => game.Resolve<IBuildingManager>().GetBuildingModel(key);

        /// <summary>Opens its land and restores it and some more ruins, free and at once.</summary>
        public void RestoreObservatory(params string[] ruins)
        {
            game.Land.Unlock(2);
            foreach (var key in ruins.Append(BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY))
                game.BuildingOf(key).ForceImmediateBuildingUpgrade(1);
            game.Wait(3);
        }

        public void OpenObservatory()
        {
            game.TapBuilding(BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY);
            game.Wait(0.5);
        }

        /// <summary>Takes steps of a type, without their cost and whatever their gates.</summary>
        public void GrantPowerups(string modelKey, PowerupType type, int steps = 1)
        {
            for (var step = 0; step < steps; step++)
                game.Resolve<BuildingPowerupUpgradeService>().Upgrade(game.ModelOf(modelKey), type, force: true);
        }

        public void GrantAllPowerups(string modelKey)
        {
            foreach (var powerup in game.Powerups.GetBuildingPowerups(game.ModelOf(modelKey)))
                game.GrantPowerups(modelKey, powerup.UpgradeType, powerup.MaxLevel);
        }
    }
}
