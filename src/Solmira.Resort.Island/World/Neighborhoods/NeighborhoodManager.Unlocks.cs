using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.World.Neighborhoods;

internal sealed partial class NeighborhoodManager
{
    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    /// <summary>A cell for each neighborhood that asks for just this resort level. It may be asked before loading completes.</summary>
    public List<RewardViewData> GetNeighborhoodUnlocked(int level) =>
        [
            .. from model in m_neighborhoodDatasource.Models
            where model.Requirements.OfType<ResortLevelRequirement>().Any(need => need.Level == level)
            select new RewardViewData(
                m_assetService.GetNeighborhoodUnlockIcon(),
                m_neighborhoodService.GetNeighborhoodName(model),
                0,
                null
            ),
        ];
}
