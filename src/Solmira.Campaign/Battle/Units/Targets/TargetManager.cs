namespace Solmira.Campaign.Battle.Units.Targets;

/// <summary>Chooses targets by a chain of finders: the first that finds anyone gives the candidates, the rest refine them.</summary>
internal sealed class TargetManager : Component
{
    [Inject]
    private readonly Container m_instantiator = null!;

    private readonly Dictionary<TargetFinderEnum, ITargetFinder> m_targetTypeList = [];

    /// <summary>A refinement that leaves nobody is ignored. Only the finders by health can do without a seeker.</summary>
    public List<BattleUnit>? GetTargets(IReadOnlyList<TargetFinderEnum> targetFinderEnumList, BattleUnit? seeker)
    {
        List<BattleUnit>? current = null;
        for (var i = 0; i < targetFinderEnumList.Count; i++)
        {
            var finder = m_targetTypeList[targetFinderEnumList[i]];
            var found = current is null ? finder.GetTargets(seeker) : finder.GetTargets(seeker, current);
            if (found.Count > 0)
                current = found;
        }
        if (current is null)
            Log.Info("Can't find any target");
        return current;
    }

    public BattleUnit? GetTarget(IReadOnlyList<TargetFinderEnum> targetFinderEnumList, BattleUnit seeker)
    {
        // A dying friend is the weakest of all, and would keep a healer waiting until it has fallen.
        var targets = GetTargets(targetFinderEnumList, seeker);
        var target = targets?.Find(static unit => unit.IsAlive) ?? targets?[0];
        if (target is null)
            Log.Warning($"{seeker.Node.Name} Can't find any target");
        return target;
    }

    protected override void OnCreate()
    {
        Add<ClosestEnemyTargetFinder>(TargetFinderEnum.ClosestEnemy);
        Add<LowestHPEnemyTargetFinder>(TargetFinderEnum.LowestHPEnemy);
        Add<LowestHPAllyTargetFinder>(TargetFinderEnum.LowestHPAlly);
        Add<FarthestEnemyTargetFinder>(TargetFinderEnum.FarthestEnemy);
        Add<RandomEnemyTargetFinder>(TargetFinderEnum.RandomEnemy);
        Add<RandomAllyTargetFinder>(TargetFinderEnum.RandomAlly);
        Add<LowestHPTargetFinder>(TargetFinderEnum.LowestHP);
        Add<HighestHPTargetFinder>(TargetFinderEnum.HighestHP);
    }

    private void Add<TFinder>(TargetFinderEnum kind)
        where TFinder : ITargetFinder => m_targetTypeList[kind] = m_instantiator.Create<TFinder>();
}
