using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Engine.Audio;

namespace Solmira.Campaign.BattleMeta.Music;

/// <summary>The battle mode's music: one of three loops, and between two of them a fade out and a fade in.</summary>
internal sealed class AudioController : Component
{
    public const string TAG = "SoundController";
    private const float SILENT = -80;
    private const float FULL = 0;

    private readonly AudioClip m_menuSoundClip = new("menu");
    private readonly AudioClip m_battleSoundClip = new("battle");
    private readonly AudioClip m_battleSoundClipBoss = new("boss");
    private readonly float m_fadeDuration = 0.6f;
    private AudioSource m_audioSource = null!;
    private AudioClip? m_nextClip;
    private bool m_isBossBattle;

    public static Node Template() => new Node("Music") { Tag = TAG }.With(new AudioSource(), new AudioController());

    public static void SetMasterVolume(float volume) =>
        Runtime.Current.Get<AudioMixer>().VolumeMaster = Math.Clamp(volume, SILENT, FULL);

    public void StartMenuSound() => PlayWithFade(m_menuSoundClip);

    public void StartBattleSound() => PlayWithFade(m_battleSoundClip);

    public void StartBattleBossSound() => PlayWithFade(m_battleSoundClipBoss);

    public void OnStageStarted(OnStageStartedSignal signal) => StartFightSound();

    public void OnBattleReadyClicked(OnBattleReadyClickedSignal signal) => StartFightSound();

    public void Play(AudioClip clip)
    {
        if (IsPlaying(clip))
            return;
        m_audioSource.Clip = clip;
        m_audioSource.Play();
    }

    /// <summary>Asking again for the clip that is playing, or on its way, changes nothing.</summary>
    public void PlayWithFade(AudioClip clip)
    {
        if (m_nextClip is null ? !IsPlaying(clip) : m_nextClip != clip)
            StartRoutine(SwitchTo(clip));
    }

    protected override void OnCreate() => m_audioSource = Node.Get<AudioSource>();

    protected override void OnStart()
    {
        Listen<OnStageEndedSignal>(OnStageEnd);
        Listen<OnRoundStartedSignal>(OnRoundStarted);
        StartMenuSound();
    }

    // The mixer outlives the scene, and must not be left in the middle of a fade.
    protected override void OnDestroy() => SetMasterVolume(FULL);

    private bool IsPlaying(AudioClip clip) => m_audioSource.Clip == clip && m_audioSource.IsPlaying;

    private void OnStageEnd() => m_isBossBattle = false;

    private void OnRoundStarted(OnRoundStartedSignal signal)
    {
        CheckIfIsBossBattle(signal.BattleInfo.EnemyTeam);
        StartFightSound();
    }

    private void StartFightSound() => PlayWithFade(m_isBossBattle ? m_battleSoundClipBoss : m_battleSoundClip);

    private void CheckIfIsBossBattle(List<BattleUnit> enemyTeam) =>
        m_isBossBattle |= enemyTeam
            .Select(unit => unit.BattleUnitData.Key)
            .Any(key => key.Contains("boss") || key.Contains("Boss"));

    private IEnumerator<Wait> SwitchTo(AudioClip clip)
    {
        m_nextClip = clip;
        yield return Wait.For(Fade(FULL, SILENT));
        if (m_nextClip == clip)
            m_nextClip = null;
        m_audioSource.Stop();
        Play(clip);
        yield return Wait.For(Fade(SILENT, FULL));
    }

    private IEnumerator<Wait> Fade(float from, float to)
    {
        var start = Time.Now;
        while (Time.Now < start + m_fadeDuration)
        {
            SetMasterVolume(float.Lerp(from, to, (float)(Time.Now - start) / m_fadeDuration));
            yield return Wait.Frame;
        }
        SetMasterVolume(to);
    }
}
