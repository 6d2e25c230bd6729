namespace Solmira.Campaign.Battle.Effects;

/// <summary>Which units an effect reaches, before its team filter is applied.</summary>
internal enum AffectAreaType
{
    SingleTarget,
    Self,

    /// <summary>One unit of the player's team, whoever casts.</summary>
    RandomAllies,

    /// <summary>One unit of the enemy's team, whoever casts.</summary>
    RandomEnemies,
    RandomUnits,
    AllAllies,
    AllEnemies,
    AllUnits,

    /// <summary>Around the defender.</summary>
    Radial,

    /// <summary>Around the attacker.</summary>
    SelfRadial,

    /// <summary>The cells to the right of the defender.</summary>
    HorizontalRight,
    LowestHp,

    /// <summary>Around the weakest unit of the team that the filter leaves out.</summary>
    LowestHPAllyRadial,
    HorizontalBoth,
    HorizontalFront,
    HorizontalBack,

    /// <summary>Around every unit of the player's team, whoever casts.</summary>
    AllAlliesRadial,

    /// <summary>Around every unit of the enemy's team, whoever casts.</summary>
    AllEnemiesRadial,
    HighestHP,
}
