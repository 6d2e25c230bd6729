using Solmira.Campaign.Battle.Effects.Triggers;
using Solmira.Campaign.Battle.Units;
using Solmira.Engine.Behaviours;

namespace Solmira.Campaign.Battle.AI;

/// <summary>The unit has the energy for its ultimate and a target, and no other ultimate is under way.</summary>
internal sealed class BD_CanProcessUltimate : UnitConditional
{
    protected override bool Holds() =>
        Unit.HasEnoughEnergyForUltimate()
        && Unit.HasUltimate()
        && !BattleManager.IsUltimateUnderWay
        && Target is not null;
}

/// <summary>Runs the ultimate's effects and spends all energy; fails without a target.</summary>
internal sealed class BD_DoUltimate : UnitTask
{
    protected override TaskResult OnUpdate()
    {
        if (Target is not { } target)
            return TaskResult.Failure;
        Unit.OnUltimate(target);
        return TaskResult.Success;
    }
}

/// <summary>The unit's special skill has been set off by a trigger of this kind, even if it must wait its turn.</summary>
internal class HasPendingTrigger(BattleSpecialSkillTriggerEnum triggerType) : UnitConditional
{
    public bool IsUnitTriggerEqualsToTriggerType(BattleUnit unit) =>
        unit.SpecialSkillTriggerManager.SpecialSkillTriggerType == triggerType;

    public static bool IsUnitReadyToProcessTrigger(BattleUnit unit) =>
        unit.SpecialSkillTriggerManager.TriggerStatus == BattleSpecialSkillTriggerStatusEnum.ToProcess;

    protected bool IsPendingFor(BattleUnit unit) =>
        IsUnitTriggerEqualsToTriggerType(unit) && IsUnitReadyToProcessTrigger(unit);

    protected override bool Holds() => IsPendingFor(Unit);
}

/// <summary>The unit's special skill has been set off by a trigger of this kind, and no ultimate is under way.</summary>
internal sealed class BD_IsToProcessSpecialSkillTrigger(BattleSpecialSkillTriggerEnum triggerType)
    : HasPendingTrigger(triggerType)
{
    protected override bool Holds() => IsPendingFor(Unit) && !BattleManager.IsUltimateUnderWay;
}

/// <summary>The unit's special skill would find somebody now.</summary>
internal sealed class WouldSpecialReach : UnitConditional
{
    protected override bool Holds() => Target is { } target && Unit.WouldSpecialSkillReachAnyone(target);
}

/// <summary>No unit on the field has a trigger of this kind pending. Nothing calls this yet.</summary>
internal sealed class BD_HasAllUnitProcessedSpecialSkill(BattleSpecialSkillTriggerEnum triggerType)
    : HasPendingTrigger(triggerType)
{
    protected override bool Holds()
    {
        foreach (var unit in BattleManager.BattleUnitManager.AllUnits)
            if (IsPendingFor(unit))
                return false;
        return true;
    }
}

/// <summary>Marks the unit's trigger as dealt with.</summary>
internal sealed class BD_ConsumeTrigger : UnitAction
{
    protected override void Act() => Unit.SpecialSkillTriggerManager.ConsumeTrigger();
}
