using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Triggers;

/// <summary>Where a unit's special skill stands.</summary>
internal enum BattleSpecialSkillTriggerStatusEnum
{
    Inactive,

    /// <summary>The trigger has fired, and the unit has yet to cast.</summary>
    ToProcess,
    Processed,
}

/// <summary>Tells a unit's behaviour tree when its special skill is due. A later merge does not change the trigger.</summary>
internal sealed class UnitSpecialSkillTriggerManager : IDisposable
{
    private readonly ISpecialSkillTriggerBehavior m_triggerBehavior;

    public UnitSpecialSkillTriggerManager(BattleUnit unit, BattleTriggerBehaviorBuilder builder)
    {
        SpecialSkillTriggerType = unit.CurrentMergeStatsData.SpecialAttackTrigger;
        m_triggerBehavior = builder.CreateFromData<ISpecialSkillTriggerBehavior>(SpecialSkillTriggerType, unit);
        m_triggerBehavior.OnTrigger = OnTrigger;
    }

    public BattleSpecialSkillTriggerEnum SpecialSkillTriggerType { get; }

    public BattleSpecialSkillTriggerStatusEnum TriggerStatus { get; private set; }

    public void Setup() => m_triggerBehavior.OnStart();

    public void Stop()
    {
        TriggerStatus = BattleSpecialSkillTriggerStatusEnum.Inactive;
        m_triggerBehavior.OnEnd();
    }

    /// <summary>Reports an event; it counts only if it is of the trigger's kind.</summary>
    public void TryActivateTriggerByContext(BattleSpecialSkillTriggerEnum kind)
    {
        if (kind == m_triggerBehavior.GetBehaviorKey())
            m_triggerBehavior.TryTrigger();
    }

    public void ConsumeTrigger()
    {
        TriggerStatus = BattleSpecialSkillTriggerStatusEnum.Processed;
        m_triggerBehavior.ConsumeTrigger();
    }

    public void Dispose() => m_triggerBehavior.Dispose();

    private void OnTrigger() => TriggerStatus = BattleSpecialSkillTriggerStatusEnum.ToProcess;
}
