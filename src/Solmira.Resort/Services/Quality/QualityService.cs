using Solmira.Resort.Loading;
using Solmira.Resort.UI.Quality;

namespace Solmira.Resort.Services.Quality;

/// <summary>Holds the tier in force and what it means.</summary>
internal sealed class QualityService(
    [Inject(QualityService.TIER_ONE)] QualityTierData tierOne,
    [Inject(QualityService.TIER_TWO)] QualityTierData tierTwo,
    [Inject(QualityService.TIER_THREE)] QualityTierData tierThree
) : IQuality, IOnLoadComplete, IOnFriendLoadComplete
{
    public const string TIER_ONE = "QualityDataTierOne";
    public const string TIER_TWO = "QualityDataTierTwo";
    public const string TIER_THREE = "QualityDataTierThree";

    /// <summary>The preference that holds the tier on which the resort last settled.</summary>
    public const string TIER_KEY = "fennick_quality_settings";

    private const float SLOWEST_FPS = 18;
    private const float MEDIUM_FPS = 26;

    [Inject]
    private readonly QualityManager m_qualityManager = null!;

    private QualityTierData? m_qualityDataFromTier;

    public DeviceTiers CurrentTier { get; set; }
    public float WavesParticlePercentageToDeactivate { get; private set; }

    /// <summary>Despite its name, true stops the water.</summary>
    public bool ShouldActivateWater2D { get; private set; }

    public static DeviceTiers GetDeviceTiersFromInt(int value) => (DeviceTiers)value;

    public void OnLoadComplete() => m_qualityManager.OnLoadComplete();

    /// <summary>Also makes it the current one.</summary>
    public DeviceTiers GetDeviceTierFromFps(float fps) =>
        CurrentTier = fps switch
        {
            <= SLOWEST_FPS => DeviceTiers.TIER1,
            <= MEDIUM_FPS => DeviceTiers.TIER2,
            _ => DeviceTiers.TIER3,
        };

    public QualityTierData GetQualityDataFromTier(DeviceTiers tier) =>
        tier switch
        {
            DeviceTiers.TIER3 => tierThree,
            DeviceTiers.TIER2 => tierTwo,
            _ => tierOne,
        };

    public void SetVariables(QualityTierData data)
    {
        m_qualityDataFromTier = data;
        WavesParticlePercentageToDeactivate = data.WavesPercentageToDeactivate;
        ShouldActivateWater2D = data.ShouldDeactivateSeaEffects;
    }

    public QualityTierData GetCurrentQualityData() =>
        m_qualityDataFromTier
        ?? GetQualityDataFromTier(GetDeviceTiersFromInt(FennickPlayerPrefs.GetInt(TIER_KEY, (int)DeviceTiers.TIER1)));
}
