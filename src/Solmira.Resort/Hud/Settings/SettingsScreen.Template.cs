using Solmira.Resort.Friends.Account;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Settings;

internal sealed partial class SettingsScreen
{
    private const string ART = "resort/places/settings/";

    public static Node Template()
    {
        var radio = Kit.Stack(
            Kit.Picture(ART + "radio"),
            Kit.Row(RadioKey("music", "Music", out var music), RadioKey("sound", "Sounds", out var effects))
                .Gap(8)
                .Pinned(Anchor.Center, 0, -128)
        );
        var notices = Kit.Column(
            Notice(ButtonStyle.Primary, "Help", out var support),
            Notice(ButtonStyle.Secondary, "Privacy", out var privacyPolicy),
            Notice(ButtonStyle.Secondary, "Terms", out var terms)
        );
        var plates = Kit.Row(
            Copyable("DeviceId", out var deviceIdButton, out var deviceId),
            Copyable("BuildInfo", out var buildButton, out var build)
        );
        var information = new InformationContainer
        {
            m_deviceId = deviceId,
            m_buildingInfo = build,
            m_deviceIdButton = deviceIdButton,
            m_buildInfoButton = buildButton,
            m_supportButton = support,
        };
        var waiting = InternalLoadingView.Template(out var loadingView);
        var account = Kit.Row(
            FacebookLoginButton.Template(out var friendsLogin, namesClub: true),
            SocialLoginButton.Template(loadingView, out var signIn),
            AppleSignInButton.Template().Hidden(),
            Kit.Space(30),
            Kit.SmallButton(ButtonStyle.Danger, TextOf("Reset"), out var reset).Named("ResetAccount"),
            Kit.Space(30),
            Kit.SmallButton(ButtonStyle.Danger, TextOf("Delete"), out var delete).Named("DeleteAccount")
        );
        var hut = Kit.Stack(
            Kit.Picture(ART + "hut"),
            ResortKit.Host("cappy", out _, 440).Pinned(Anchor.Center, -470, -80),
            Kit.Picture(ART + "counter").Anchored(Anchor.Bottom),
            radio.Pinned(Anchor.Center, 16, 26),
            notices.Gap(12).Pinned(Anchor.Center, 493, -4),
            account.Gap(10).Pinned(Anchor.Bottom, 0, 150),
            plates.With(information).Pinned(Anchor.Bottom, 0, 64)
        );
        return ResortKit
            .Place(Kit.Title("screen.settings.title"), hut)
            .Add(waiting)
            .With(
                new SettingsScreen
                {
                    m_music = music,
                    m_effects = effects,
                    m_privacyPolicyButton = privacyPolicy,
                    m_termsButton = terms,
                    m_information = information,
                    m_facebookLoginButton = friendsLogin,
                    m_socialLoginButton = signIn,
                    m_resetButton = reset,
                    m_deleteButton = delete,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node RadioKey(string icon, string name, out SoundKey key)
    {
        var on = Kit.Row(Kit.Icon(icon, 64), Kit.Icon("check", 48)).Named("On").Gap(4);
        var off = Kit.Row(Kit.Icon(icon, 64).Tinted(Theme.Stone.Base), Kit.Icon("cross", 48)).Named("Off").Gap(4);
        var tile = Kit.TileButton(ButtonStyle.Reward, Kit.Stack(on, off), TextOf(name), out var button);
        key = new(button, on, off);
        return tile.Named(name).Sized(226, 140);
    }

    private static Node Notice(ButtonStyle style, string name, out Button button) =>
        Kit.Button(style, TextOf(name), out button).Named(name).Wide(268);

    private static Node Copyable(string name, out Button button, out Label text) =>
        Kit.Tappable(
            out button,
            Kit.Entry(Kit.PlayerText(Theme.Subheading, out text), Kit.Icon("copy", 40)).Named(name).Tall(76)
        );

    private static string TextOf(string name) => $"screen.settings.{name.ToLowerInvariant()}";
}
