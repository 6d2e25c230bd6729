using Solmira.Common.Services.Analytics;

namespace Solmira.Resort.Services.Analytics;

/// <summary>
/// Builds the resort's analytics events. This file holds what all of them share. Nothing calls this yet.
/// </summary>
internal static partial class AnalyticsExtensions
{
    private static Parameter Level(int level) => new("userLevel", level);

    private static Parameter[] When(bool condition, params Parameter[] parameters) => condition ? parameters : [];

    private static Parameter[] WhenGiven(string name, string? value) =>
        When(!string.IsNullOrEmpty(value), new Parameter(name, value));

    private static Parameter[] WhenKnown(string name, int value, int least = 0) =>
        When(value >= least, new Parameter(name, value));
}
