using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Placing;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI;

/// <summary>Tells the player something in a floating text.</summary>
internal sealed class Announcer(
    FloatingText.PoolManager floatingTexts,
    I18N i18N,
    IItemManager items,
    IShopItemManager shopItems,
    AssetService assets,
    IEventManager eventManager,
    ScreenManager screens
)
{
    public void Say(string key, params ReadOnlySpan<object?> parameters) =>
        floatingTexts.Create(new(i18N.Get(key, parameters)));

    /// <summary>Speaks of something that the player has not just clicked, and so keeps off it and off the arrow to it.</summary>
    public void SayOf(Node subject, Node arrow, string key) =>
        floatingTexts.Create(
            new(i18N.Get(key)) { Subject = FreeSpots.OnScreen(subject).Union(FreeSpots.OnScreen(arrow)) }
        );

    /// <summary>The key's texts in turn, for what is said often.</summary>
    public void SayAny(string key) => floatingTexts.Create(new(i18N.GetAny(key)) { Topic = key });

    /// <summary>Says why something that the player has asked for cannot be.</summary>
    public void Refuse(string key, params ReadOnlySpan<object?> parameters) =>
        RefuseVerbatim(i18N.Get(key, parameters));

    public void RefuseVerbatim(string text) => floatingTexts.Refuse(new(text));

    public void RefuseAt(Vector2 worldPosition, string key, float fontSize = 60) =>
        floatingTexts.Refuse(At(worldPosition, key) with { FontSize = fontSize });

    /// <summary>Takes away what has been said, for once it no longer holds.</summary>
    public void TakeBack() => floatingTexts.ClearNotices();

    /// <summary>Such as "+3 Planks", beside their picture.</summary>
    public void SayGained(int amount, string name, Sprite? icon) =>
        floatingTexts.Create(new($"+{amount:N0} {name}") { Icon = icon });

    /// <summary>
    /// The items, buildings and experience among some rewards, three to a line; a single item beside its picture. A chest opens
    /// at once, and shows for itself what it brings; the rest is said when it has closed.
    /// </summary>
    public void SayGained(IEnumerable<Reward> rewards)
    {
        var gains = rewards.Where(IsNews).ToList();
        if (gains is [])
            return;
        var lines = gains.Select(Describe).Chunk(3).Select(line => string.Join("  ", line));
        var icon = gains is [ItemReward only] ? assets.GetItemSprite(items.GetItem(only.ItemId)) : null;
        Coroutiner.DoCoroutine(SayAfterChests(new(string.Join('\n', lines)) { Icon = icon }));
    }

    private IEnumerator<Wait> SayAfterChests(FloatingText.Data said)
    {
        while (screens.IsShown<LootBoxScreen>())
            yield return Wait.Frame;
        floatingTexts.Create(said);
    }

    private FloatingText.Data At(Vector2 worldPosition, string key) =>
        new(i18N.Get(key), worldPosition, IsWorldPosition: true) { HasPlate = true, ReplacesRepeat = true };

    private bool IsNews(Reward reward) =>
        reward switch
        {
            ItemReward item => StorageManager.ShouldStorageItem(items.GetItem(item.ItemId).ItemType),
            StoredBuildingReward building => shopItems.GetShopItemById(building.ShopItemId) is not null,
            _ => reward is ExperienceReward,
        };

    private string Describe(Reward gain) =>
        gain switch
        {
            ItemReward item => $"+{item.Quantity:N0} {items.GetItem(item.ItemId).NameFor(item.Quantity)}",
            StoredBuildingReward building => $"+{building.Quantity:N0} {NameOf(building)}",
            _ => $"+{eventManager.MultiplyExperience(((ExperienceReward)gain).Quantity):N0} XP",
        };

    private string NameOf(StoredBuildingReward building) =>
        shopItems.GetBuildingModelByShopItem(shopItems.GetShopItemById(building.ShopItemId)!).Name;
}
