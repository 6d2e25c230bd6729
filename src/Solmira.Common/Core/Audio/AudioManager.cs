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

    private const float FULL_VOLUME = 100;

    private readonly AudioMixer m_mixer = Runtime.Current.Get<AudioMixer>();
    private readonly Task<SoundBank> m_bank;
    private readonly SoundEffects m_effects;

    /// <summary>Reads the bank on the side, so that the first sound need not wait for it.</summary>
    public AudioManager()
    {
        var game = Runtime.Current;
        m_bank = Task.Run(() => ReadBank(game));
        m_effects = new SoundEffects(m_mixer.Sounds);
    }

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
        get => FennickPlayerPrefs.GetFloat(SFX_VOLUME_KEY, FULL_VOLUME);
        set => FennickPlayerPrefs.Set(SFX_VOLUME_KEY, value);
    }

    /// <summary>Cleared when the game regains the focus.</summary>
    public bool IsAdRunning { get; set; }
    public bool IsEnvironmentSoundPaused { get; set; }
    public bool IsMusicSoundPaused { get; set; }

    public void SetMasterVolume(float volume) => MasterVolume = volume;

    public void SetMusicVolume(float volume) => MusicVolume = volume;

    public void SetSfxVolume(float volume) => SfxVolume = volume;

    public void UpdateVolumes() { }

    public bool CheckIfEventExists<T>(T nameOrId) => nameOrId is string name && m_bank.Result.Find(name) is not null;

    public void PostEvent(AudioEvent? sound, Node? source = null, float delay = 0)
    {
        if (sound is null)
            return;
        if (delay > 0)
            PostLater(sound, source, delay);
        else
            Ask(sound.Name, source);
    }

    public void PostEvent(string eventName, Node? source)
    {
        if (source is not null)
            Ask(eventName, source);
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

    /// <summary>The campaign's music plays until the player has used the switch, and then follows it.</summary>
    protected override void OnLateUpdate()
    {
        m_mixer.IsMusicMuted = MusicVolume == 0 && FennickPlayerPrefs.HasKey(MUSIC_VOLUME_KEY);
        m_effects.PlayAsked(SfxVolume / FULL_VOLUME);
    }

    private static SoundBank ReadBank(Runtime game)
    {
        try
        {
            return SoundBank.Read(game.Host.ContentFolder);
        }
        catch (Exception error)
        {
            game.Post(() => Log.Error($"There are no sounds, since their bank cannot be read: {error.Message}"));
            return new SoundBank([]);
        }
    }

    // Apart from PostEvent, whose many other calls would pay for the closure.
    private void PostLater(AudioEvent sound, Node? source, float delay) =>
        Tween.After(delay, () => PostEvent(sound, source)).Unscaled();

    private void Ask(string eventName, Node? source)
    {
        if (m_bank.Result.Find(eventName) is { IsSilence: false } sound)
            m_effects.Ask(sound, source is null || source == Node ? Hearing.Plain : Hearing.From(source));
    }
}
