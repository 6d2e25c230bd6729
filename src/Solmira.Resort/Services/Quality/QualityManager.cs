using Solmira.Resort.UI.Quality;
using Solmira.Resort.World.Island.Ground;

namespace Solmira.Resort.Services.Quality;

/// <summary>
/// Measures how fast the resort is drawn and moves it between the tiers, until it has been stable or has changed its
/// mind often enough. The next visit starts on the tier that was found.
/// </summary>
internal sealed class QualityManager : Component
{
    private const string QUALITY_LEVEL_KEY = "quality_settings";
    private const int TARGET_FRAME_RATE = 30;
    private const int STEPS_TO_SETTLE = 4;
    private const float SECONDS_BETWEEN_STEPS = 4;

    internal required Tide m_water2DScript;
    internal required IReadOnlyList<Node> m_wavesParticles;

    [Inject]
    private readonly QualityService m_qualityService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private Routine? m_adaptation;
    private int m_numberOfDataPoints;
    private float m_currentAverageFps;
    private int m_stability;
    private int m_flickering;
    private bool m_lastMovementWasDown;
    private bool m_shouldRun = true;
    private bool m_wasFramePlayed;

    private Scene Scene => Node.Scene!;

    public void OnLoadComplete()
    {
        SetQualityLevel(FennickPlayerPrefs.GetInt(QUALITY_LEVEL_KEY));
        m_qualityService.CurrentTier = QualityService.GetDeviceTiersFromInt(
            FennickPlayerPrefs.GetInt(QualityService.TIER_KEY, (int)DeviceTiers.TIER1)
        );
        SetQualityVariablesFromTier(m_qualityService.CurrentTier);
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);
        m_signalBus.Subscribe<OnScreenBeforeShowSignal>(StopAdaptation);
        RestartAdaptation();
    }

    /// <summary>Applies a tier, if it is one, and tells the effects.</summary>
    public void SetQualityVariablesFromTier(DeviceTiers tier)
    {
        if (Enum.IsDefined(tier))
            m_qualityService.SetVariables(m_qualityService.GetQualityDataFromTier(tier));
        SetFennickQuality();
    }

    /// <summary>Settles on a tier without measuring.</summary>
    public void SetTierFromSrOptions(DeviceTiers tier)
    {
        m_qualityService.CurrentTier = tier;
        StopAdaptation();
        SetQualityVariablesFromTier(tier);
        SetFinalQuality();
        MeasureFrame();
        Log.Error($"Changed tier to: {tier}, Framerate in {m_currentAverageFps}");
    }

    public float UpdateCumulativeAverageFPS(float fps) =>
        m_currentAverageFps += (fps - m_currentAverageFps) / ++m_numberOfDataPoints;

    protected override void OnCreate() => Scene.TargetFrameRate = TARGET_FRAME_RATE;

    // A frame is as long as the one before it took.
    protected override void OnUpdate()
    {
        if (m_shouldRun && m_wasFramePlayed)
            MeasureFrame();
    }

    // While a scene loads frames are hurried and not drawn, and while the window is minimised they are slowed.
    protected override void OnLateUpdate() =>
        m_wasFramePlayed = Runtime.Current is { IsInAHurry: false, IsPaused: false };

    private void MeasureFrame()
    {
        // While game time stands still, frames have no length.
        if (Time.Delta > 0)
            UpdateCumulativeAverageFPS(1 / Time.Delta);
    }

    private void SetFennickQuality()
    {
        m_signalBus.Fire(new OnQualityChangedSignal(m_qualityService.GetCurrentQualityData()));
        m_water2DScript.Node.SetActive(!m_qualityService.ShouldActivateWater2D);
        SetWavesInactive();
    }

    private void SetWavesInactive()
    {
        var inactive = (int)(m_qualityService.WavesParticlePercentageToDeactivate * m_wavesParticles.Count);
        foreach (var (index, wave) in m_wavesParticles.Index())
            wave.SetActive(index >= inactive);
    }

    private void SetQualityLevel(int level) =>
        Scene.Quality = (QualityLevel)Math.Clamp(level, (int)QualityLevel.Low, (int)QualityLevel.High);

    private void OnScreenAfterHide()
    {
        if (m_screenManager.ScreenStackCount == 0)
            RestartAdaptation();
    }

    private void StopAdaptation() => m_adaptation?.Stop();

    private void RestartAdaptation()
    {
        StopAdaptation();
        m_adaptation = Coroutiner.DoCoroutine(Adapt());
    }

    private IEnumerator<Wait> Adapt()
    {
        while (m_shouldRun && m_screenManager.ScreenStackCount == 0)
        {
            yield return Wait.Seconds(SECONDS_BETWEEN_STEPS);
            TakeStep();
        }
    }

    private void TakeStep()
    {
        Log.Info($"Current Average Framerate is: {m_currentAverageFps}");
        var previous = m_qualityService.CurrentTier;
        var tier = m_qualityService.GetDeviceTierFromFps(m_currentAverageFps);
        SetQualityVariablesFromTier(tier);
        if (tier == previous)
        {
            if (++m_stability >= STEPS_TO_SETTLE)
                Settle("Framerate is stable now", tier);
            return;
        }

        var isDown = tier < previous;
        SetQualityLevel((int)Scene.Quality + (isDown ? -1 : 1));
        m_stability = Math.Max(0, m_stability - 1);
        if (isDown != m_lastMovementWasDown)
            m_flickering++;
        m_lastMovementWasDown = isDown;
        if (isDown && m_flickering >= STEPS_TO_SETTLE)
            Settle("Framerate isn't stable", tier);
    }

    private void Settle(string reason, DeviceTiers tier)
    {
        Log.Info($"{reason}, removing automatic quality adaptation and setting to {tier}.");
        SetFinalQuality();
    }

    private void SetFinalQuality()
    {
        m_shouldRun = false;
        m_signalBus.Unsubscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);
        m_signalBus.Unsubscribe<OnScreenBeforeShowSignal>(StopAdaptation);
        var tier = m_qualityService.CurrentTier;
        FennickPlayerPrefs.Set(QualityService.TIER_KEY, (int)tier);
        FennickPlayerPrefs.Set(QUALITY_LEVEL_KEY, (int)Scene.Quality);
        m_signalBus.Fire(new OnSetFinalQualitySignal(m_currentAverageFps, tier));
        SetQualityVariablesFromTier(tier);
    }
}
