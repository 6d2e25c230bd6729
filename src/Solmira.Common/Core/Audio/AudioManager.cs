using Solmira.Engine.Audio;

namespace Solmira.Common.Core.Audio;

/// <summary>A sound that a screen or an object asks for by name.</summary>
public sealed record AudioEvent(string Name);

/// <summary>
/// The one place that features ask for sound effects, and the keeper of the player's volumes (0 to 100). An event
/// that the bank in content/sounds does not know stays silent. The battle mode's music has a player of its own.
/// </summary>
public sealed class AudioManager : Component
{
    public const string MASTER_VOLUME_KEY = "master_volume";
    public const string MUSIC_VOLUME_KEY = "music_volume";
    public const string SFX_VOLUME_KEY = "sfx_volume";

    public float MasterVolume
    {
        get => FennickPlayerPrefs.GetFloat(MASTER_VOLUME_KEY);
        set => FennickPlayerPrefs.Set(MASTER_VOLUME_KEY, value);
    }

    public float MusicVolume
    {
        get => FennickPlayerPrefs.GetFloat(MUSIC_VOLUME_KEY);
        set => FennickPlayerPrefs.Set(MUSIC_VOLUME_KEY, value);
    }

    public float SfxVolume
    {
        get => FennickPlayerPrefs.GetFloat(SFX_VOLUME_KEY, 100);
        set => FennickPlayerPrefs.Set(SFX_VOLUME_KEY, value);
    }

    private const float STREAK_SECONDS = 0.6f;
    private const float SHORTEST_GAP = 0.08f;
    private const float BURST_SECONDS = 0.15f;
    private const int MAX_BURST = 4;

    private static readonly int[] s_scale = [0, 2, 4, 7];

    private readonly List<Sound> m_asked = [];
    private readonly Queue<double> m_burst = [];
    private readonly Dictionary<Sound, (double Time, int Streak)> m_played = [];
    private float m_stray;
    private readonly Lazy<SoundBank> m_bank = new(ReadBank);

    /// <summary>Cleared when the game regains the focus.</summary>
    public bool IsAdRunning { get; set; }
    public bool IsEnvironmentSoundPaused { get; set; }
    public bool IsMusicSoundPaused { get; set; }

    public void SetMasterVolume(float volume) => MasterVolume = volume;

    public void SetMusicVolume(float volume) => MusicVolume = volume;

    public void SetSfxVolume(float volume) => SfxVolume = volume;

    public void UpdateVolumes() { }

    public bool CheckIfEventExists<T>(T nameOrId) => nameOrId is string name && m_bank.Value.Find(name) is not null;

    public void PostEvent(AudioEvent? sound, Node? source = null, float delay = 0)
    {
        if (sound is null)
            return;
        if (delay > 0)
            Tween.After(delay, () => Ask(sound.Name)).Unscaled();
        else
            Ask(sound.Name);
    }

    public void PostEvent(string eventName, Node? source)
    {
        if (source is not null)
            Ask(eventName);
    }

    public IEnumerator<Wait> PostEventWithDelay(AudioEvent sound, float delay) =>
        Coroutiner.DoWaitForSeconds(() => PostEvent(sound), delay);

    public void StopEvent(AudioEvent? sound, Node? source = null) { }

    public void StopAllEvents() { }

    public void SetSwitch(string? name) { }

    public void SetRTPCVolume(string rtpcName, float volume) { }

    public void StartBattle() { }

    public void FinishBattle() { }

    public void PlayInGameMusic() { }

    public void PauseInGameMusic() { }

    public void ResumeInGameMusic() { }

    public bool IsInGameMusicPaused() => false;

    public void ForceMute() { }

    public void SetInGameMusicPosition(IReadOnlyList<Vector2> positions) { }

    public List<Vector2> GetInGameMusicPositions() => [];

    protected override void OnFocusChanged(bool hasFocus) => IsAdRunning &= !hasFocus;

    /// <summary>Of what was asked in this frame, at most two sounds of the highest rank are heard.</summary>
    protected override void OnLateUpdate()
    {
        UpdateMusic();
        if (m_asked.Count == 0)
            return;
        var rank = m_asked.Max(sound => sound.Rank);
        foreach (var sound in m_asked.Where(sound => sound.Rank == rank).Distinct().Take(2))
            Play(sound);
        m_asked.Clear();
    }

    private static SoundBank ReadBank()
    {
        try
        {
            return SoundBank.Read(Runtime.Current.Host.ContentFolder);
        }
        catch (Exception error)
        {
            Log.Error($"The sounds cannot be read: {error.Message}");
            return new SoundBank([]);
        }
    }

    private void Ask(string name)
    {
        if (SfxVolume > 0 && m_bank.Value.Find(name) is { } sound)
            m_asked.Add(sound);
    }

    /// <summary>A sound that comes again and again grows quieter or climbs the scale, and strays a little in pitch.</summary>
    private void Play(Sound sound)
    {
        var now = Time.UnscaledNow;
        while (m_burst.TryPeek(out var started) && started < now - BURST_SECONDS)
            m_burst.Dequeue();
        var (last, streak) = m_played.GetValueOrDefault(sound, (double.NegativeInfinity, 0));
        if (now - last < SHORTEST_GAP || m_burst.Count >= MAX_BURST)
            return;
        streak = now - last < STREAK_SECONDS ? Math.Min(streak + 1, 3) : 0;
        m_played[sound] = (now, streak);
        m_burst.Enqueue(now);
        // The golden ratio never lands near its last steps, and leaves the game's random numbers alone.
        m_stray = (m_stray + 0.618034f) % 1;
        var semitones = (m_stray * 2 - 1) * sound.Vary + (sound.Climb ? s_scale[streak] : 0);
        var gain = SfxVolume / 100 * Decibels.ToGain(sound.Climb ? 0 : -2 * streak);
        Runtime.Current.Get<AudioMixer>().Sounds.Play(sound, gain, MathF.Pow(2, semitones / 12));
    }

    /// <summary>The campaign's music plays until the player has used the switch, and then follows it.</summary>
    private void UpdateMusic() =>
        Runtime.Current.Get<AudioMixer>().IsMusicMuted =
            FennickPlayerPrefs.HasKey(MUSIC_VOLUME_KEY) && MusicVolume == 0;
}
