namespace Solmira.Campaign.Battle.Units;

/// <summary>The states that a unit can be in, any number at once.</summary>
[Flags]
internal enum UnitConditions
{
    None = 0,
    Summoned = 1,
    Stunned = 2,
    ImmuneToEffects = 4,
    Dead = 8,

    /// <summary>Gains no energy over time.</summary>
    Paused = 16,

    /// <summary>Began the fight where a teleport had sent it.</summary>
    Teleported = 32,
}

/// <summary>The conditions of one unit in one round.</summary>
internal sealed class BattleUnitConditions
{
    public UnitConditions Conditions { get; private set; }

    public bool Has(UnitConditions condition) => (Conditions & condition) != 0;

    public void Add(UnitConditions condition) => Conditions |= condition;

    public void Remove(UnitConditions condition) => Conditions &= ~condition;
}
