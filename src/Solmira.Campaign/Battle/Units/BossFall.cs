namespace Solmira.Campaign.Battle.Units;

/// <summary>
/// Gives a boss's fall its moment. The fight stands still while he alone goes on falling, slowly and in the light. When he
/// hits the ground the light returns, the board heaves, and what is left of his crew takes fright. No game time passes
/// meanwhile, so the fight goes on as it would have.
/// </summary>
internal sealed class BossFall(BattleBehaviour battle, UltimateOverlay light) : Component
{
    public const string TIME_SCALER = nameof(BossFall);
    public const string FALL_VFX_KEY = "bossDeath";
    public const string LANDING_VFX_KEY = "bossLanding";

    /// <summary>The sparks of the last blow are to be gone, as they would hang in the air.</summary>
    public const float DELAY_SECONDS = 0.25f;
    private const float PACE = 0.6f;

    /// <summary>The share of the clip after which he lies on the ground.</summary>
    private const float LANDING_SHARE = 0.52f;

    /// <summary>How long everybody looks at him lying there.</summary>
    private const float SILENCE_SECONDS = 1.1f;

    /// <summary>Slow enough for him not to have faded before he is taken off the board.</summary>
    private const float PACE_ON_THE_GROUND = 0.25f;

    [Inject]
    private readonly TimeScaleService m_timeScaleService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private Routine? m_staging;
    private BattleUnit? m_boss;

    protected override void OnCreate()
    {
        Listen<OnBattleUnitFallSignal>(signal =>
        {
            if (signal.Unit.BattleUnitView.IsGiant && m_boss is null)
                m_staging = StartRoutine(Stage(m_boss = signal.Unit));
        });
        Listen<OnRemoveCharacterFromBattleSignal>(signal =>
        {
            if (signal.BattleUnit == m_boss)
                End();
        });
    }

    protected override void OnDestroy() => End();

    // Time is stopped and released between two frames, so that nobody on the board gets a turn more or less.
    private IEnumerator<Wait> Stage(BattleUnit boss)
    {
        yield return Wait.Seconds(DELAY_SECONDS);
        yield return Wait.While(() => battle.IsUnityDoingVFXSpecialOrUltimateSkill);
        yield return Wait.EndOfFrame;
        var (view, clips) = (boss.BattleUnitView, boss.AnimationController);
        m_timeScaleService.SetTimeScaler(TIME_SCALER, 0);
        view.IsInSpotlight = true;
        clips.SetEntitySpeed(PACE);
        light.Show(boss, isDark: true);
        view.ShowVFX(FALL_VFX_KEY, unscaledTime: true);

        yield return Wait.Until(() => HasLanded(view.SkeletonAnimation));
        light.Hide();
        view.IsInSpotlight = false;
        view.SkeletonAnimation.Unscaled = true;
        clips.SetEntitySpeed(PACE_ON_THE_GROUND);
        view.ShowVFX(LANDING_VFX_KEY, unscaledTime: true);
        m_signalBus.Fire(new OnBossLandedSignal(boss));
        var crew = battle.GetListOfAliveOponnents(BattleUnitType.Ally);
        crew.ForEach(static unit => unit.BattleUnitView.TakeFright());

        yield return Wait.RealSeconds(SILENCE_SECONDS);
        yield return Wait.EndOfFrame;
        crew.ForEach(static unit => unit.BattleUnitView.TakeHeart());
        End();
    }

    private static bool HasLanded(Skeleton figure) =>
        figure.State.GetCurrent() is not { } entry || entry.Time >= LANDING_SHARE * entry.Clip.Duration;

    private void End()
    {
        m_staging?.Stop();
        if (m_boss.Exists())
            m_boss.BattleUnitView.IsInSpotlight = false;
        m_boss = null;
        if (!m_timeScaleService.HasTimeScaler(TIME_SCALER))
            return;
        light.Hide();
        m_timeScaleService.RemoveTimeScaler(TIME_SCALER);
    }
}
