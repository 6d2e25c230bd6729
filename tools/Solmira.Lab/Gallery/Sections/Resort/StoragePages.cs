namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The barn, bare and full, and the sale of an item.</summary>
internal sealed class StoragePages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("storage", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.OpenStorage();
        Show("Special", "empty");
        foreach (var item in game.Resolve<IItemManager>().GetItems())
            if (item.ItemType is not (ItemType.LOOT_BOX or ItemType.CURRENCY))
                game.Give(item.Key, 1 + item.Id * 7 % 9);
        Show("Warehouse", "warehouse");
        Show("lemon", "sell");
        game.Key(Key.Escape);
        Show("Shed", "shed");
        Show("Special", "special");
        Show("sun_mask", "relic");
        game.Key(Key.Escape);
        game.Tap("Shed");
        Show("ClearItems", "clear");
        game.Key(Key.Escape);

        game.Tap("Warehouse");
        game.TapAndWait("Counter/Upgrade");
        game.TapAndWait("UpgradeBuildingScreen/Upgrade");
        shoot("enlarging");
        Show("Shed", "enlarging-other");
        game.TapAndWait("Counter/Upgrade");
        game.TapAndWait("UpgradeBuildingScreen/Upgrade");
        game.Tap("Warehouse");
        game.Until("The Warehouse is ready");
        shoot("enlarging-both");

        void Show(string tapped, string name)
        {
            game.Tap(tapped);
            game.Wait(1);
            shoot(name);
        }
    }
}
