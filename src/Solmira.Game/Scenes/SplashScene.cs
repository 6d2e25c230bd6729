using Solmira.Common.Hud.Consent;
using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Loading;

namespace Solmira.Game.Scenes;

/// <summary>The first scene of a run: the logo over the sea, and on the first start the request for consent.</summary>
internal static class SplashScene
{
    public static void Compose(Scene scene)
    {
        // What the player sees first, and then the rest of the campaign.
        Art.Warm("brand/", "map/", "kit/", "icons/");
        Rigs.Warm(key => !ResortArt.Holds(key));
        Art.Warm(key => !ResortArt.Holds(key));
        var loader = new SplashSceneLoader();
        scene.Install(new RaycastInstaller());
        scene.Add(
            new Node("Loader").With(loader),
            GenericScreenNonUI.Template(),
            Kit.Canvas(
                SortingLayers.SCREENS,
                0,
                Kit.Backdrop("brand/splash"),
                PrivacyPolicyScreen.Template(loader),
                Kit.Picture("brand/logo").Sized(1020, 300).Pinned(Anchor.Center, y: 335)
            )
        );
    }
}
