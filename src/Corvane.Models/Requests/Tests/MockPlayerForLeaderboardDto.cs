namespace Corvane.Models.Requests.Tests;

/// <summary>
/// Asks for made-up rivals in an event, each attribute between a lower and an upper bound. Nothing calls this yet.
/// </summary>
public sealed record MockPlayerForLeaderboardDto(
    int EventId,
    int NumberOfPlayerToMock,
    Dictionary<string, Tuple<double, double>> AttributesRange
);
