using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>Blocks its cell.</summary>
internal sealed class ModifierRock() : ModifierBase(GridModifierKeys.ROCK), INodeAccessModifier
{
    public override string InterstitialKey => GridModifierKeys.ROCK;

    public bool IsNodeAvailable() => false;
}
