namespace Solmira.Common.Economy.Items;

/// <summary>The item catalogue. An unknown id or key is logged and answered with the first item.</summary>
public interface IItemManager
{
    IItem GetItem(int itemId);

    IItem GetItem(string itemKey);

    /// <summary>For an id that may have left the catalogue: answers null, and logs nothing.</summary>
    IItem? FindItem(int itemId);

    IReadOnlyList<IItem> GetItems();
}

public sealed class ItemManager : IItemManager
{
    private readonly OrderedDictionary<int, IItem> m_itemsById = [];
    private readonly Dictionary<string, IItem> m_itemsByKey = [];

    public IItem GetItem(int itemId) => m_itemsById.GetValueOrDefault(itemId) ?? Fallback(itemId);

    public IItem GetItem(string itemKey) => m_itemsByKey.GetValueOrDefault(itemKey) ?? Fallback(itemKey);

    public IItem? FindItem(int itemId) => m_itemsById.GetValueOrDefault(itemId);

    public IReadOnlyList<IItem> GetItems() => m_itemsById.Values;

    /// <summary>Adds the rows of the table. Of rows that share an id, or a key, the first is found.</summary>
    public void SetItems(IEnumerable<Item?> items)
    {
        foreach (var (index, item) in items.Index())
        {
            if (item is null)
                Log.Error($"Item with index {index} is null");
            else if (m_itemsById.TryAdd(item.Id, item) && !m_itemsByKey.TryAdd(item.Key, item))
                Log.Error($"Item {item.Id} repeats the key {item.Key}");
        }
    }

    private IItem Fallback(object missing)
    {
        Log.Error($"Item with id {missing} does not exists.");
        return m_itemsById.Count > 0 ? m_itemsById.GetAt(0).Value : new Item();
    }
}

public sealed class ItemModuleInstaller : ModuleInstaller<ItemModuleInstaller>
{
    protected override void InstallBindings(Container container) => container.Bind<IItemManager, ItemManager>();
}
