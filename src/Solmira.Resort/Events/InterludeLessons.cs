using Solmira.Common.Tutorial;

namespace Solmira.Resort.Events;

/// <summary>The short lessons that the contests' interludes name.</summary>
internal static class InterludeLessons
{
    public static IEnumerable<Tutorial> All() => [Briefing("tea_fair_briefing"), Briefing("blossom_festival_briefing")];

    /// <summary>Its lines lie along the bottom edge, clear of the icon that they speak of.</summary>
    private static Tutorial Briefing(string name) =>
        new(name, [new DialogTutorialStep($"lesson.{name}", AnchorPoint.Bottom, new Vector2(0, 110))]);
}
