using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>For debugging: logs the figures that a power-up changes, with it and without.</summary>
internal interface IPowerupDebugLog
{
    void ShowDebugLogs(IBuildingModel model, PowerupType type, int lane);
}
