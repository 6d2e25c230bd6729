using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Activities.Ruins.Tools;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Builds the twelve columns from the save when the ruins open, and adds floors as they are needed.</summary>
internal sealed class RuinsGridService : IOnLoadComplete
{
    public const int GRID_WIDTH = 12;
    public const int GRID_HEIGHT = 6;

    /// <summary>The end of the working area. Digging beyond it slides the grid.</summary>
    public const int LAST_INTERACTABLE_COLUMN_INDEX = 6;

    [Inject]
    private readonly RuinsManager m_manager = null!;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly RuinsFloorService m_floorService = null!;

    [Inject]
    private readonly RuinsFloodFillService m_floodFillService = null!;

    [Inject]
    private readonly RuinsAnimationService m_animationService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Container m_container = null!;

    private readonly List<RuinsColumn> m_columns = [];

    /// <summary>Null until the ruins are first opened.</summary>
    public RuinsGridView? RuinsGridView { get; private set; }

    /// <summary>From left to right.</summary>
    public IReadOnlyList<RuinsColumn> RuinsColumns => m_columns;

    public IEnumerable<RuinsBlock> Blocks => m_columns.SelectMany(column => column.Blocks);

    public static bool CheckIfBlockCanBeSelected(string key, RuinsBlock? block) =>
        block is { IsInteractable: true } && block.BlockData.Key == key;

    public void OnLoadComplete()
    {
        m_signalBus.Subscribe<OnScreenBeforeShowSignal>(OnScreenShow);
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenHide);
    }

    public void InitializeRuinsGrid()
    {
        m_animationService.ValidateToolsAnimationController();
        RuinsGridView ??= m_container.Instantiate<RuinsGridView>(m_assetService.GetRuinsGridViewPrefab()());
        RuinsGridView.SetActive();
        if (m_manager.RuinsFloorDatas.Count == 0)
        {
            Log.Error("The ruins have no floor or no empty block, so there is nothing to dig");
            return;
        }

        m_floorService.Initialize();
        for (var index = 0; index < GRID_WIDTH; index++)
            UpdateColumn(index);
        foreach (var block in Blocks)
            block.CheckInteractableBlocks();
        if (GetRuinsBlock(m_persistence.LastBlockVisited) is { } interrupted)
            m_floodFillService.TryFloodFill(interrupted);
    }

    public bool HasPosition(int line, int column) =>
        column >= 0 && column < m_columns.Count && line >= 0 && line < m_columns[column].Blocks.Count;

    public RuinsBlock? GetRuinsBlock(int line, int column) =>
        HasPosition(line, column) ? m_columns[column].Blocks[line] : null;

    public RuinsBlock? GetRuinsBlock(Int2 position) => GetRuinsBlock(position.X, position.Y);

    public RuinsColumn? GetColumnByProperty(int index) => m_columns.Find(column => column.Index == index);

    public RuinsBlock? GetRuinsInteractableBlockByKey(string key) =>
        Blocks.FirstOrDefault(block => CheckIfBlockCanBeSelected(key, block));

    public List<RuinsDroppedReward> GetDroppedRewards() =>
        [.. Blocks.Select(block => block.RuinsDroppedReward).Where(reward => reward.IsShown)];

    public void UpdateColumn(int index)
    {
        if (index >= m_persistence.RuinsGrid.Count)
            GenerateColumns();
        GetColumn(index).SetColumn(m_persistence.RuinsGrid[index], index);
    }

    public void ReinsertFirstColumn()
    {
        if (m_columns is not [var first, ..])
            return;
        m_columns.RemoveAt(0);
        m_columns.Add(first);
    }

    private void GenerateColumns()
    {
        var floor = m_floorService.GetNextFloorData();
        foreach (var column in floor.ColumnDatas)
            m_persistence.AddNewColumn(column, floor.Key);
    }

    private RuinsColumn GetColumn(int index)
    {
        if (index >= m_columns.Count)
        {
            m_columns.Add(
                m_container.Instantiate<RuinsColumn>(
                    m_assetService.GetRuinsColumnPrefab()(),
                    RuinsGridView!.ColumnsContainer
                )
            );
            m_columns[^1].Init();
        }
        return m_columns[index];
    }

    private void OnScreenShow(OnScreenBeforeShowSignal signal)
    {
        if (signal.Screen is RuinsScreen)
            InitializeRuinsGrid();
    }

    private void OnScreenHide(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is RuinsScreen)
            RuinsGridView?.SetInactive();
    }
}
