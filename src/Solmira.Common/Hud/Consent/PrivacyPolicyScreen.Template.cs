/*
 * Builds the node tree of the consent screen: a tinted scrim, and over it a dialog between two
 * heroes with buttons for the privacy policy, the terms and acceptance. The nodes that the screen
 * needs later are captured while the tree is built and stored in the fields of the component
 * attached to its root. Scrim and content both start hidden, so nothing is seen until they are
 * shown.
 */
namespace Solmira.Common.Hud.Consent;

internal sealed partial class PrivacyPolicyScreen
{
    /// <summary>
    /// The order matters: the tree is built before the argument of the last With is evaluated, so
    /// each out variable is set when the component takes it. A further button that the screen
    /// should react to needs both an out variable here and a field in the initialiser. Only the
    /// second hero is mirrored, through FlipX, so that the pair face each other across the dialog.
    /// </summary>
    public static Node Template(SplashSceneLoader loader) =>
        Kit.Screen(
                Kit.Scrim().Tinted(Theme.Secondary.Base.WithAlpha(0.12f)).Hidden().Out(out var overlay),
                Kit.Stack(
                        Kit.Row(
                                Greeter("glof", facesLeft: false),
                                Kit.Dialog(
                                    Kit.Title("screen.consent.title"),
                                    Kit.Body("screen.consent.message"),
                                    Kit.Space(8),
                                    Kit.Grid(
                                        2,
                                        Kit.SmallButton(
                                            ButtonStyle.Secondary,
                                            "screen.consent.privacy",
                                            out var privacy
                                        ),
                                        Kit.SmallButton(ButtonStyle.Secondary, "screen.consent.terms", out var terms)
                                    ),
                                    Kit.MainButton(ButtonStyle.Primary, "screen.consent.accept", out var accept)
                                        .Named("Accept")
                                ),
                                Greeter("fenna", facesLeft: true)
                            )
                            .Aligned(Align.End)
                    )
                    .Pinned(Anchor.Center, y: -176)
                    .Hidden()
                    .Out(out var container)
            )
            .Named("Consent")
            .With(
                new PrivacyPolicyScreen
                {
                    m_container = container,
                    m_overlay = overlay,
                    m_acceptButton = accept,
                    m_privacyButton = privacy,
                    m_termsOfServiceButton = terms,
                    m_loader = loader,
                }
            );

    /// <summary>A hero who stands on a stone beside the dialog.</summary>
    private static Node Greeter(string rig, bool facesLeft) =>
        Kit.Stack(
                Kit.Picture("backdrops/pedestal").Sized(380, 158).Anchored(Anchor.Bottom),
                new Node("Hero")
                    .With(
                        new Skeleton
                        {
                            Rig = Rigs.Get(rig),
                            DefaultClip = "Idle",
                            FlipX = facesLeft,
                        }
                    )
                    .Sized(380)
                    .Anchored(Anchor.Bottom, 86)
            )
            .Sized(400, 470);
}
