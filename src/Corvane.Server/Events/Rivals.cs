using Corvane.Server.Island;

namespace Corvane.Server.Events;

/// <summary>
/// The residents who fill a board. Who they are and what they score follows from the occurrence, the clock and the highest
/// level on the board.
/// </summary>
internal static class Rivals
{
    private const int COUNT = 19;

    /// <summary>How many times a rival plays during a contest.</summary>
    private const int SESSIONS = 18;

    /// <summary>Above 1, most rivals end nearer to the lowest score than to the highest.</summary>
    private const double SKEW = 1.6;

    /// <summary>Between these levels players come to earn twice as much, and so do their rivals.</summary>
    private const double SEASONED_LEVEL = 15;
    private const double TOP_LEVEL = 25;

    private static readonly TimeSpan s_finalRest = TimeSpan.FromHours(1);

    public static IEnumerable<(Resident Rival, long Score)> Of(
        Occurrence contest,
        BoardRule board,
        IEnumerable<Resident> residents,
        double level,
        DateTime now
    )
    {
        var pace = 1 + Math.Clamp((level - SEASONED_LEVEL) / (TOP_LEVEL - SEASONED_LEVEL), 0, 1);
        return residents
            .OrderBy(resident => Luck(contest.Id, resident.Number, 0))
            .Take(COUNT)
            .Select((rival, band) => (rival, (long)Math.Round(pace * ScoreOf(contest, board, rival, band, now))));
    }

    private static double ScoreOf(Occurrence contest, BoardRule board, Resident rival, int band, DateTime now)
    {
        // Each has a band of its own, so that every contest is about as hard as the last.
        var strength = Math.Pow((band + Luck(contest.Id, rival.Number, 1)) / COUNT, SKEW);
        var final = double.Lerp(board.LowestRivalScore, board.HighestRivalScore, strength);
        return final * ShareEarned(contest, rival, now);
    }

    /// <summary>
    /// From 0 to 1, in stretches of play of uneven worth at uneven times. The first is over at the start, so no board is blank.
    /// </summary>
    private static double ShareEarned(Occurrence contest, Resident rival, DateTime now)
    {
        var (elapsed, span) = (now - contest.Start, contest.End - s_finalRest - contest.Start);
        var stretch = span / SESSIONS;
        var (earned, total) = (0.0, 0.0);
        for (var session = 0; session < SESSIONS; session++)
        {
            var gain = 0.1 + Math.Pow(Luck(contest.Id, rival.Number, 2 + 2 * session), 2);
            var start = session == 0 ? -stretch : (span - stretch) * Luck(contest.Id, rival.Number, 3 + 2 * session);
            total += gain;
            earned += gain * Math.Clamp((elapsed - start) / stretch, 0, 1);
        }
        return earned / total;
    }

    /// <summary>A number from 0 to below 1 that is the same on every machine and in every run.</summary>
    private static double Luck(int contest, int rival, int draw)
    {
        var bits = ((ulong)contest << 32 | (uint)(rival << 8 | draw)) * 0x9E3779B97F4A7C15;
        bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
        return ((bits ^ bits >> 31) >> 11) / (double)(1UL << 53);
    }
}
