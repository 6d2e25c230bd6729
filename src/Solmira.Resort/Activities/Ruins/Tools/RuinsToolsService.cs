using Solmira.Common.Core.Audio;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Activities.Ruins.Tools;

/// <summary>Keeps what a dragged tool is aimed at, and runs its use: the swing, the damage at its strike, and the cost.</summary>
internal sealed class RuinsToolsService : IInitializable
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly RuinsAnimationService m_animationService = null!;

    [Inject]
    private readonly RuinsFloodFillService m_floodFillService = null!;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Container m_container = null!;

    private readonly Dictionary<DamageType, RuinsTool> m_miningTools = [];
    private RuinsScreen m_ruinsScreen = null!;
    private List<RuinsBlock> m_affectedBlocks = [];
    private float m_highestAffectBlockHeight;
    private float m_lowestAffectedBlockHeight;

    public IReadOnlyDictionary<DamageType, RuinsTool> MiningTools => m_miningTools;
    public RuinsTool? SelectedTool { get; private set; }
    public RuinsBlock? SelectedBlock { get; private set; }
    public IReadOnlyList<RuinsBlock> AffectedBlocks => m_affectedBlocks;
    public bool IsAnimating { get; private set; }

    /// <summary>For testers: a use costs nothing.</summary>
    public bool HasEndlessTools { get; set; }

    public void Initialize()
    {
        m_miningTools[DamageType.SingleBlock] = m_container.Create<SingleBlockDamageTool>();
        m_miningTools[DamageType.Vertical] = m_container.Create<VerticalDamageTool>();
        m_miningTools[DamageType.Area] = m_container.Create<AreaDamageTool>();
        m_miningTools[DamageType.Cross] = m_container.Create<CrossDamageTool>();
        m_ruinsScreen = m_screenManager.GetScreen<RuinsScreen>();
    }

    public RuinsTool? GetTool(DamageType damageType) => m_miningTools.GetValueOrDefault(damageType);

    public void SetTool(RuinsTool tool) => SelectedTool = tool;

    public void DeselectTool() => SelectedTool = null;

    public void TrySelectBlock(RuinsBlock? block)
    {
        if (block is null || SelectedTool?.ValidatePosition(block, showFloatingText: false) != true)
            DeselectBlock();
        else if (block != SelectedBlock)
            SelectBlock(block);
    }

    public void SelectBlock(RuinsBlock block)
    {
        DeselectAffectedBlocks();
        (SelectedBlock, m_affectedBlocks) = (block, SelectedTool!.GetAffectedArea(block));
        m_affectedBlocks.ForEach(affected => affected.SetSelected(true));
        var heights = m_affectedBlocks.Append(block).Select(affected => affected.Node.Position.Y).ToList();
        (m_highestAffectBlockHeight, m_lowestAffectedBlockHeight) = (heights.Max(), heights.Min());
    }

    public void DeselectBlock()
    {
        SelectedBlock = null;
        DeselectAffectedBlocks();
    }

    public void DeselectAffectedBlocks()
    {
        m_affectedBlocks.ForEach(affected => affected.SetSelected(false));
        m_affectedBlocks.Clear();
    }

    public void OnCantUseTool()
    {
        DeselectBlock();
        DeselectTool();
    }

    public void UseTool(AudioEvent hitSound)
    {
        m_ruinsScreen.DisableTools();
        IsAnimating = true;
        m_animationService.AddEventToAnimationTool(OnToolAnimationEvent);
        m_animationService.AddEventToOnCompleteAnimation(OnToolAnimationFinish);
        m_animationService.DoToolAnimation(
            SelectedBlock!,
            SelectedTool!.DamageType,
            hitSound,
            m_highestAffectBlockHeight,
            m_lowestAffectedBlockHeight
        );
    }

    private void OnToolAnimationEvent()
    {
        m_animationService.RemoveEventToAnimationTool(OnToolAnimationEvent);
        m_floodFillService.OnToolUsed(m_affectedBlocks);
        m_affectedBlocks.ForEach(affected => affected.ApplyDamage(SelectedTool!, SelectedBlock!));
        ConsumeTool(SelectedTool!, SelectedBlock!);
        DeselectAffectedBlocks();
    }

    private void OnToolAnimationFinish()
    {
        m_animationService.RemoveEventToOnCompleteAnimation(OnToolAnimationFinish);
        (IsAnimating, SelectedTool, SelectedBlock) = (false, null, null);
        m_ruinsScreen.EnableTools();
    }

    private void ConsumeTool(RuinsTool tool, RuinsBlock target)
    {
        if (HasEndlessTools)
            return;
        m_storageManager.RemoveItem(
            (int)tool.ItemID,
            1,
            ActionType.RuinsTool,
            AnalyticsOrigin.Ruins,
            $"used in block with id {target.BlockData.Id}"
        );
        m_signalBus.Fire(
            new OnRuinsToolUsedSignal($"{tool.DamageType}", m_persistence.LastFloorKey, m_persistence.RuinsProgress)
        );
    }
}
