using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid;

/// <summary>What makes a cell special for one round.</summary>
internal interface INodeModifier
{
    /// <summary>Removes the modifier and its picture.</summary>
    void ClearModifier();
}

/// <summary>A modifier that can forbid entering its cell and placing a unit on it.</summary>
internal interface INodeAccessModifier : INodeModifier
{
    bool IsNodeAvailable();
}

/// <summary>Hears a unit being put on its cell.</summary>
internal interface IPlaceOnNodeModifier
{
    void OnPlaceOnNode(BattleUnit unit);
}

/// <summary>Sends a unit that is put on its cell to another one.</summary>
internal interface ITeleportModifier : INodeAccessModifier, IPlaceOnNodeModifier;

/// <summary>Hears a unit being taken off its cell.</summary>
internal interface IOnRemoveFromNodeModifier
{
    void OnRemoveFromNode(BattleUnit unit);
}

/// <summary>Hears a moving unit enter its cell.</summary>
internal interface INodeOnStepOnModifier
{
    void OnStepOnNode(BattleUnit unit);
}

/// <summary>Hears a moving unit leave its cell.</summary>
internal interface INodeOnStepOffModifier
{
    void OnStepOffNode(BattleUnit unit);
}
