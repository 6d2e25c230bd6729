namespace Solmira.Campaign.Battle.Units;

/// <summary>The figures that every unit has.</summary>
internal enum Stats
{
    None,
    MaxHealth,
    Health,
    Speed,
    AttackSpeed,
    Range,
    Attack,
    CriticalChance,
    CriticalDamage,
    BlockingChance,
    BlockingEffectiveness,
    Shield,
    Energy,
    UltimateEnergy,
    EnergyPerSecond,
    EnergyPerHitApplied,
    EnergyPerHitTaken,
    EnergyPerBlocking,
    EnergyPerCritical,
    DamageReduction,
}

/// <summary>One value for each stat. Nothing is clamped here: limits are up to whoever changes a value.</summary>
internal sealed class BattleUnitStats
{
    private readonly float[] m_values = new float[(int)Stats.DamageReduction + 1];

    /// <summary>Raised with the stat, its old and its new value. Applying a whole entry raises nothing.</summary>
    public event Action<Stats, float, float>? onStatUpdate;

    private ref float this[Stats stat] => ref m_values[(int)stat];

    public float GetStat(Stats stat)
    {
        if (stat != Stats.None)
            return this[stat];
        Log.Error($"No stat value found for {stat} on");
        return 0;
    }

    public void AddStats(Stats stat, float value) => SetStats(stat, GetStat(stat) + value);

    public void DecreaseStats(Stats stat, float value) => SetStats(stat, GetStat(stat) - value);

    public void SetStats(Stats stat, float value)
    {
        var old = this[stat];
        this[stat] = value;
        onStatUpdate?.Invoke(stat, old, value);
    }

    public void SetStats(BattleUnitStatsData entry)
    {
        this[Stats.Attack] = entry.Attack;
        this[Stats.AttackSpeed] = entry.AttackSpeed;
        this[Stats.CriticalChance] = entry.CriticalChance;
        this[Stats.CriticalDamage] = entry.CriticalDamage;
        this[Stats.BlockingChance] = entry.BlockingChance;
        this[Stats.BlockingEffectiveness] = entry.BlockingEffectiveness;
        this[Stats.Health] = entry.Health;
        this[Stats.MaxHealth] = entry.Health;
        this[Stats.Range] = entry.Range;
        this[Stats.Speed] = entry.MovementSpeed;
        this[Stats.Energy] = entry.StartEnergy;
        this[Stats.UltimateEnergy] = entry.UltimateEnergy;
        this[Stats.EnergyPerSecond] = entry.EnergyPerSecond;
        this[Stats.EnergyPerHitApplied] = entry.EnergyPerHitApplied;
        this[Stats.EnergyPerHitTaken] = entry.EnergyPerHitTaken;
        this[Stats.EnergyPerCritical] = entry.EnergyPerCritical;
        this[Stats.EnergyPerBlocking] = entry.EnergyPerBlocking;
        this[Stats.Shield] = 0;
        this[Stats.DamageReduction] = 0;
    }
}
