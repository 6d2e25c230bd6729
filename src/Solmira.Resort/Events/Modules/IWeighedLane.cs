namespace Solmira.Resort.Events.Modules;

/// <summary>A lane of trade, as an event knows it that pays for its orders.</summary>
internal interface IWeighedLane
{
    /// <summary>The key of the building's model.</summary>
    string BuildingId { get; }

    /// <summary>What an order weighs at a level; null for a lane that does not weigh its orders.</summary>
    float? AverageBudget(int level);
}
