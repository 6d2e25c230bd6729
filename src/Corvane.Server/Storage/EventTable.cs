using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>A player's place in one occurrence of a contest.</summary>
internal sealed record EventMember
{
    public required string PlayerId { get; init; }
    public string Nickname { get; init; } = "";

    /// <summary>Which of the occurrence's boards, from 0.</summary>
    public int Board { get; init; }
    public bool HasLeft { get; init; }
}

/// <summary>Who has joined which contest, and what they have sent while it ran.</summary>
internal sealed class EventTable(IDbConnection sql)
{
    private const string MEMBERS =
        "SELECT PlayerId, Nickname, Board, HasLeft FROM EventMembers JOIN Players ON Id = PlayerId WHERE EventId = @eventId";

    public EventMember? Find(int eventId, string playerId) =>
        sql.QuerySingleOrDefault<EventMember>($"{MEMBERS} AND PlayerId = @playerId", new { eventId, playerId });

    /// <summary>In the order of their joining.</summary>
    public IEnumerable<EventMember> OnBoard(int eventId, int board) =>
        sql.Query<EventMember>($"{MEMBERS} AND Board = @board ORDER BY EventMembers.rowid", new { eventId, board });

    public IEnumerable<int> LatestJoined(string playerId, int count) =>
        sql.Query<int>(
            "SELECT EventId FROM EventMembers WHERE PlayerId = @playerId ORDER BY rowid DESC LIMIT @count",
            new { playerId, count }
        );

    /// <summary>Puts the player on the newest board, or on a new one if that is full. A member stays where they are.</summary>
    public void Join(int eventId, string playerId, int seats) =>
        sql.Execute(
            """
            INSERT OR IGNORE INTO EventMembers (EventId, PlayerId, Board) VALUES (@eventId, @playerId, COALESCE(
              (SELECT Board + (COUNT(*) >= @seats) FROM EventMembers WHERE EventId = @eventId
               GROUP BY Board ORDER BY Board DESC LIMIT 1), 0))
            """,
            new
            {
                eventId,
                playerId,
                seats,
            }
        );

    public void MarkLeft(int eventId, string playerId) =>
        sql.Execute(
            "UPDATE EventMembers SET HasLeft = 1 WHERE EventId = @eventId AND PlayerId = @playerId",
            new { eventId, playerId }
        );

    public void Remove(int eventId, string playerId) =>
        sql.Execute(
            "DELETE FROM EventMembers WHERE EventId = @eventId AND PlayerId = @playerId",
            new { eventId, playerId }
        );

    public void RemoveAll(string playerId) =>
        sql.Execute("DELETE FROM EventMembers WHERE PlayerId = @playerId", new { playerId });

    public void SetScore(int eventId, string playerId, string name, double value) =>
        sql.Execute(
            "REPLACE INTO EventScores VALUES (@eventId, @playerId, @name, @value)",
            new
            {
                eventId,
                playerId,
                name,
                value,
            }
        );

    /// <summary>0 until one has been sent.</summary>
    public double GetScore(int eventId, string playerId, string name) =>
        sql.ExecuteScalar<double>(
            "SELECT Value FROM EventScores WHERE EventId = @eventId AND PlayerId = @playerId AND Name = @name",
            new
            {
                eventId,
                playerId,
                name,
            }
        );
}
