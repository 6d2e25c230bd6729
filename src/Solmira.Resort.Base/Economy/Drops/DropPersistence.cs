/*
 * Keeps the saved copy of the drops on the map, in one list for items and one for loot boxes.
 * Creating an entry copies the values of the live drop, and removing one looks it up by position,
 * as neither side holds an id. Both mark the save dirty when a list has changed.
 */
using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Drops;

/// <summary>A saved drop. Its place is all that ties it to the one on the map.</summary>
internal abstract class SavedDrop
{
    /// <summary>
    /// The names in these attributes are the keys in the save, so a property can be renamed but its
    /// key cannot without losing stored values.
    /// </summary>
    [JsonProperty("m_positionX")]
    public float PositionX { get; init; }

    [JsonProperty("m_positionY")]
    public float PositionY { get; init; }

    public Vector2 Position => new(PositionX, PositionY);

    /// <summary>
    /// Compares exactly, without tolerance, so a drop has to keep the position it was saved with or
    /// its entry is not found.
    /// </summary>
    public bool IsAt(IWorldDrop drop) => PositionX == drop.PositionX && PositionY == drop.PositionY;
}

[StoredAs("ItemDropPersistence")]
internal sealed class ItemDropPersistence : SavedDrop
{
    [JsonProperty("m_itemId")]
    public int ItemId { get; init; }

    [JsonProperty("m_quantity")]
    public int Quantity { get; init; }

    [JsonProperty("m_hasTime")]
    public bool HasTime { get; init; }

    [JsonProperty("m_analyticsItemType")]
    public ActionType AnalyticsItemType { get; init; }

    [JsonProperty("m_analyticsItemId")]
    public AnalyticsOrigin AnalyticsItemId { get; init; }

    [JsonProperty("m_durationTime")]
    public float DurationTime { get; init; }

    /// <summary>
    /// Saved with the full duration rather than the time left, so that time spent away from the
    /// game counts when SetDuration works out the rest.
    /// </summary>
    [JsonProperty("m_creationDateTime")]
    public DateTime CreationDateTime { get; init; }
}

[StoredAs("LootBoxDropPersistence")]
internal sealed class LootBoxDropPersistence : SavedDrop
{
    [JsonProperty("m_lootBoxId")]
    public int LootBoxId { get; init; }

    /// <summary>
    /// The contents are saved with the box, so they need not be rolled again. A null in the save is
    /// skipped and leaves the empty list.
    /// </summary>
    [JsonProperty("m_lootBoxRewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}

/// <summary>What lies on the map, waiting to be picked up.</summary>
[StoredAs("DropPersistence")]
internal sealed class DropPersistence : BasePersistable<DropPersistence>
{
    /// <summary>
    /// Private, so it is stored only because of the attribute, and the field's own name is the key
    /// in the save.
    /// </summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<ItemDropPersistence> m_itemDropPersistences = [];

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<LootBoxDropPersistence> m_lootBoxDropPersistences = [];

    public IReadOnlyList<ItemDropPersistence> ItemDropPersistences => m_itemDropPersistences;
    public IReadOnlyList<LootBoxDropPersistence> LootBoxDropPersistences => m_lootBoxDropPersistences;

    /// <summary>
    /// Call this once the drop has its position and duration, because later changes to the drop do
    /// not reach the entry.
    /// </summary>
    public void CreateItemDropPersistence(IItemDrop itemDrop)
    {
        m_itemDropPersistences.Add(
            new()
            {
                ItemId = itemDrop.Item.Id,
                Quantity = itemDrop.Quantity,
                HasTime = itemDrop.HasTime,
                PositionX = itemDrop.PositionX,
                PositionY = itemDrop.PositionY,
                AnalyticsItemType = itemDrop.AnalyticsItemType,
                AnalyticsItemId = itemDrop.AnalyticsItemId,
                DurationTime = itemDrop.DurationTime,
                CreationDateTime = itemDrop.CreationDateTime,
            }
        );
        IsDirty = true;
    }

    public void CreateLootBoxDropPersistence(ILootBoxDrop lootBoxDrop)
    {
        m_lootBoxDropPersistences.Add(
            new()
            {
                LootBoxId = lootBoxDrop.LootBox.Id,
                Rewards = lootBoxDrop.Rewards,
                PositionX = lootBoxDrop.PositionX,
                PositionY = lootBoxDrop.PositionY,
            }
        );
        IsDirty = true;
    }

    public void RemoveItemDropPersistence(IItemDrop itemDrop) => Remove(m_itemDropPersistences, itemDrop);

    public void RemoveLootBoxDropPersistence(ILootBoxDrop lootBoxDrop) =>
        Remove(m_lootBoxDropPersistences, lootBoxDrop);

    /// <summary>
    /// Removes the first entry at the drop's place. If there is none, the flag stays as it was, and
    /// the |= keeps a change that is still waiting to be saved.
    /// </summary>
    private void Remove<T>(List<T> saved, IWorldDrop drop)
        where T : SavedDrop => IsDirty |= saved.Find(entry => entry.IsAt(drop)) is { } found && saved.Remove(found);
}
