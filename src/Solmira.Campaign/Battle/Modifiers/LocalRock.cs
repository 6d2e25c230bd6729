using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>Looks like the rocks of the place where it lies, if that has its own.</summary>
internal sealed class LocalRock : Component
{
    protected override void OnCreate()
    {
        if (Node.FindInParents<BattleGridNode>()?.Rock is { } rock)
            Node.Get<SpriteRenderer>().Sprite = rock;
    }
}
