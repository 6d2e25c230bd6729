using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Levels.Celebrations;

/// <summary>Tells the level screens which products a level brings. Production stands above them.</summary>
internal interface IJobUnlocks
{
    /// <summary>A card for each product that comes with exactly this level. Those of events are left out.</summary>
    List<RewardViewData> GetJobsUnlocked(int level, bool isResortLevel);
}

/// <summary>Tells the level screens which ships a level brings. Trade stands above them.</summary>
internal interface ICargoShipUnlocks
{
    /// <summary>A card for each lane that needs exactly this resort level.</summary>
    List<RewardViewData> GetCargoShipUnlocked(int level);
}
