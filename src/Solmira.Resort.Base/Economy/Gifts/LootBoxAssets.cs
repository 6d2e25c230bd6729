namespace Solmira.Resort.Economy.Gifts;

/// <summary>The chests. Each answers to two art keys: its item's key, and its colour's.</summary>
internal static class LootBoxAssets
{
    public const string BASE = "_base";
    public const string COVER = "_cover";

    private static readonly (string ItemKey, string Name, Color Sparks)[] s_chests =
    [
        ("loot_box_1", "yellow", Theme.Reward.Light),
        ("loot_box_2", "purple", Theme.Magic.Light),
        ("loot_box_3", "blue", Theme.Secondary.Light),
        ("sea_chest", "teal", Theme.Primary.Light),
    ];

    /// <summary>Every art key, with its pictures' name and the colour of its sparks.</summary>
    public static IEnumerable<(string Key, string Name, Color Sparks)> Chests =>
        from chest in s_chests
        from key in new[] { chest.ItemKey, $"loot_box/gift.{chest.Name}" }
        select (key, chest.Name, chest.Sparks);

    public static void Register(AssetCatalogue catalogue)
    {
        foreach (var (part, picture) in new[] { (BASE, "open"), (COVER, "lid") })
        {
            foreach (var (key, name, _) in Chests)
                catalogue.Add($"{AssetService.ROOT}ui/icons[{key}{part}]", Art.Get($"resort/gifts/{name}-{picture}"));
            catalogue.Add(AssetService.ROOT + DefaultChest(part), Art.Get($"resort/gifts/yellow-{picture}"));
        }
    }

    public static Sprite? GetLootBoxSprite(this AssetService assets, string lootboxKey, string partName) =>
        assets.GetResourceSprite(lootboxKey + partName) ?? assets.GetSprite(DefaultChest(partName));

    private static string DefaultChest(string part) => $"ui/icons/loot_box[gift.yellow{part}]";
}
