/*
 * Gates the splash scene on a consent value kept in the device preferences. OnStart reads it: if
 * it equals ACCEPTED the screen goes straight to Hide, otherwise it wires the three buttons and
 * shows the dialog. Accepting stores the value and then takes the same Hide path, which is where
 * the loading scene is started.
 */
using Corvane.Models;
using Solmira.Common.UI.Dialogs;
using Solmira.Engine.Storage;

namespace Solmira.Common.Hud.Consent;

/// <summary>Holds the splash scene until the player has accepted the privacy policy and the terms, once for a device.</summary>
internal sealed partial class PrivacyPolicyScreen : Component
{
    // Outside the index of FennickPlayerPrefs, so that wiping the player leaves the consent.
    public const string CONSENT_PREFS_KEY = "player_consent_our_terms";
    /// <summary>
    /// Compared for equality, so a stored value other than 1 brings the dialog up again.
    /// </summary>
    private const int ACCEPTED = 1;

    [Inject]
    private readonly GameOptions m_options = null!;

    internal required Node m_container;
    internal required Node m_overlay;
    internal required Button m_acceptButton;
    internal required Button m_privacyButton;
    internal required Button m_termsOfServiceButton;
    internal required SplashSceneLoader m_loader;

    protected override void OnStart()
    {
        if (Preferences.Current.GetInt(CONSENT_PREFS_KEY) == ACCEPTED)
        {
            Hide();
            return;
        }
        m_acceptButton.Clicked += AcceptClicked;
        m_privacyButton.Clicked += PrivacyClicked;
        m_termsOfServiceButton.Clicked += TermsOfServiceClicked;
        m_overlay.SetActive(true);
        m_container.SetActive(true);
        m_container.TweenScale(1, 0.26f).From(0.8f).Ease(Ease.OutBack);
    }

    private void AcceptClicked()
    {
        Preferences.Current.SetInt(CONSENT_PREFS_KEY, ACCEPTED);
        Hide();
    }

    private void PrivacyClicked() => Open(HostPaths.PRIVACY_POLICY);

    private void TermsOfServiceClicked() => Open(HostPaths.TERMS_OF_SERVICE);

    /// <summary>
    /// The Uri constructor used here takes absolute addresses only and throws on a relative one, so
    /// AddressOf has to yield a complete address.
    /// </summary>
    private void Open(string page) => Browser.Open(new Uri(m_options.AddressOf(page)));

    /// <summary>
    /// Both the returning player and the one who has just accepted leave through here; without the
    /// loader call the splash scene would not move on.
    /// </summary>
    private void Hide()
    {
        Node.SetActive(false);
        m_loader.LoadLoadingScene();
    }
}
