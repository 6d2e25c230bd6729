using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Economy.Drops;

/// <summary>Keeps the chests on the ground and their saved entries in step.</summary>
internal sealed class LootBoxDropManager
{
    private const float RADIUS = 4;

    [Inject]
    private readonly ILootBoxDropFactory m_factory = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly DropPersistence m_persistence = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly List<ILootBoxDrop> m_drops = [];

    public IReadOnlyList<ILootBoxDrop> LootBoxDrops => m_drops;

    /// <summary>Brings back the saved chests, but for whatever has left the catalogue.</summary>
    public void Init()
    {
        foreach (var saved in m_persistence.LootBoxDropPersistences)
        {
            if (m_itemManager.FindItem(saved.LootBoxId) is null)
            {
                Log.Warning($"[{nameof(LootBoxDropManager)}] Id {saved.LootBoxId} not found");
                continue;
            }
            var drop = m_factory.Create(saved.LootBoxId);
            drop.SetLootBoxData(saved.Position, saved.Rewards.FindAll(m_itemManager.Knows));
            m_drops.Add(drop);
        }
    }

    public ILootBoxDrop CreateLootBoxDrop(ILootBox lootBoxItem, Vector2 position)
    {
        var drop = m_factory.Create(lootBoxItem.Id);
        drop.SetTransformPosition(WorldDrop.PositionRandom(position, RADIUS));
        m_drops.Add(drop);
        m_persistence.CreateLootBoxDropPersistence(drop);
        m_signalBus.Fire(new OnLootBoxDroppedSignal(drop));
        return drop;
    }

    public void RemoveItemDrop(ILootBoxDrop lootBoxDrop)
    {
        m_drops.Remove(lootBoxDrop);
        m_persistence.RemoveLootBoxDropPersistence(lootBoxDrop);
    }

    public bool CanClaimCollection(IEnumerable<Reward> rewards) => m_rewardService.CanClaim(rewards);
}
