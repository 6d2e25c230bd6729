using Solmira.Resort.Levels;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>A building from its ruin to its ribbon, and the screens on the way.</summary>
internal sealed class BuildingPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour("buildings-restoring", Restoring),
            ResortPage.Tour("buildings-opening", Opening),
            ResortPage.Tour("buildings-enlarging", Enlarging),
            ResortPage.Tour("buildings-storage", Storage),
            ResortPage.Tour("buildings-locked", Locked),
            ResortPage.Tour("buildings-bought", Bought),
        ];

    private static void Restoring(GameDriver game, Action<string> shoot)
    {
        const string RECEPTION = "resort_reception";
        game.Give("soft_currency", 600);
        game.TapBuilding(RECEPTION);
        shoot("first-stage");
        game.Tap("Upgrade");
        game.Wait(10);
        game.TapBuilding(RECEPTION);
        game.Wait(1);
        game.TapBuilding(RECEPTION);
        shoot("level-too-low");
        game.Key(Key.Escape);
        game.Wait(1);
        game.Resolve<PlayerManager>().DebugPlayerLevelUp(4);
        game.Give("planks", 4);
        game.Wait(1);
        game.TapBuilding(RECEPTION);
        shoot("second-stage");
        game.Tap("Upgrade");
        game.Wait(20);
        game.TapBuilding(RECEPTION);
        shoot("site");
        game.ShowUpgradeScreen(RECEPTION, isUpgradeMode: false);
        shoot("under-way");
        game.Key(Key.Escape);
        game.Until(() => game.BuildingOf(RECEPTION).IsUpgradeComplete);
        game.Wait(0.6);
        shoot("dust");
        game.Wait(1.6);
        shoot("landing");
        game.Wait(3);
        shoot("ribbon");
        game.Tap(game.LookAtBuilding(RECEPTION));
        game.Wait(0.35);
        shoot("cut");
    }

    /// <summary>The frost melts off, and the ribbon is cut before the guests.</summary>
    private static void Opening(GameDriver game, Action<string> shoot)
    {
        game.Levels.DebugPlayerLevelUp(2);

        // The first brings a new rank, whose screen covers the show.
        Open("trading_post", _ => { });
        game.Wait(3);
        game.Tap("OK");
        game.Wait(3);
        game.Crowd.RefreshCharacters(20);
        Open("tea_house", shoot);

        void Open(string building, Action<string> shoot)
        {
            game.Wait(1);
            game.TapBuilding(building);
            game.Tap("Upgrade");
            game.Until(() => game.BuildingOf(building).IsUpgradeComplete);
            game.Wait(2.6);
            shoot("frost");
            game.Wait(0.6);
            shoot("thaw");
            game.Wait(4);
            game.Tap(game.LookAtBuilding(building));
            game.Wait(0.5);
            shoot("cut");
            game.Wait(0.5);
            shoot("cheers");
        }
    }

    /// <summary>A factory with finished goods, which wait for the end of the work.</summary>
    private static void Enlarging(GameDriver game, Action<string> shoot)
    {
        const string GREENHOUSE = "greenhouse";
        game.Levels.DebugPlayerLevelUp(6);
        game.Shelve("mint", "lavender");
        game.BuildingOf(GREENHOUSE).StartUpgrade(forceUpgrade: true);
        game.LookAtBuilding(GREENHOUSE);
        game.Wait(2);
        shoot("site");
        game.TapBuilding(GREENHOUSE);
        game.Wait(0.5);
        shoot("click");
        game.Sleep(TimeSpan.FromHours(2));
        game.Wait(4);
        game.Tap("Grow");
        game.Wait(2.5);
        shoot("grow");
        game.TapBuilding(GREENHOUSE);
        game.Wait(1);
        game.Tap("Grow");
        game.Wait(1.5);
        shoot("grow-done");
    }

    private static void Storage(GameDriver game, Action<string> shoot)
    {
        game.Give("shed_upgrade_coupom", 1);
        game.ShowUpgradeScreen("shed", isUpgradeMode: true);
        shoot("upgrade");
        game.Tap("Coupon");
        game.Wait(10);
        game.ShowUpgradeScreen("shed", isUpgradeMode: true);
        shoot("under-way");
    }

    private static void Bought(GameDriver game, Action<string> shoot)
    {
        const string HUT = "stilt_hut";
        game.EmptyStorage();
        game.StartBuilding(HUT);
        game.Sleep(TimeSpan.FromMinutes(1));
        game.Wait(5);
        game.LookAtBuilding(HUT);
        shoot("unpaid");
        game.TapBuilding(HUT);
        shoot("materials");
    }

    private static void Locked(GameDriver game, Action<string> shoot)
    {
        foreach (var key in new[] { "drug_dealer", "party_room", "temple_ruins" })
        {
            game.TapBuilding(key);
            shoot(key);
            game.Key(Key.Escape);
            game.Wait(1);
        }
        game.BuildingOf("greenhouse").Block();
        game.TapBuilding("bungalow");
        game.Wait(3);
        shoot("name");
        game.LookAtBuilding("greenhouse");
        game.Wait(2);
        shoot("blocked");
    }
}
