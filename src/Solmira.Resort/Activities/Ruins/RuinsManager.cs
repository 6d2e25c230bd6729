using Solmira.Resort.Trade.Dealer;

namespace Solmira.Resort.Activities.Ruins;

/// <summary>Holds the kinds of block, and the floors cut into columns.</summary>
internal sealed class RuinsManager(IItemManager itemManager) : IRuinsGoods
{
    public const int EMPTY_BLOCK_ID = 2;

    private readonly Dictionary<int, RuinsBlockData> m_blocksData = [];
    private readonly List<RuinsFloorData> m_floors = [];

    public IReadOnlyDictionary<int, RuinsBlockData> BlocksData => m_blocksData;

    /// <summary>In the table's order. Empty if the tables allow no dig.</summary>
    public IReadOnlyList<RuinsFloorData> RuinsFloorDatas => m_floors;

    public RuinsBlockData? EmptyBlockData => GetBlockDataById(EMPTY_BLOCK_ID);

    /// <summary>Of rows that share an id or a key, the first counts.</summary>
    public void Init(List<RuinsBlockData> ruinsBlocksData, List<RuinsFloorData> ruinsFloorDatas)
    {
        Log.Info("----RuinsManager->Init");
        if (ruinsBlocksData.Count == 0 || ruinsFloorDatas.Count == 0)
        {
            Log.Error(ruinsBlocksData.Count == 0 ? "RuinsBlocksData is empty!" : " RuinsGridSeedData is empty!");
            return;
        }

        foreach (var block in ruinsBlocksData)
            if (!m_blocksData.TryAdd(block.Id, block))
                Log.Error($"The ruins block {block.Key} repeats the id {block.Id}");
        if (EmptyBlockData is not null)
            ruinsFloorDatas.ForEach(AddFloor);
    }

    /// <summary>Null, and logged, for an unknown id.</summary>
    public RuinsBlockData? GetBlockDataById(int id)
    {
        if (!m_blocksData.TryGetValue(id, out var block))
            Log.Error($"BLOCK WITH ID {id} DOES NOT EXIST");
        return block;
    }

    public RuinsFloorData? GetRuinsFloorData(string key) => m_floors.Find(floor => floor.Key == key);

    public bool HasRuinsFloorData(string key) => GetRuinsFloorData(key) is not null;

    public List<IItem> GetRuinsTools() =>
        [.. itemManager.GetItems().Where(item => item.ItemType is ItemType.RUINS or ItemType.RUINS_MATERIAL)];

    /// <summary>Whether the dealer trades in what the ruins hold. She does not.</summary>
    public bool IsRuinsUnlocked() => false;

    /// <inheritdoc cref="IsRuinsUnlocked"/>
    public List<IItem> GetAvailableRuinsItems() => [];

    private void AddFloor(RuinsFloorData floor)
    {
        floor.Initialize(this);
        if (HasRuinsFloorData(floor.Key))
            Log.Error($"The ruins floor {floor.Key} is there twice");
        else if (floor.ColumnDatas.Count == 0)
            Log.Error($"The ruins floor {floor.Key} has no column");
        else
            m_floors.Add(floor);
    }
}
