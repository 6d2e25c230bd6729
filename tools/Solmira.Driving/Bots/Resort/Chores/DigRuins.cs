using Solmira.Resort.Activities.Ruins.Blocks;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Digs under the temple while there are tools, pickaxes first, and picks up what it finds.</summary>
internal sealed class DigRuins(GameDriver game) : IChore
{
    private const int MOVES_AT_A_TIME = 12;
    private static readonly string[] s_tools = ["pickaxe", "dynamite", "tnt"];

    private string? Tool => Array.Find(s_tools, tool => game.Amount(tool) > 0);

    public bool TryDo()
    {
        if (!game.IsOpen(RuinsDriving.TEMPLE) || Tool is null)
            return false;
        game.TapBuilding(game.BuildingOf(RuinsDriving.TEMPLE));
        game.Wait(1);
        for (var move = 0; move < MOVES_AT_A_TIME && Tool is { } tool; move++)
            if (game.DigGrid.RuinsColumns.SelectMany(column => column.Blocks).FirstOrDefault(HasFind) is { } block)
                game.CollectFind(block.LineIndex, block.ColumnIndex);
            else
                game.DigOn(tool);
        return true;

        bool HasFind(RuinsBlock block) =>
            block.RuinsDroppedReward is { IsShown: true, RewardItem.Id: var id } && game.Storage.HasCapacity(id, 1);
    }
}
