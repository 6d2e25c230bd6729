using System.Text;
using System.Text.RegularExpressions;

namespace Solmira.Game.Cheats;

/// <summary>Writes a log as a text to be pasted into a report.</summary>
internal static partial class LogReport
{
    private static readonly string s_separator = '\n' + new string('-', 27) + '\n';

    [GeneratedRegex("[\n\v\f\r\u0085\u2028\u2029]+")]
    private static partial Regex LineBreaks { get; }

    /// <param name="hasSummary">Whether a list of the errors comes first, if there are any.</param>
    public static string Write(List<SROptions.IndexedEntry> entries, bool hasSummary)
    {
        var text = new StringBuilder("Solmira Tester's Panel Console Log:\n")
            .Append($"Solmira {Runtime.Current.Host.DeviceModel} v{BuildInfo.Version}\n")
            .Append($"{Time.DeviceLocalNow:yyyy-MM-dd HH:mm:ss} Local Time\n\n");
        if (hasSummary && entries.FindAll(indexed => indexed.entry.IsError) is [_, ..] errors)
            Summarise(text, errors);
        foreach (var (index, entry) in entries)
        {
            text.Append(s_separator)
                .Append($"\n#{index} - [{entry.logType.ToUpperInvariant()}]\n\n{entry.message}\n\n");
            foreach (var line in entry.stackTrace)
                text.Append(line).Append('\n');
            text.Append('\n');
        }
        return text.ToString();
    }

    private static void Summarise(StringBuilder text, List<SROptions.IndexedEntry> errors)
    {
        text.Append("Error Summary ").Append('=', 60).Append("\n\n");
        foreach (var (index, entry) in errors)
            text.Append($"#{index} {LineBreaks.Replace(entry.message, "")}\n");
        text.Append("\nEnd Summary ").Append('=', 62).Append("\n\n");
    }
}
