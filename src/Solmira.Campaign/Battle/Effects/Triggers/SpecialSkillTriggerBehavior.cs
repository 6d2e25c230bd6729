using System.Globalization;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Triggers;

/// <summary>Watches for the event that sets off a unit's special skill.</summary>
internal interface ISpecialSkillTriggerBehavior : IDisposable
{
    Action? OnTrigger { get; set; }

    /// <summary>The unit begins to fight.</summary>
    void OnStart();

    /// <summary>The unit has died, or its round is over.</summary>
    void OnEnd();

    /// <summary>The event of this trigger's kind has happened to the unit.</summary>
    void TryTrigger();

    /// <summary>The special skill has been cast.</summary>
    void ConsumeTrigger();

    BattleSpecialSkillTriggerEnum GetBehaviorKey();
}

/// <summary>A trigger that fires only while its unit fights, and falls silent for the round once it is consumed.</summary>
internal abstract class SpecialSkillTriggerBehavior(BattleUnit unit) : ISpecialSkillTriggerBehavior
{
    private readonly BattleSpecialSkillTriggerEnum m_key = unit.CurrentMergeStatsData.SpecialAttackTrigger;

    public Action? OnTrigger { get; set; }

    protected string? Parameter { get; } = unit.CurrentMergeStatsData.SpecialAttackTriggerParameter;

    protected bool IsFighting { get; private set; }

    protected bool IsArmed { get; set; }

    public BattleSpecialSkillTriggerEnum GetBehaviorKey() => m_key;

    public virtual void OnStart() => IsFighting = IsArmed = true;

    public virtual void OnEnd() => IsFighting = IsArmed = false;

    public virtual void TryTrigger()
    {
        if (IsArmed)
            OnTrigger?.Invoke();
    }

    public virtual void ConsumeTrigger() => IsArmed = false;

    public virtual void Dispose() => OnTrigger = null;
}

/// <summary>A trigger that waits while its skill is due, and is armed again when that has been cast.</summary>
internal abstract class RepeatingTriggerBehavior(BattleUnit unit) : SpecialSkillTriggerBehavior(unit)
{
    public override void TryTrigger()
    {
        base.TryTrigger();
        IsArmed = false;
    }

    public sealed override void ConsumeTrigger() => IsArmed = IsFighting;
}

/// <summary>A trigger that fires when its event has happened as often in the round as the parameter says.</summary>
internal abstract class CountingTriggerBehavior(BattleUnit unit) : SpecialSkillTriggerBehavior(unit)
{
    private int m_counter;

    private int CounterTarget => int.TryParse(Parameter, CultureInfo.InvariantCulture, out var target) ? target : 0;

    public sealed override void TryTrigger()
    {
        if (IsArmed && ++m_counter >= CounterTarget)
            base.TryTrigger();
    }

    public sealed override void OnEnd()
    {
        base.OnEnd();
        m_counter = 0;
    }
}
