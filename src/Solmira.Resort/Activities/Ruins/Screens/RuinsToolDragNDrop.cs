using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Dragging;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Tools;

namespace Solmira.Resort.Activities.Ruins.Screens;

/// <summary>Carries a tool over the grid, aims it at the block under the pointer, and uses it on the drop.</summary>
internal sealed class RuinsToolDragNDrop(AudioEvent hitSound) : DragNDrop
{
    [Inject]
    private readonly RuinsToolsService m_toolsService = null!;

    private RuinsTool m_ruinsTool = null!;
    private RuinsBlock? m_lastLessDistantBlock;

    public void Setup(RuinsTool ruinsTool)
    {
        m_ruinsTool = ruinsTool;
        AddOnStartDragCallback(OnStartDrag);
        AddOnDraggingCallback(OnObjectDrag);
        Hit = OnHit;
        // A drag straight up counts too.
        OnHitThresholdDistance = OnHitThresholdX = OnHitThresholdY = -1;
    }

    /// <summary>A drag that is cut short, by a slide, a screen or the loss of focus, leaves nothing highlighted.</summary>
    public override void SetInitialPosition()
    {
        if (IsDragging)
            m_toolsService.OnCantUseTool();
        base.SetInitialPosition();
    }

    private void OnStartDrag(PointerEvent eventData)
    {
        m_toolsService.SetTool(m_ruinsTool);
        ForceInitialSpotAnimationInstant();
    }

    private void OnObjectDrag(PointerEvent eventData, List<Node> hits)
    {
        m_lastLessDistantBlock = hits.Select(hit => hit.Find<RuinsBlock>())
            .OfType<RuinsBlock>()
            .MinBy(block => eventData.PositionIn(block.Node).Length());
        m_toolsService.TrySelectBlock(m_lastLessDistantBlock);
    }

    private void OnHit(List<Node> hits)
    {
        if (m_toolsService.SelectedTool?.ValidatePosition(m_lastLessDistantBlock, showFloatingText: true) != true)
        {
            m_toolsService.OnCantUseTool();
            return;
        }
        // An earlier blast may have changed the blocks since the pointer last moved.
        m_toolsService.SelectBlock(m_lastLessDistantBlock!);
        m_toolsService.UseTool(hitSound);
    }
}
