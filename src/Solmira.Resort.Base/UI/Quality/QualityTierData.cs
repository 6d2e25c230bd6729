namespace Solmira.Resort.UI.Quality;

/// <summary>How fast the device draws; the first tier is the slowest.</summary>
internal enum DeviceTiers
{
    TIER1 = 1,
    TIER2 = 2,
    TIER3 = 3,
}

/// <summary>What the resort shows on a tier.</summary>
/// <param name="ParticleEmissionPercentage">The factor on the rate of every controlled effect.</param>
/// <param name="WavesPercentageToDeactivate">The share of the waves that are left out.</param>
/// <param name="ShouldDeactivateSeaEffects">Whether the water stands still.</param>
internal sealed record QualityTierData(
    DeviceTiers DeviceTier,
    float ParticleEmissionPercentage,
    float WavesPercentageToDeactivate,
    bool ShouldDeactivateSeaEffects
);

/// <summary>Fired at every step of the measurement, even if the tier stays.</summary>
internal sealed record OnQualityChangedSignal(QualityTierData QualityData);

internal sealed record OnSetFinalQualitySignal(float CurrentFps, DeviceTiers DeviceTier);
