using Solmira.Game.UI.Dialogs;
using Solmira.Game.UI.Raycasting;

namespace Solmira.Game.Scenes;

/// <summary>Takes the place of a scene that could not be built, and offers to start over.</summary>
internal static class FailureScene
{
    public static void Replace(SceneLoad failed)
    {
        if (failed.Name != SceneNames.FAILURE)
            Runtime.Current.Scenes.Load(SceneNames.FAILURE);
    }

    public static void Compose(Scene scene)
    {
        scene.Install(new RaycastInstaller());
        scene.Add(
            Kit.Canvas(SortingLayers.SCREENS, 0, Kit.Backdrop("brand/splash")).With(new Notice()),
            GenericScreenNonUI.Template()
        );
    }

    private sealed class Notice : Component
    {
        [Inject]
        private readonly SignalBus m_signalBus = null!;

        protected override void OnStart() =>
            m_signalBus.Fire(
                new ShowGenericScreenNonUISignal(
                    new GenericScreenData(
                        () => Runtime.Current.Scenes.Load(SceneNames.SPLASH),
                        Runtime.Current.RequestQuit,
                        "Failed to load game scene",
                        "There was an error loading game scene." + LoadingOperation.TRY_AGAIN,
                        "Retry",
                        "Quit",
                        UseLocalizedText: false
                    )
                )
            );
    }
}
