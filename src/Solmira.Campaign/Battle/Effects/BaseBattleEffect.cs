using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>
/// One record at work on one unit. An instant effect is applied once and never undone; a lasting one is timed by the
/// unit's effects controller, which has it removed at its end.
/// </summary>
internal abstract class BaseBattleEffect(EffectCast cast)
{
    public BattleEffectsData Data => cast.Data;
    public BattleUnit? Attacker => cast.Attacker;
    public BattleUnit Defender => cast.Defender;
    public BattleEffectContext EffectContext => cast.Context;

    /// <summary>The game time at which a lasting effect ends.</summary>
    public double FinishTime { get; private set; }

    public int Stacks { get; private set; }

    /// <summary>The defender's place among the units that the record reached; it picks the launch point.</summary>
    public int UnitIndex { get; private set; }

    public VFXView? CurrentVFX { get; protected set; }

    /// <summary>The stat that the effect works on, and that percentages are taken of.</summary>
    public abstract Stats AffectedStatsType { get; }

    /// <summary>Whether only a unit can cast it.</summary>
    public virtual bool NeedsAttacker => Data.ValueType == EffectValueType.AttackMultiplier;

    /// <summary>The attacker of an effect that <see cref="NeedsAttacker"/>.</summary>
    protected BattleUnit Caster => cast.Attacker!;

    protected EffectServices Services => cast.Services;

    /// <summary>Whether a first application travels by the record's projectile, if it names one.</summary>
    protected virtual bool CanShoot => Attacker is not null;

    /// <summary>False once the attacker has fallen or the fight is over, either of which cuts its movement short.</summary>
    protected bool IsCasterFighting => Caster.IsAlive && Services.Round.IsFighting;

    private bool IsLasting => Data.Duration > 0;

    public void Execute()
    {
        if (IsLasting)
        {
            FinishTime = Time.Now + Data.Duration + Data.Delay;
            Defender.EffectsController.StartEffect(this);
        }
        else
            TryApplyEffect(1);
    }

    public bool CanStackEffect() => Stacks < Data.MaxStack;

    public void AddStackToEffect() => Stacks++;

    public void SetUnitIndex(int unitIndex) => UnitIndex = unitIndex;

    /// <summary>The amount for one of the record's values; an index past their end takes the last.</summary>
    public float GetValue(int index)
    {
        var values = Data.ValueFloatArray;
        var value = values[Math.Min(index, values.Length - 1)];
        return Data.ValueType switch
        {
            EffectValueType.Flat => value,
            EffectValueType.Percentage => value * Defender.GetCurrentStat(AffectedStatsType) / 100,
            EffectValueType.BaseStatPercentage => value * Defender.BaseStats.GetStat(AffectedStatsType) / 100,
            EffectValueType.AttackMultiplier => value * Caster.GetCurrentStat(Stats.Attack),
            _ => 0,
        };
    }

    /// <param name="durationEffectHitCount">1 for a first application or a further stack; ticks count on.</param>
    public virtual void TryApplyEffect(int durationEffectHitCount)
    {
        if (durationEffectHitCount == 1 && CanShoot && FindProjectile() is { } projectile)
            ShowProjectile(projectile);
        else
            ApplyEffect();
    }

    /// <summary>Undoes a lasting effect at its end.</summary>
    public virtual void RemoveEffect() => RemoveVFX();

    protected abstract void ApplyEffect();

    protected virtual void ShowProjectile(Func<Node> projectile) =>
        Launch(projectile, CellOf(Defender)?.Node ?? Defender.Node, OnProjectileArrived);

    protected Func<Node>? FindProjectile() => Services.Projectiles.FindTemplate(Data.ProjectileResource);

    protected Projectile Launch(Func<Node> projectile, Node cellPoint, Action onHit, Action<float>? onTheWay = null) =>
        Caster.ProjectileController.CreateProjectile(
            projectile,
            Defender.GetHitPosition(),
            cellPoint,
            Data.IsProjectileVisible,
            UnitIndex,
            EffectContext,
            onHit,
            onTheWay
        );

    /// <summary>The cell that a unit stands on, or has died on.</summary>
    protected BattleGridNode? CellOf(BattleUnit unit) => Services.Grid.GetNodeOrDeathNodeByUnit(unit, false);

    protected void ShowVFX(BattleUnit defender, float value) => ShowVFX(defender, Data.Resource, value);

    /// <summary>Shows the effect's view with a number; the ticks of a lasting effect replay the same view.</summary>
    protected void ShowVFX(BattleUnit defender, string resource, float value)
    {
        if (!defender.Exists() || defender.IsDead)
            return;
        if (CurrentVFX.Exists())
            Services.Views.ShowExistingFeedback(CurrentVFX, defender, value, AffectedStatsType, 0, false);
        else
            CurrentVFX = Services.Views.ShowFeedback(resource, defender, value, AffectedStatsType, 0, false);
    }

    protected void RemoveVFX()
    {
        if (CurrentVFX.Exists())
            CurrentVFX.HideFeedback();
        CurrentVFX = null;
    }

    /// <summary>Runs the skill "KEY_suffix" on a unit, if the table has one.</summary>
    protected void ExecuteSkillChainEffect(BattleUnit unitTarget, string effectToChain)
    {
        var key = $"{Data.Key}_{effectToChain}";
        if (Services.Effects.HasEffect(key))
            Services.Effects.ExecuteSkill(key, Attacker, unitTarget, EffectContext);
    }

    // Nothing would ever undo a lasting effect that has ended while its projectile was in the air.
    private void OnProjectileArrived()
    {
        if (!IsLasting || Defender.EffectsController.ActiveEffects.ContainsKey(this))
            ApplyEffect();
    }
}
