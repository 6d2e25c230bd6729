namespace Solmira.Campaign.Battle.Units;

/// <summary>What the fight asks about the round that it belongs to.</summary>
internal interface IRound
{
    /// <summary>Whether a unit that is put on a cell now starts the fight there.</summary>
    bool IsBeingSetUp { get; }

    /// <summary>Whether the player buys and places heroes.</summary>
    bool IsPreparing { get; }

    /// <summary>Lasts until the pause after the decision is over.</summary>
    bool IsFighting { get; }

    /// <summary>In seconds.</summary>
    float BattleTimeElapsed { get; }
}
