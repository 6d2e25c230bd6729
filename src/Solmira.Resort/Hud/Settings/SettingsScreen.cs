using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Friends.Account;
using Solmira.Resort.UI;

namespace Solmira.Resort.Hud.Settings;

/// <summary>The switches for music and sounds, the help desk, the legal pages and the account.</summary>
internal sealed partial class SettingsScreen : UIScreen<IScreenController>
{
    private const float FULL_VOLUME = 100;

    private static readonly AudioEvent s_click = new("play_ui_click");

    internal required SoundKey m_music;
    internal required SoundKey m_effects;
    internal required Button m_privacyPolicyButton;
    internal required Button m_termsButton;
    internal required InformationContainer m_information;
    internal required FacebookLoginButton m_facebookLoginButton;
    internal required SocialLoginButton m_socialLoginButton;
    internal required Button m_resetButton;
    internal required Button m_deleteButton;

    [Inject]
    private readonly FacebookManager m_facebookManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly DeleteAccountScreenController.Factory m_accountScreenFactory = null!;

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
        OnClick(m_privacyPolicyButton, () => Browser.OpenPage(privacyPolicy, m_options));
        OnClick(m_termsButton, () => Browser.OpenPage(terms, m_options));
        OnClick(m_information.m_deviceIdButton, () => m_announcer.Say("floating_text.copied_device_id"));
        OnClick(m_information.m_buildInfoButton, () => m_announcer.Say("floating_text.copied_game_info"));
        OnClick(m_resetButton, () => OpenAccountScreen(isOnlyReset: true));
        OnClick(m_deleteButton, () => OpenAccountScreen(isOnlyReset: false));
        m_facebookLoginButton.Setup(onSuccess: Hide, onFailure: Hide);
        CheckPrefsAndSetupIcons();
    }

    protected override void OnBeforeShow()
    {
        m_facebookLoginButton.Node.SetActive(
            !m_tutorialManager.HasActiveTutorial && m_facebookManager.IsFacebookActive
        );
        m_socialLoginButton.Node.SetActive(!m_tutorialManager.HasActiveTutorial);
    }

    private static float Toggled(float volume) => volume == 0 ? FULL_VOLUME : 0;

    private void OpenAccountScreen(bool isOnlyReset)
    {
        m_screenManager.GetScreen<DeleteAccountScreen>().Show(m_accountScreenFactory.Create(isOnlyReset));
        Hide();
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
            Button.Dress(isOn ? ButtonStyle.Reward : ButtonStyle.Secondary);
            OnIcon.SetActive(isOn);
            OffIcon.SetActive(!isOn);
        }
    }
}
