namespace Solmira.Common.Core;

// Times as the player reads them, and as timestamps.
public static partial class Extensions
{
    private static readonly DateTime s_epoch = new(1970, 1, 1);

    /// <summary>"1h2m", "2m5s" or "59s".</summary>
    public static string FormatTime(float seconds) =>
        (int)seconds switch
        {
            >= 3600 and var whole => $"{whole / 3600}h{whole / 60 % 60}m",
            >= 60 and var whole => $"{whole / 60}m{whole % 60}s",
            var whole => $"{whole % 60}s",
        };

    /// <summary>The two largest units, the second with two digits: "1d05h", "3m07s", "40s".</summary>
    public static string FormatTimeWithZeros(this TimeSpan span, bool spaceBetweenTime = false)
    {
        var gap = spaceBetweenTime ? " " : "";
        return span switch
        {
            { Days: >= 1 } => $"{span.Days}d{gap}{span.Hours:00}h",
            { Hours: >= 1 } => $"{span.Hours}h{gap}{span.Minutes:00}m",
            { Minutes: >= 1 } => $"{span.Minutes}m{gap}{span.Seconds:00}s",
            _ => $"{span.Seconds}s",
        };
    }

    /// <summary>The largest unit alone.</summary>
    public static string FormatTimeWithoutZeros(this TimeSpan span) =>
        span switch
        {
            { Days: >= 1 } => $"{span.Days}d",
            { Hours: >= 1 } => $"{span.Hours}h",
            { Minutes: >= 1 } => $"{span.Minutes}m",
            _ => $"{span.Seconds}s",
        };

    /// <summary>How long something takes: the two largest units, without a second one that is zero: "1m30s", "2h".</summary>
    public static string FormatLength(this TimeSpan span) =>
        span is { Days: >= 1, Hours: 0 } or { Days: 0, Hours: >= 1, Minutes: 0 } or { Days: 0, Hours: 0, Seconds: 0 }
            ? span.FormatTimeWithoutZeros()
            : span.FormatTimeWithZeros();

    public static string FormatTimeTotalHours(this TimeSpan span) => $"{span.Hours + span.Days * 24}h";

    /// <summary>The largest units that are not zero, as many as asked for and days in any case: "1d 5m".</summary>
    public static string ToDisplayableDateTimeRelevantParts(this TimeSpan span, int relevantParts, bool useSpace = true)
    {
        var text = "";
        var left = relevantParts == 0 ? 1 : relevantParts;
        ReadOnlySpan<(int, char)> parts =
        [
            (span.Days, 'd'),
            (span.Hours, 'h'),
            (span.Minutes, 'm'),
            (span.Seconds, 's'),
        ];
        foreach (var (value, suffix) in parts)
        {
            if (value <= 0 || (left <= 0 && suffix != 'd'))
                continue;
            text = AddToTimeText(text, value, suffix, useSpace);
            left--;
        }
        return text;
    }

    public static string ToDisplayableDateTimeRelevantParts(double milliseconds, int relevantParts) =>
        TimeSpan.FromMilliseconds(Math.Round(milliseconds)).ToDisplayableDateTimeRelevantParts(relevantParts);

    public static string AddToTimeText(string text, int value, char suffix, bool useSpace) =>
        $"{text}{(useSpace && text != "" ? " " : "")}{value}{suffix}";

    /// <summary>Milliseconds since 1970.</summary>
    public static long ToTimestamp(this DateTime dateTime) => (long)(dateTime - s_epoch).TotalMilliseconds;

    public static DateTime ToDateTime(this long timestamp) => s_epoch.AddMilliseconds(timestamp);

    public static float MillisecondsToSeconds(long milliseconds) => milliseconds * 0.001f;

    public static long SecondsToMilliseconds(float seconds) => (long)(seconds * 1000f);
}
