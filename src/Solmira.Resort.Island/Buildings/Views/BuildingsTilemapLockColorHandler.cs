using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Neighborhoods.Locking;

namespace Solmira.Resort.Buildings.Views;

/// <summary>Greys what stands on the buildings tilemap on locked land. An unlock touches only its own neighborhood.</summary>
internal sealed class BuildingsTilemapLockColorHandler : LockColorHandler
{
    protected override void UpdateColors(OnNeighborhoodUnlockedSignal? signal) => ApplyBuildingsColor(signal);

    private void ApplyBuildingsColor(OnNeighborhoodUnlockedSignal? signal)
    {
        foreach (var spawned in SpawnedObjects())
        {
            var land = m_neighborhoodManager.GetNeighborhoodIdByWorldPosition(spawned.Position);
            if (signal is not null && signal.NeighborhoodId != land)
                continue;
            var isLocked = m_neighborhoodManager.IsLockedLand(spawned.Position);
            LockLook.Paint(spawned, isLocked);
            if (!isLocked)
                spawned.FindInChildren<BuildingView>()?.CheckUnlockStatus();
        }
    }
}
