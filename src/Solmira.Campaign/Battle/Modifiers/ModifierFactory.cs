using Solmira.Campaign.Battle.Grid;
using static Solmira.Campaign.Battle.Grid.GridModifierKeys;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>Puts the modifiers that a stage names on their cells.</summary>
internal sealed class ModifierFactory(Container container, BattleGridService grid)
{
    public void SpawnGridModifier(BattleStageNodeData nodeData)
    {
        if (grid.GetNodeByIndex(nodeData.Cell) is not { } cell)
            return;
        if (Create(nodeData.Key) is { } modifier)
            cell.Modifier = container.AddComponent(cell.Node, modifier);
        else
            Log.Error($"Trying to Instantiate Grid Effect \"{nodeData.Key}\", that does not exist (yet?)");
    }

    private static ModifierBase? Create(string key) =>
        key switch
        {
            BOMB => new ModifierBomb(),
            BURNING_GROUND => new ModifierBurningGround(),
            ENERGY_BOOST => new ModifierEnergyBoost(),
            ROCK => new ModifierRock(),
            [.. TELEPORT_ORIGIN, var letter] when TELEPORT_LETTERS.Contains(letter) => new TeleportOrigin(letter),
            [.. TELEPORT_DESTINATION, var letter] when TELEPORT_LETTERS.Contains(letter) => new TeleportDestination(
                letter
            ),
            _ => null,
        };
}
