namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The harbour, from three broken piers to three ships at work, on its screen and on the map.</summary>
internal sealed class CargoPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("cargo", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.LookAt(game.Harbour.PierViews[1].Node.Position + new Vector2(2, 3));
        shoot("map-broken");
        game.RestoreHarbour(level: 9);
        game.OpenHarbour();
        shoot("locked");
        game.UnlockLane(0);
        game.Give("cargoship_fill_box_coupom", 2);
        game.Give("cargoship_speedup_coupom", 1);
        game.Give("mint", 4);
        game.FillBox(0, 0);
        game.Wait(2);
        game.PressBox(0, 1);
        shoot("pop-up");

        game.Levels.DebugPlayerLevelUp(15);
        game.Harbour.UpdateCargoShipOverrides();
        game.Resolve<ScreenManager>().CloseAllScreens();
        game.Wait(1);
        game.Give("aloe", 5);
        game.Harbour.UnlockAllCargoShips(-1);
        game.Harbour.FillAllCargoShipItems(1);
        game.Harbour.SkipAllCargoShipsCooldown(1);
        game.Wait(3);
        game.Harbour.FillAllCargoShipItems(0);
        game.Wait(0.9);
        shoot("leaving");
        game.Sleep(TimeSpan.FromSeconds(20));
        game.Wait(2);
        game.PressBox(2, 4);
        shoot("third-pop-up");
        game.Key(Key.Escape);
        game.Wait(0.5);
        shoot("lanes");
        game.Tap("HowTo");
        game.Wait(1);
        shoot("help");
        game.Resolve<ScreenManager>().CloseAllScreens();
        game.Wait(1);
        shoot("map");
        game.AwaitShip(0);
        game.Wait(2);
        shoot("map-arriving");
        game.Wait(4);
        shoot("map-back");
    }
}
