namespace Solmira.Resort.Events.Modules;

/// <summary>What an event needs of a lane of trade, to pay the more tokens the heavier an order is.</summary>
internal interface IWeighedLane
{
    /// <summary>The key of the building's model.</summary>
    string BuildingId { get; }

    /// <summary>What a usual order of a level weighs; null for a lane that does not weigh its orders.</summary>
    float? AverageWeight(int level);
}
