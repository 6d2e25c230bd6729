using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.UI;

namespace Solmira.Resort.Hud.Settings;

/// <summary>The switches for music and sounds, the help desk, and the legal pages.</summary>
internal sealed partial class SettingsScreen : UIScreen<IScreenController>
{
    private const float FULL_VOLUME = 100;

    private static readonly AudioEvent s_click = new("play_ui_click");

    internal required SoundKey m_music;
    internal required SoundKey m_effects;
    internal required Button m_privacyPolicyButton;
    internal required Button m_termsButton;
    internal required InformationContainer m_information;

    [Inject]
    private readonly GameOptions m_options = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    protected override void OnInit()
    {
        var privacyPolicy = m_settings.Get("", "privacy_policy_url", "");
        var terms = m_settings.Get("", "toc_url", "");
        OnClick(m_music.Button, MuteOrUnmuteMusic);
        OnClick(m_effects.Button, MuteOrUnmuteEffects);
        OnClick(m_privacyPolicyButton, () => OpenPage(privacyPolicy));
        OnClick(m_termsButton, () => OpenPage(terms));
        OnClick(m_information.m_deviceIdButton, () => m_announcer.Say("floating_text.copied_device_id"));
        OnClick(m_information.m_buildInfoButton, () => m_announcer.Say("floating_text.copied_game_info"));
        CheckPrefsAndSetupIcons();
    }

    private static float Toggled(float volume) => volume == 0 ? FULL_VOLUME : 0;

    // A bare path is a page of the game's own server, whose port may change with every start.
    private void OpenPage(string address)
    {
        if (Browser.WebAddress(address.StartsWith('/') ? m_options.AddressOf(address) : address) is { } url)
            Browser.Open(url);
        else
            Log.Warning($"\"{address}\" is not a web address.");
    }

    private void OnClick(Button button, Action act)
    {
        button.Clicked += PlaySelectSound;
        button.Clicked += act;
    }

    private void PlaySelectSound() => m_audioManager.PostEvent(s_click);

    private void MuteOrUnmuteMusic()
    {
        m_audioManager.SetMusicVolume(Toggled(m_audioManager.MusicVolume));
        CheckPrefsAndSetupIcons();
    }

    private void MuteOrUnmuteEffects()
    {
        m_audioManager.SetSfxVolume(Toggled(m_audioManager.SfxVolume));
        CheckPrefsAndSetupIcons();
    }

    private void CheckPrefsAndSetupIcons()
    {
        m_music.Show(isOn: m_audioManager.MusicVolume > 0);
        m_effects.Show(isOn: m_audioManager.SfxVolume > 0);
    }

    /// <summary>A key of the radio, with a picture for each of its two states.</summary>
    internal sealed record SoundKey(Button Button, Node OnIcon, Node OffIcon)
    {
        public void Show(bool isOn)
        {
            OnIcon.SetActive(isOn);
            OffIcon.SetActive(!isOn);
        }
    }
}
