using Solmira.Common.Services.Notifications;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Services.Quality;
using Solmira.Resort.UI.Quality;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>What the resort does with the device: its looks on each quality tier, a reminder, and the request for a review.</summary>
internal sealed class DevicePages : IGallerySection
{
    private const int RATED_LEVEL = 16;

    private static readonly Int2 s_shore = new(-34, 12);

    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("device", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.ToleratesErrors = true;
        var camera = game.Resolve<Camera>();
        var home = (camera.Node.Position, camera.Size);
        foreach (var tier in Enum.GetValues<DeviceTiers>())
        {
            game.Find<QualityManager>().SetTierFromSrOptions(tier);
            (camera.Node.Position, camera.Size) = (game.Resolve<Grid>().CellToWorld(s_shore), 9);
            game.Wait(0.05);
            shoot($"tier-{(int)tier}");
        }
        (camera.Node.Position, camera.Size) = home;

        game.Find<PushNotificationManager>().PushInstantNotification();
        game.Wait(1);
        shoot("reminder");
        game.UntilGone("NotificationToast");

        game.Resolve<PlayerPersistence>().UpdatePlayerLevel(RATED_LEVEL - 1);
        game.GainLevel();
        game.Wait(2);
        shoot("level");
        game.Tap("Ok");
        game.Until("I love it!");
        game.Wait(1);
        shoot("rate-me");
        game.Tap("I love it!");
        game.Wait(1);
        shoot("thanks");
    }
}
