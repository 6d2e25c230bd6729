namespace Solmira.Resort.Guilds;

/// <summary>Lets the guild send the player to a member's resort.</summary>
internal interface IVisits : IFriendMode
{
    /// <summary>
    /// Visits a player, or with an empty id a stored city. During a lesson it waits for the lesson's end. Whoever has gone
    /// to the campaign meanwhile stays there.
    /// </summary>
    void LoadGameAsFriendMode(string playerId, int npcSnapshotId = -1, string? npcSnapshotEnvironment = null);
}
