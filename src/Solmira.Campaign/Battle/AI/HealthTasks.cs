using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.AI;

/// <summary>The unit has no health left.</summary>
internal sealed class BD_IsDead : UnitConditional
{
    protected override bool Holds() => !Unit.IsAlive;
}

/// <summary>The unit is stunned.</summary>
internal sealed class BD_IsStunned : UnitConditional
{
    protected override bool Holds() => Unit.Conditions.Has(UnitConditions.Stunned);
}

/// <summary>Notes where the unit fell, and starts its dying.</summary>
internal sealed class BD_ProcessDeath : UnitAction
{
    protected override void Act()
    {
        if (Unit.IsProcessingDeath)
            return;
        Unit.DeathGridNode = BattleManager.GetUnitNode(Unit);
        Unit.ProcessDeath();
    }
}

/// <summary>Ends the unit's dying, which the round then hears of.</summary>
internal sealed class BD_Die : UnitAction
{
    protected override void Act()
    {
        Target = null;
        Unit.Die();
    }
}

/// <summary>Switches the tree off, until the unit is next made ready.</summary>
internal sealed class StopTree : UnitAction
{
    protected override void Act() => Tree.Enabled = false;
}
