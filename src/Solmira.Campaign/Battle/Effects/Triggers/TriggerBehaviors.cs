using System.Globalization;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Triggers;

/// <summary>Never fires.</summary>
internal sealed class SpecialSkillNoneTriggerBehavior(BattleUnit unit) : SpecialSkillTriggerBehavior(unit)
{
    public override void TryTrigger() { }
}

/// <summary>Fires when the unit begins to fight.</summary>
internal sealed class SpecialSkillEntryTriggerBehavior(BattleUnit unit) : SpecialSkillTriggerBehavior(unit)
{
    public override void OnStart()
    {
        base.OnStart();
        TryTrigger();
    }
}

/// <summary>Fires when the unit begins to die.</summary>
internal sealed class SpecialSkillDeathTriggerBehavior(BattleUnit unit) : SpecialSkillTriggerBehavior(unit);

/// <summary>Fires once a round, after a number of the unit's own basic attacks.</summary>
internal sealed class SpecialSkillAttackDoneTriggerBehavior(BattleUnit unit) : CountingTriggerBehavior(unit);

/// <summary>Fires once a round, after the unit has taken a number of hits of any kind.</summary>
internal sealed class SpecialSkillAttackReceivedtTriggerBehavior(BattleUnit unit) : CountingTriggerBehavior(unit);

/// <summary>Fires whenever another unit of the team dies.</summary>
internal sealed class SpecialSkillAllyDeathTriggerBehavior : RepeatingTriggerBehavior
{
    private readonly IDisposable m_subscription;

    public SpecialSkillAllyDeathTriggerBehavior(SignalBus signalBus, BattleUnit unit)
        : base(unit) =>
        m_subscription = signalBus.Subscribe<OnBattleUnitDieSignal>(death =>
        {
            if (death.Unit != unit && death.Unit.UnitType == unit.UnitType)
                TryTrigger();
        });

    public override void Dispose()
    {
        base.Dispose();
        m_subscription.Dispose();
    }
}

/// <summary>Fires a number of seconds after the fight has begun, and again as long after each cast.</summary>
internal sealed class SpecialSkillDelayTriggerBehavior : RepeatingTriggerBehavior, ITickable
{
    private readonly Tickables m_tickables;
    private readonly float m_cooldownTime;
    private float m_timeElapsed;

    public SpecialSkillDelayTriggerBehavior(Tickables tickables, BattleUnit unit)
        : base(unit)
    {
        m_cooldownTime = float.TryParse(Parameter, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds)
            ? seconds
            : 0;
        (m_tickables = tickables).Add(this);
    }

    public void Tick()
    {
        if (!IsArmed)
            return;
        m_timeElapsed += Time.Delta;
        TryTrigger();
    }

    public override void TryTrigger()
    {
        if (m_timeElapsed < m_cooldownTime)
            return;
        m_timeElapsed = 0;
        base.TryTrigger();
    }

    public override void OnEnd()
    {
        base.OnEnd();
        m_timeElapsed = 0;
    }

    public override void Dispose()
    {
        base.Dispose();
        m_tickables.Remove(this);
    }
}
