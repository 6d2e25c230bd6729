using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Production;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Game.Cheats;

/// <summary>For debugging: logs the figures that a power-up changes, with it and without.</summary>
internal sealed class PowerupDebugLog(
    BuildingPowerupUpgradeService upgradeService,
    BuildingPowerupManager powerupManager,
    GameFactoryManager factoryManager,
    IItemManager itemManager,
    CargoShipService cargoShipService,
    SignalBus signalBus
) : IInitializable
{
    public void Initialize() =>
        signalBus.Subscribe<OnBuildingPowerupUpgradeSignal>(signal =>
        {
            if (upgradeService.AllowDebugLogs)
                ShowDebugLogs(signal.Building, signal.PowerupType, signal.Lane);
        });

    public void ShowDebugLogs(IBuildingModel model, PowerupType type, int lane)
    {
        var multiplier = powerupManager.GetActivePowerupMultiplier(model, type, lane);
        if (factoryManager.GetGameFactoryByModelId(model.Id).Factory is { GameFactoryData: not null } factory)
            LogProducer(factory, type, multiplier);
        else if (cargoShipService.GetUnlockedCargoShips().ElementAtOrDefault(lane) is { } ship)
            LogLane(ship, lane + 1, type, multiplier);
    }

    private void LogLane(ICargoShip ship, int number, PowerupType type, float multiplier)
    {
        if (type == PowerupType.DecreaseTime)
        {
            var seconds = ship.VoyageTime.TotalSeconds;
            Log.Warning(
                $"THC-CargoShips-Lane-{number}: Normal duration: {seconds / multiplier:0.#}s, current time reducted to: {seconds:0.#}s"
            );
        }
        else if (type == PowerupType.IncreaseXP)
            foreach (var box in ship.CargoShipDeal?.Requirements.OfType<DealItemRequirement>() ?? [])
            {
                var item = itemManager.GetItem(box.ItemId);
                var xp = item.BaseXp * (float)ship.ModifierXp * box.Quantity;
                Log.Warning(
                    $"THC-CargoShipLane-{number} - Item {item.Name}: Normal XP Quantity: {xp}, current XP set to: {xp * multiplier}"
                );
            }
    }

    private void LogProducer(GameFactory factory, PowerupType type, float multiplier)
    {
        var (key, shelves) = (factory.FactoryKey, factory.InitialShelveSlots);
        if (type == PowerupType.IncreaseShelves)
        {
            Log.Warning(
                $"THC-Shelves -> <b> {key} </b>: Normal Shelves Slots: {shelves}, current Shelves Slots set to: {shelves + (int)multiplier}"
            );
            return;
        }
        foreach (var job in factoryManager.GetOrderedJobsByLevel(factory, factory.BuildingId))
        {
            if (job.Product is not { } product)
                continue;
            var item = itemManager.GetItem(product.ItemId);
            Log.Warning(
                type switch
                {
                    PowerupType.GainSoftCurrency =>
                        $"THC-Items -> <b> {item.Name} </b>: Normal Price: {item.BasePrice}, current Price set to: {item.BasePrice * multiplier}",
                    PowerupType.IncreaseXP =>
                        $"THC-Factories - XP -> <b> {item.Name} </b>: Normal XP Quantity: {item.BaseXp}, current XP set to: {MathF.Ceiling(item.BaseXp * product.Quantity * multiplier)}",
                    _ =>
                        $"THC-Factories -> <b> {key} - {item.Name} </b>: Normal duration: {job.BaseTime}s, current time reducted to: {(int)(job.BaseTime * multiplier)}s",
                }
            );
        }
    }
}
