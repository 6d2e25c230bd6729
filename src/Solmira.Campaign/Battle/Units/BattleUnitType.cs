namespace Solmira.Campaign.Battle.Units;

/// <summary>A team. The allies are the player's.</summary>
public enum BattleUnitType
{
    Ally,
    Enemy,
}

/// <summary>A team as a unit sees it.</summary>
public enum BattleUnitRelativeType
{
    All,
    Opponent,
    Partner,
}
