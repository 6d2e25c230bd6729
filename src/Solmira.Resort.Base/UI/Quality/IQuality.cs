namespace Solmira.Resort.UI.Quality;

internal interface IQuality
{
    QualityTierData GetCurrentQualityData();
}
