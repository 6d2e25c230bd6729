using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Workshops;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>A beginner's first mint, the six rooms at work, and the producers on the map.</summary>
internal sealed class FactoryPages : IGallerySection
{
    private static readonly Dictionary<string, string[]> s_products = new()
    {
        ["greenhouse"] = ["lavender", "mint", "aloe"],
        ["orchard"] = ["coconut", "lemon", "vanilla"],
        ["tea_house"] = ["lavender_latte", "mint_tea", "lemonade"],
        ["sweet_kitchen"] = ["lemon_tart", "mint_bonbon", "hibiscus_jam"],
        ["soap_kitchen"] = ["coconut_soap", "aloe_lotion", "bath_fizzer"],
        ["candle_studio"] = ["lavender_candle", "potpourri", "lemon_tealight"],
    };

    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour("factory-first", FirstMint),
            ResortPage.Tour("factory-rooms", Rooms),
            ResortPage.Tour("factory-full", FullShelves),
            ResortPage.Tour("factory-details", Details),
            ResortPage.Tour("factory-levels", Levels),
        ];

    private static void FirstMint(GameDriver game, Action<string> shoot)
    {
        game.LookAtBuilding("greenhouse");
        Show(3, "asleep");
        game.OpenFactory("greenhouse");
        Show(2, "open");
        game.QueueProducts("mint");
        game.Press(game.FactoryCard("mint").DragNDrop);
        game.Release();
        Show(0.5, "hint");
        game.HoldOverSlots("mint");
        Show(0.3, "drag");
        game.Release();
        game.LetWork(20);
        Show(0.15, "done");
        game.LetWork(20);
        Show(1, "sweep");
        game.CollectShelves();
        Show(0.3, "collect");
        game.Tap("HowTo");
        Show(1.5, "help");

        void Show(double seconds, string name)
        {
            game.Wait(seconds);
            shoot(name);
        }
    }

    private static void Details(GameDriver game, Action<string> shoot)
    {
        game.Levels.DebugPlayerLevelUp(12);
        game.BuildProducers("tea_house");
        game.Shelve("mint_tea", "lemonade");
        game.Give("lavender", 5);
        game.OpenFactory("tea_house");
        game.Press(game.FactoryCard("lavender_latte").DragNDrop);
        game.Wait(0.6);
        shoot("inputs");
        game.Release();
        game.Wait(0.5);
        shoot("missing");
        game.Tap("Plaque/Upgrade");
        game.Wait(1);
        shoot("upgrade");
        game.Key(Key.Escape);
        game.Wait(1);
        game.CloseFactory();
        foreach (var (notches, name) in new[] { (20, "near"), (-20, "far") })
        {
            game.Wheel(game.LookAt(game.BalloonOf("tea_house").Node.Position), notches);
            game.Wait(1.5);
            shoot(name);
        }
        game.Levels.DebugPlayerLevelUp(20);
        game.BuildingOf("tea_house").ForceImmediateBuildingUpgrade(3);
        game.Wait(1);
        game.OpenFactory("tea_house");
        game.Tap("Plaque/Upgrade");
        game.Wait(1);
        shoot("last-upgrade");
    }

    private static void Levels(GameDriver game, Action<string> shoot)
    {
        game.Levels.DebugPlayerLevelUp(23);
        string[] producers = [.. s_products.Keys, WorkshopAssets.MILL_KEY];
        game.BuildProducers(producers);
        foreach (var level in new[] { 2, 3, 4 })
        {
            foreach (var key in producers)
                game.BuildingOf(key).ForceImmediateBuildingUpgrade(level);
            foreach (var (key, place) in new[] { (WorkshopAssets.MILL_KEY, "terraces"), ("sweet_kitchen", "harbour") })
            {
                game.LookAtBuilding(key);
                game.Wait(2);
                shoot($"{place}-{level}");
            }
        }
    }

    private static void FullShelves(GameDriver game, Action<string> shoot)
    {
        game.Levels.DebugPlayerLevelUp(23);
        game.BuildProducers([.. s_products.Keys.Skip(1)]);
        foreach (var (key, products) in s_products)
        {
            game.StartJobs(products[0]);
            game.Shelve([.. Enumerable.Repeat(products[1], 4)]);
            game.OpenFactory(key);
            game.Wait(1.5);
            shoot(key);
            game.CloseFactory();
        }
    }

    private static void Rooms(GameDriver game, Action<string> shoot)
    {
        game.ConnectAds();
        game.Levels.DebugPlayerLevelUp(23);
        game.BuildProducers([.. s_products.Keys.Skip(1)]);
        game.GrantPowerups("greenhouse", PowerupType.IncreaseShelves, 3);
        game.GrantPowerups("sweet_kitchen", PowerupType.IncreaseShelves, 2);
        game.Give("speed_up_product_coupom", 2);
        foreach (var (index, (key, products)) in s_products.Index())
        {
            for (var slot = 0; slot < (index + 2) % 5; slot++)
                game.Resolve<FactoryPersistence>().BuySlot(game.ProducerOf(key));
            game.StartJobs(products[..2]);
            game.Shelve(key == "candle_studio" ? products : products[1..]);
        }
        game.LetWork(70);
        foreach (var key in s_products.Keys)
        {
            game.OpenFactory(key);
            game.Wait(1.5);
            shoot(key);
            game.CloseFactory();
        }
        game.LookAtBuilding("tea_house");
        game.Wait(0.5);
        shoot("map");
    }
}
