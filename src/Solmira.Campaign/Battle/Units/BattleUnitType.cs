namespace Solmira.Campaign.Battle.Units;

/// <summary>A team. The allies are the player's.</summary>
internal enum BattleUnitType
{
    Ally,
    Enemy,
}

/// <summary>A team as a unit sees it.</summary>
internal enum BattleUnitRelativeType
{
    All,
    Opponent,
    Partner,
}
