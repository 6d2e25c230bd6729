using Solmira.Hosting.Seeing;
using Solmira.Resort.Activities.Ruins.Screens;

namespace Solmira.Driving.Monkeying;

// By chance alone it would hardly find the temple, nor drop a tool where that does anything.
internal sealed partial class Monkey
{
    private bool IsDigging => game.IsAtHome && game.Resolve<ScreenManager>().GetLastScreen() is RuinsScreen;

    private void CallAtTemple()
    {
        if (game.BuildingOf(RuinsDriving.TEMPLE).IsLocked)
        {
            Note("inherit the temple");
            game.RestoreTemple();
        }
        CallAt(game.ViewOf(RuinsDriving.TEMPLE).RendererParent);
    }

    /// <summary>Drops a tool where it is accepted, mostly far to the right.</summary>
    private void Dig()
    {
        var view = OneOf([.. game.DigScreen.ToolsViews]);
        var targets = game
            .DigGrid.RuinsColumns.SelectMany(column => column.Blocks)
            .Where(block => view.RuinsTool.ValidatePosition(block, showFloatingText: false))
            .ToList();
        if (targets.Count == 0 || game.See().Examine(view.RuinsToolDragNDrop.Node) is not { } tool)
            return;
        var target = Weighted(targets, block => Math.Pow(3, block.ColumnIndex));
        Drag(tool, Sight.ToScreen(game.PointOfBlock(target.LineIndex, target.ColumnIndex)));
    }
}
