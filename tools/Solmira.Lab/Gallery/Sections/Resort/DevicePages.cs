using Solmira.Common.Services.Notifications;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Services.Quality;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>What the resort does with the device: its looks on each quality tier, a reminder, and the request for a review.</summary>
internal sealed class DevicePages : IGallerySection
{
    private const int RATED_LEVEL = 16;

    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("device", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.ToleratesErrors = true;
        var camera = game.Resolve<Camera>();
        camera.Size = 9;
        foreach (var tier in Enum.GetValues<DeviceTiers>())
        {
            game.Find<QualityManager>().SetTierFromSrOptions(tier);
            game.Wait(1);
            shoot($"tier-{(int)tier}");
        }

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
