using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Levels.Celebrations;

internal interface IJobUnlocks
{
    List<RewardViewData> GetJobsUnlocked(int level, bool isResortLevel);
}

internal interface ICargoShipUnlocks
{
    List<RewardViewData> GetCargoShipUnlocked(int level);
}
