namespace Solmira.Resort.Buildings.Powerups;

/// <param name="Index">From 0.</param>
internal readonly record struct CargoLane(int Index, bool IsUnlocked);

/// <summary>What power-ups need to know of the harbour, each of whose lanes is improved by itself.</summary>
internal interface ICargoLanes
{
    /// <summary>Those whose level the player has reached, in order.</summary>
    IEnumerable<CargoLane> UnlockableLanes { get; }
}

/// <summary>The player has opened one more of the <see cref="ICargoLanes"/>.</summary>
internal sealed record OnLaneUnlockedSignal;

/// <summary>What power-ups need to know of production.</summary>
internal interface IProducers
{
    /// <summary>The model key of the building that makes an item; empty if none does.</summary>
    string GetFactoryKeyByItem(int itemId);
}
