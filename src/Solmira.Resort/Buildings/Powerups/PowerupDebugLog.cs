using Solmira.Resort.Production;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>For debugging: logs the figures that a power-up changes, with it and without.</summary>
internal sealed class PowerupDebugLog
{
    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    public void ShowDebugLogs(IBuildingModel model, PowerupType type, int lane)
    {
        var multiplier = m_powerupManager.GetActivePowerupMultiplier(model, type, lane);
        if (m_factoryManager.GetGameFactoryByModelId(model.Id).Factory is { GameFactoryData: not null } factory)
            LogProducer(factory, type, multiplier);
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
        foreach (var job in m_factoryManager.GetOrderedJobsByLevel(factory, factory.BuildingId))
        {
            if (job.Product is not { } product)
                continue;
            var item = m_itemManager.GetItem(product.ItemId);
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
