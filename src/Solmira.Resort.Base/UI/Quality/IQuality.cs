namespace Solmira.Resort.UI.Quality;

/// <summary>How much the resort draws on this device, for effects that begin after it was measured.</summary>
internal interface IQuality
{
    QualityTierData GetCurrentQualityData();
}
