using Solmira.Common.Startup.Views;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>The loading screen, and the dialogs that can stand between a player and the game.</summary>
internal sealed class StartUpPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Game("startup/day", PlayToDownload),
            GalleryPage.Game("startup/night", ShowNight),
            GalleryPage.Game("startup/maintenance", ShowMaintenance),
            GalleryPage.Game("startup/update", ShowUpdate),
            GalleryPage.Game("startup/outdated", ShowOutdated),
            GalleryPage.Scene("startup/waiting", Stage.Screens, ShowWaiting),
        ];

    private static void PlayToDownload(GameDriver game) => game.PlayOnUntil(() => game.Sees("Charting the island"));

    private static void ShowNight(GameDriver game)
    {
        game.Sleep(TimeSpan.FromHours(10));
        PlayToDownload(game);
    }

    private static void ShowMaintenance(GameDriver game)
    {
        game.ToleratesErrors = true;
        game.Server.Options.Maintenance = new("Back soon", "We are polishing the Sunstone. Please come back at noon.");
        PlayToDialog(game, "Retry");
    }

    private static void ShowUpdate(GameDriver game)
    {
        game.Server.Options.UpdateRequired = true;
        PlayToDialog(game, "Go to store");
    }

    private static void ShowOutdated(GameDriver game)
    {
        game.Load();
        game.ToleratesErrors = true;
        game.Server.MarkSaveOutdated(game.PlayerId);
        game.Saver.TrySaveLocalAndServer();
        PlayToDialog(game, "Confirm");
    }

    private static void ShowWaiting(GameDriver game)
    {
        var parent = game.Resolve<Node>(ScreenModuleInstaller.SAFE_AREA);
        parent.Spawn<LoadingComponent>(LoadingComponent.Template()).Show("loading.loading");
        game.Step();
    }

    private static void PlayToDialog(GameDriver game, string button)
    {
        game.PlayOnUntil(() => game.Sees(button));
        game.Wait(0.5);
    }
}
