using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Guests strolling, thinking, resting and riding, and the residents' portraits.</summary>
internal sealed class GuestPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour("guests-strolling", Stroll),
            ResortPage.Tour("guests-seats", Seats),
            ResortPage.Tour("guests-portraits", Portraits),
        ];

    private static void Stroll(GameDriver game, Action<string> shoot)
    {
        game.Crowd.RefreshCharacters(28);
        game.Wait(4);
        shoot("thinking");
        game.Wait(14);
        var guest = game.Crowd.SpawnedActors[0];
        guest.ShowBalloon(Art.Get("resort/thoughts/tea"), "");
        game.LookAt(guest.Node.Position);
        shoot("later");
    }

    private static void Seats(GameDriver game, Action<string> shoot)
    {
        game.Crowd.RefreshCharacters(0);
        game.Land.Unlock(2);
        game.Land.Unlock(3);
        game.Wait(4);
        var middle = game.Resolve<NeighborhoodService>().GetNeighborhoodCenter(3);
        ShootGroup("benches", "bench garden_swing picnic_table parasol campfire gazebo banyan", 9);
        ShootGroup("attractions", "carousel pool bandstand mud_spa", 9);
        ShootGroup("rides", "ferris_wheel boat_dock hammock_grove sun_lounger", 9);

        void ShootGroup(string name, string keys, double seconds)
        {
            game.LookAt(middle);
            var views = keys.Split(' ').Select(key => game.Erect(key)).ToList();
            foreach (var seat in views.SelectMany(view => view.Node.FindAll<BenchInteractionHandler>()))
                game.SendGuestTo(seat);
            game.Wait(seconds);
            foreach (var view in views)
            {
                game.LookAt(view.SpriteRenderer!.Bounds.Center);
                shoot(view.ModelKey);
            }
        }
    }

    /// <summary>Every second resident listens, and is dimmed.</summary>
    private static void Portraits(GameDriver game, Action<string> shoot)
    {
        var (assets, row) = (game.Resolve<AssetService>(), Kit.Row());
        foreach (var actor in game.Resolve<ActorService>().Actors)
        {
            var portrait = assets.GetActorDialogAvatar(actor.Key)!().Out<ActorUiView>(out var view);
            row.Add(
                Kit.Column(
                    Kit.Stack(portrait).Sized(240),
                    Kit.Verbatim(Theme.Caption, actor.Name),
                    Kit.Row(Icon(assets.GetActorHud(actor.Key)), Icon(assets.GetActorMiniature(actor.Key)))
                )
            );
            view.SetupActorAnimation(isSpeaking: actor.Id % 2 == 0);
            view.Animate("wave");
        }
        game.Runtime.Scenes.Active.Add(Kit.Canvas(SortingLayers.SYSTEM, 0, Kit.Screen(Kit.Scrim(), row)));
        game.Wait(0.5);
        shoot("residents");

        static Node Icon(Sprite? sprite) => Kit.Icon(out _, 96).Set<Image>(image => image.Sprite = sprite);
    }
}
