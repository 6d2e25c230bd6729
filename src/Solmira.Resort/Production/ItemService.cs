namespace Solmira.Resort.Production;

/// <summary>Nothing calls this yet.</summary>
internal sealed class ItemService
{
    [Inject]
    private readonly GameFactoryManager m_factoryManager = null!;

    /// <summary>Whether the player can come by it now: a product, only if one of their producers offers it.</summary>
    public bool IsUnlocked(IItem item) =>
        item.ItemType is not (ItemType.FACTORY_PRODUCT or ItemType.WEED_MILL_ITEM)
        || m_factoryManager.GetUnlockedFactoryProductsOfUnlockedFactoryWithActivatedEvent().Contains(item);
}
