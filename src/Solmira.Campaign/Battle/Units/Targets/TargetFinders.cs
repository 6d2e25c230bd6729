using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Navigation;
using static Solmira.Campaign.Battle.Units.BattleUnitRelativeType;

namespace Solmira.Campaign.Battle.Units.Targets;

/// <summary>All those who share the shortest walk into range. Whoever cannot be reached is left out.</summary>
internal sealed class ClosestEnemyTargetFinder() : TargetFinder(Opponent)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine)
    {
        List<BattleUnit> closest = [];
        if (targeting is null || CellOf(targeting) is not { } origin)
            return closest;

        var range = MathX.RoundToInt(targeting.GetCurrentStat(Stats.Range));
        var shortest = int.MaxValue;
        foreach (var candidate in targetsToRefine)
        {
            if (PathLength(origin, CellOf(candidate), range) is not { } length || length > shortest)
                continue;
            if (length < shortest)
                closest.Clear();
            shortest = length;
            closest.Add(candidate);
        }
        return closest;
    }

    private static int? PathLength(BattleGridNode origin, BattleGridNode? destination, int range)
    {
        var result = AStarPathFinder.GetPathUntilDistance(origin, destination, range);
        return result.DestinationAlreadyArrived ? 0 : result.Path?.Count;
    }
}

/// <summary>The one at the greatest distance, whether or not there is a way there.</summary>
internal sealed class FarthestEnemyTargetFinder() : TargetFinder(Opponent)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine)
    {
        if (CellOf(targeting) is not { } origin)
            return [];
        return targetsToRefine.MaxBy(DistanceTo) is { } farthest && DistanceTo(farthest) > 0 ? [farthest] : [];

        int DistanceTo(BattleUnit unit) => CellOf(unit)?.GetDistanceToNode(origin) ?? 0;
    }
}

/// <summary>The opponents, weakest first.</summary>
internal sealed class LowestHPEnemyTargetFinder() : TargetFinder(Opponent)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine) =>
        WeakestFirst(targetsToRefine);
}

/// <summary>The seeker's own team, itself included, weakest first.</summary>
internal sealed class LowestHPAllyTargetFinder() : TargetFinder(Partner)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine) =>
        WeakestFirst(targetsToRefine);
}

/// <summary>Friend and foe, weakest first.</summary>
internal sealed class LowestHPTargetFinder() : TargetFinder(All)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine) =>
        WeakestFirst(targetsToRefine);
}

/// <summary>Friend and foe, strongest first; of equals, the one spawned last.</summary>
internal sealed class HighestHPTargetFinder() : TargetFinder(All)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine) =>
        [.. Enumerable.Reverse(WeakestFirst(targetsToRefine))];
}

/// <summary>Any one opponent.</summary>
internal sealed class RandomEnemyTargetFinder() : TargetFinder(Opponent)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine) =>
        AnyOne(targetsToRefine);
}

/// <summary>Any one of the seeker's own team.</summary>
internal sealed class RandomAllyTargetFinder() : TargetFinder(Partner)
{
    public override List<BattleUnit> GetTargets(BattleUnit? targeting, List<BattleUnit> targetsToRefine) =>
        AnyOne(targetsToRefine);
}
