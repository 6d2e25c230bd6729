using Solmira.Common.Debugging;
using Solmira.Common.Hud.Processing;
using Solmira.Driving.Stages.Pots;
using Solmira.Game.Cheats;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>The splash scene, the notice for a wait and the pot benchmark.</summary>
internal sealed class ServicePages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages()
    {
        yield return GalleryPage.Tour(
            "startup/splash",
            (game, shoot) =>
            {
                game.Wait(1);
                shoot("consent");
                game.Tap("Accept");
                shoot("");
            }
        );
        yield return GalleryPage.Scene(
            "dialogs/processing",
            Stage.Screens,
            game =>
            {
                game.Resolve<ScreenManager>().GetScreen<ProcessingScreen>().Show(new ProcessingScreenController(10));
                game.Wait(1.2);
            }
        );
        yield return GalleryPage.Template(
            "dialogs/tester",
            DebugPanel.Template,
            game =>
            {
                var panel = game.Runtime.Scenes.Active.Root.FindInChildren<DebugPanel>()!;
                panel.AddOptions(game.Resolve<SROptions>());
                panel.Show();
                game.Wait(0.5);
            }
        );
        yield return GalleryPage.Scene(
            "lab/pots",
            PotBenchmarkManager.Compose,
            game =>
            {
                game.Tap("+100");
                game.Wait(3);
            }
        );
    }
}
