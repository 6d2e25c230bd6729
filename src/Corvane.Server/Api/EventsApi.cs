/*
 * Lists events near the present and runs the contests among them. Join gives the caller a seat on
 * a board, TakeScores then copies matching attributes of a save into the Events table while the
 * contest runs, and ReadBoards combines the stored scores of that board's players with computed
 * rivals. The calendar supplies the occurrences, and membership, board numbers and scores are kept
 * in the table.
 */
using Corvane.Server.Events;
using Corvane.Server.Island;
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>The calendar of events, and the boards of its contests. The game pays the prizes itself.</summary>
internal sealed class EventsApi(EventCalendar calendar, Residents residents)
{
    /// <summary>For players; the rivals come on top.</summary>
    private const int BOARD_SEATS = 30;
    /// <summary>
    /// How many of the caller's latest joined events are listed even when they lie outside s_reach.
    /// </summary>
    private const int JOINED_LISTED = 8;
    private const string LEVEL = "current_level";

    /// <summary>
    /// Applied both ways from now, so List covers a window of 28 days.
    /// </summary>
    private static readonly TimeSpan s_reach = TimeSpan.FromDays(14);

    public void Map(ApiRoutes api)
    {
        api.Map<GetStaticRange.Request>(List);
        api.Map<IsPlayerInEvent.Request>(IsJoined);
        api.Map<JoinEventAndLeaderboards.Request>(Join);
        api.Map<LeaveEvent.Request>(Leave);
        api.Map<GetEventLeaderboards.Request>(ReadBoards);
    }

    /// <summary>Enters those of a save's attributes that are scores of a running contest, if the caller is in it.</summary>
    public void TakeScores(Caller caller, AttributeItem[] attributes)
    {
        foreach (var item in attributes)
        {
            // The last two parts of a dotted name are read as the contest's id and the score's
            // key: a name ending in ".12.current_level" gives 12 and "current_level". Comparing
            // the whole name with contest.Attribute then rejects a wrong prefix. The table is
            // asked last, once the cheaper tests have passed.
            if (
                item.Name.Split('.') is [.., var number, var key]
                && int.TryParse(number, out var id)
                && calendar.Find(id) is { } contest
                && contest.IsRunning(caller.Now)
                && item.Name == contest.Attribute(key)
                && caller.Tables.Events.Find(id, caller.PlayerId) is not null
            )
                caller.Tables.Events.SetScore(id, caller.PlayerId, key, item.Value);
        }
    }

    /// <summary>
    /// Contest 12, a rule named "x" and board 3 give "12.x.3". Join and ReadBoard must both build
    /// keys here, so that the keys handed out on joining match the boards read later.
    /// </summary>
    private static string KeyOf(Occurrence contest, BoardRule rule, int board) => $"{contest.Id}.{rule.Name}.{board}";

    private GetStaticRange.Response List(Caller caller, GetStaticRange.Request request)
    {
        var near = calendar.Entries().SelectMany(entry => entry.Between(caller.Now - s_reach, caller.Now + s_reach));
        // An id that the calendar does not find gives null, which OfType removes below. UnionBy
        // then lists an event that is both near and joined only once.
        var joined = caller.Tables.Events.LatestJoined(caller.PlayerId, JOINED_LISTED).Select(calendar.Find);
        return new([
            .. near.UnionBy(joined.OfType<Occurrence>(), one => one.Id)
                .OrderBy(one => one.Start)
                .Select(one => new Event(one.Id, one.Entry.Content, one.Start, one.Entry.Duration)),
        ]);
    }

    /// <summary>
    /// False both for a player who never joined and for one marked as left; an unknown event is
    /// refused by Named instead.
    /// </summary>
    private IsPlayerInEvent.Response IsJoined(Caller caller, IsPlayerInEvent.Request request) =>
        new(caller.Tables.Events.Find(Named(caller, request.EventId).Id, caller.PlayerId) is { HasLeft: false });

    private JoinEventAndLeaderboards.Response Join(Caller caller, JoinEventAndLeaderboards.Request request)
    {
        var contest = Named(caller, request.EventId);
        // An event without boards is refused too, as there would be nothing to be seated on.
        if (!contest.IsRunning(caller.Now) || contest.Boards is [])
            throw Refusal.Conflict("Only a running contest can be joined.");
        caller.Tables.Events.Join(contest.Id, caller.PlayerId, BOARD_SEATS);
        // Join picks the board, so the row is read back to learn its number.
        var board = caller.Tables.Events.Find(contest.Id, caller.PlayerId)!.Board;
        return new(contest.Id, [.. contest.Boards.Select(rule => KeyOf(contest, rule, board))]);
    }

    private LeaveEvent.Response Leave(Caller caller, LeaveEvent.Request request)
    {
        // After the end the row stays, since the others' places depend on it.
        var contest = Named(caller, request.EventId);
        // Removing the row of a running contest also stops TakeScores from entering later scores.
        // A row marked as left makes IsJoined answer false, yet ReadBoards still finds it and
        // shows the final boards.
        if (contest.IsRunning(caller.Now))
            caller.Tables.Events.Remove(contest.Id, caller.PlayerId);
        else
            caller.Tables.Events.MarkLeft(contest.Id, caller.PlayerId);
        return new();
    }

    /// <summary>
    /// Someone without a row gets an empty list, not a refusal.
    /// </summary>
    private GetEventLeaderboards.Response ReadBoards(Caller caller, GetEventLeaderboards.Request request)
    {
        var contest = Named(caller, request.EventId);
        return caller.Tables.Events.Find(contest.Id, caller.PlayerId) is { } member
            ? new([.. contest.Boards.Select(rule => ReadBoard(caller, contest, rule, member.Board))])
            : new([]);
    }

    private Leaderboard ReadBoard(Call call, Occurrence contest, BoardRule rule, int board)
    {
        var (table, key) = (call.Tables.Events, KeyOf(contest, rule, board));
        var players = table
            .OnBoard(contest.Id, board)
            .Select(one => Row(one.PlayerId, one.Nickname, Sent(one, rule.ItemKey), Sent(one, LEVEL)))
            .ToList();
        // The list is used twice, here and in the result, hence the ToList above. The players'
        // highest level is passed on for working out the rivals.
        var highestLevel = players.Max(row => row.Attributes[contest.Attribute(LEVEL)]);
        // Rivals are computed on each read from the contest, the rule, that level and the time;
        // nothing is stored for them here.
        var rivals = Rivals
            .Of(contest, rule, residents.All, highestLevel, call.Now)
            .Select(one => Row(one.Rival.Id, one.Rival.Nickname, one.Score, one.Rival.Level));
        return new(contest.Entry.Number, key, rule.Name, [.. players, .. rivals]);

        // Scores are looked up one by one, so each player on the board costs two calls to
        // GetScore.
        double Sent(EventMember member, string name) => table.GetScore(contest.Id, member.PlayerId, name);

        // The game sorts by the first attribute.
        Score Row(string playerId, string nickname, double score, double level) =>
            new(playerId, nickname, key)
            {
                Attributes = { [contest.Attribute(rule.ItemKey)] = score, [contest.Attribute(LEVEL)] = level },
            };
    }

    private Occurrence Named(Caller caller, int id)
    {
        // Called only for its check, as the id is already known. The texts are compared, so a path
        // with "012" is refused for id 12.
        caller.FromPath("eventId", $"{id}");
        return calendar.Find(id) ?? throw Refusal.NotFound("There is no such event.");
    }
}
