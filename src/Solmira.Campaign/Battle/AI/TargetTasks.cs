using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.AI;

/// <summary>Lists the opponents who have health left; holds if there are any.</summary>
internal sealed class BD_ListLiveTarget : UnitConditional
{
    protected override bool Holds()
    {
        BattleManager.GetListOfAliveOponnentsObjects(Unit.UnitType, Board.AliveTargetList);
        return Board.AliveTargetList.Count > 0;
    }
}

/// <summary>Chooses a target by the unit's finders. When they find nobody, the old target stays.</summary>
internal sealed class BD_SetTargetUnit : UnitAction
{
    protected override void Act() =>
        Target = BattleManager.TargetManager.GetTarget(Unit.BattleUnitData.TargetFinderList, Unit) ?? Target;
}

/// <summary>There is a target, and it has health left.</summary>
internal sealed class BD_IsTargetAlive : UnitConditional
{
    protected override bool Holds() => Target is { IsAlive: true };
}

/// <summary>The target is missing, dying or dead.</summary>
internal sealed class BD_IsTargetDead : UnitConditional
{
    protected override bool Holds() => Target is not { IsAlive: true, IsDead: false };
}

/// <summary>The unit strikes from further than the next cell. Nothing calls this yet.</summary>
internal sealed class BD_IsRangedAttack : UnitConditional
{
    protected override bool Holds() => Unit.GetCurrentStat(Stats.Range) > 1;
}

/// <summary>
/// Marks the place of a melee attack in a tree. The blow itself comes from the animation. Nothing calls this yet.
/// </summary>
internal sealed class BD_AttackMelee : UnitAction
{
    protected override void Act() { }
}

/// <summary>
/// Leaves the target as it is: choosing by health is up to the unit's finders. Nothing calls this yet.
/// </summary>
internal sealed class BD_SetTargetLowerHealth : UnitAction
{
    protected override void Act() { }
}
