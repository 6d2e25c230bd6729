namespace Solmira.Resort.Production.Rooms;

/// <summary>The screen of a producer. To a beginner, one of its cards tells of its job as soon as the screen has opened.</summary>
internal interface IProducerRoom
{
    /// <summary>What the player has come for, until the screen is closed. Without such a job, the first card speaks.</summary>
    Predicate<Job>? IsWanted { set; }
}
