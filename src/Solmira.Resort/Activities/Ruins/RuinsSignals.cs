namespace Solmira.Resort.Activities.Ruins;

/// <summary>A slide of one column begins.</summary>
internal sealed class OnRuinsStartMovingSignal;

/// <summary>A slide of one column has ended, and the grid is up to date.</summary>
internal sealed class OnRuinsEndSingleMovementSignal;

/// <summary>The last of the queued slides has ended.</summary>
internal sealed class OnRuinsStoppedSignal;

internal sealed record OnRuinsBlockDestroyedSignal(
    string ToolUsed,
    string BlockType,
    string RuinsFloorKey,
    int RuinsDistance
);

/// <param name="ItemName">The name of the tool's kind of damage.</param>
internal sealed record OnRuinsToolUsedSignal(string ItemName, string RuinsFloorKey, int RuinsDistance);

internal sealed record OnRuinsRewardClaimedSignal(
    string ItemName,
    string ItemType,
    int ItemAmount,
    string RuinsFloorKey,
    int RuinsDistance
);

internal sealed record OnRuinsToolPurchasedSignal(
    string ItemName,
    string RuinsFloorKey,
    int RuinsDistance,
    int ItemAmount
);
