namespace Solmira.Common.Core.Audio;

/// <summary>A sound that a screen or an object asks for by name.</summary>
public sealed record AudioEvent(string Name);

/// <summary>
/// The one place that features ask for sound effects, and the keeper of the player's volumes (0 to 100). No sound bank
/// stands behind it: every request is accepted and stays silent. The battle mode's music has a player of its own.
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

    /// <summary>Cleared when the game regains the focus.</summary>
    public bool IsAdRunning { get; set; }
    public bool IsEnvironmentSoundPaused { get; set; }
    public bool IsMusicSoundPaused { get; set; }

    public void SetMasterVolume(float volume) => MasterVolume = volume;

    public void SetMusicVolume(float volume) => MusicVolume = volume;

    public void SetSfxVolume(float volume) => SfxVolume = volume;

    public void UpdateVolumes() { }

    public bool CheckIfEventExists<T>(T nameOrId) => false;

    public void PostEvent(AudioEvent? sound, Node? source = null, float delay = 0) { }

    public void PostEvent(string eventName, Node? source) { }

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
}
