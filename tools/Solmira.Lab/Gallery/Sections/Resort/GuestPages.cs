using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Map;
using Solmira.Resort.World.Tiles;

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
        game.Crowd.RefreshCharacters(14);
        game.Wait(4);
        shoot("thinking");
        game.Wait(14);
        var guest = game.Crowd.SpawnedActors[0];
        guest.ShowBalloon(Art.Get("resort/thoughts/tea"), "");
        game.LookAt(guest.Node.Position);
        shoot("later");
    }

    /// <summary>Each building that has seats, in turn on the same lawn, or on the shore if it needs water.</summary>
    private static void Seats(GameDriver game, Action<string> shoot)
    {
        var lawn = game.FreeLand(6, 5) + new Int2(1, 1);
        game.WorldCamera.Size = 4;
        foreach (var tile in TileCatalogue.Tiles().Where(HasSeats))
        {
            game.Crowd.RefreshCharacters(0);
            var origin = tile.HasSpecialTile ? game.FindPlot(tile)!.Value : lawn;
            var view = game.Erect(tile.ModelKey, origin);
            foreach (var seat in view.Node.FindAll<BenchInteractionHandler>())
                game.SendGuestTo(seat);
            game.Wait(9);
            game.LookAt(view.SpriteRenderer!.Bounds.Center);
            shoot(tile.ModelKey);
            game.Tiles.RemoveIsoTileAt(game.Map(), origin, setAsDirty: false);
        }

        static bool HasSeats(IsoTile tile) =>
            BuildingPictures.Picture(tile.ModelKey, 1)?.GetPoints("seat").Any() == true;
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
