using Solmira.Resort.Buildings;

namespace Solmira.Resort.Production.Rooms;

/// <summary>
/// The screen of a producer. As soon as it has opened, the card that the player has come for hops; and to a beginner, one
/// of its cards tells of its job.
/// </summary>
internal interface IProducerRoom : IBuildingScreen
{
    /// <summary>What the player has come for, until the screen is closed. Without such a job, the first card speaks.</summary>
    Predicate<Job>? IsWanted { set; }
}
