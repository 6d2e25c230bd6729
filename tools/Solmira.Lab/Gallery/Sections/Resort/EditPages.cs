namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Edit mode: lifting and carrying a building, the bare ground, and laying streets.</summary>
internal sealed class EditPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour("editing-moving", Moving),
            ResortPage.Tour("editing-buying", Buying),
            ResortPage.Tour("editing-edge", AtTheEdge),
        ];

    private static void Moving(GameDriver game, Action<string> shoot)
    {
        game.WorldCamera.Size = 7;
        var house = game.ViewOf("bungalow");
        var home = game.CellOf(house);
        game.Press(game.LookAtBuilding(house));
        game.Wait(0.5);
        shoot("holding");
        game.Wait(0.5);
        game.CarryTo(home + new Int2(2, 0));
        shoot("blocked");
        game.Release();
        game.Tap("Confirm");
        game.Wait(0.5);
        shoot("refused");
        game.Press(game.Lifted);
        game.Wait(0.2);
        game.CarryTo(game.FreeLand(4, 4));
        game.Release();
        game.Wait(0.5);
        shoot("lifted");
        game.Tap("Confirm");
        game.Wait(0.2);
        shoot("dropped");

        game.Lift(game.ViewOf("bench"));
        game.Tap("HideBuildings");
        shoot("bare-ground");
        game.Key(Key.Escape);
        game.PutOnMap("boat_dock", game.FreeLand(3, 2));
        game.Lift(game.ViewOf("boat_dock"));
        shoot("dock");
        game.Tap("Flip");
        game.Wait(0.5);
        shoot("dock-flipped");
    }

    private static void AtTheEdge(GameDriver game, Action<string> shoot)
    {
        game.StartBuying("street");
        game.SendTo(game.FreeLand(3, 5));
        game.LookAt(game.Lifted.Position + new Vector2(0, game.WorldCamera.Size - 1.5f));
        game.Wait(0.5);
        shoot("title");
        for (var i = 0; i < 4; i++)
        {
            game.Tap("Confirm");
            game.Wait(0.5);
        }
        shoot("toolbar");
    }

    private static void Buying(GameDriver game, Action<string> shoot)
    {
        var start = game.FreeLand(3, 5);
        game.StartBuying("street");
        game.SendTo(start);
        for (var i = 0; i < 3; i++)
        {
            game.Tap("Confirm");
            game.Wait(0.3);
        }
        shoot("streets");
        game.Key(Key.Escape);
        game.StartBuying("bungalow");
        shoot("house");
        game.SendTo(game.FreeLand(3, 3));
        game.Tap("Confirm");
        game.Wait(1);
        shoot("site");
    }
}
