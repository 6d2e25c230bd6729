using Solmira.Common.Debugging;
using Solmira.Common.Hud.Processing;
using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Game.Scenes;

/// <summary>What every scene with screens starts from. The scene must also bind an <c>ILoadingManager</c>.</summary>
internal static class InterfaceRoot
{
    /// <summary>Adds the main canvas with its screens, dialogs and feedback. Call it before any other installer.</summary>
    public static Scene AddInterface(this Scene scene)
    {
        var safeArea = new Node("SafeArea").Fill().With(new SafeAreaHelper());
        var floatingTexts = new Node("FloatingTexts")
            .Fill()
            .With(new Canvas { OverrideSorting = true, SortingLayer = SortingLayers.FEEDBACK });
        var canvas = Kit.Canvas(SortingLayers.SCREENS, 0, safeArea, floatingTexts).Named("MainCanvas");

        scene.Add(canvas.With(new QuitGameListener()), GenericScreenNonUI.Template(), DebugOnlyObject.Template());
        scene.Container.Bind<TavishInstantiator>();
        scene.Container.BindScreen<ProcessingScreen>(ProcessingScreen.Template);
        scene.Container.Bind<ProcessingScreenController.Factory>();
        return scene.Install(
            new ScreenModuleInstaller(safeArea, canvas),
            new RaycastInstaller(),
            new FloatingTextInstaller(floatingTexts),
            new ExplosionInstaller()
        );
    }
}
