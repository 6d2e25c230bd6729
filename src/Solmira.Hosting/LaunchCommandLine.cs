using System.CommandLine;
using System.CommandLine.Parsing;

namespace Solmira.Hosting;

/// <summary>The command-line form of <see cref="LaunchOptions"/>.</summary>
public sealed class LaunchCommandLine
{
    private const int SHORTEST_SIDE = 200;
    private const int LONGEST_SIDE = 8192;

    private readonly Option<Int2?> m_size = SizeOption();
    private readonly Option<string> m_dataDir = new("--data-dir")
    {
        Description = "Keep all stored data in this folder",
        HelpName = "folder",
    };
    private readonly Option<int?> m_seed = new("--seed")
    {
        Description = "Seed the game's random numbers",
        HelpName = "number",
        CustomParser = result =>
            int.TryParse(result.Tokens[0].Value, out var seed)
                ? seed
                : Refuse<int?>(result, "--seed is a whole number."),
    };
    private readonly Option<Uri?> m_server = new("--server")
    {
        Description = "Use this backend instead of starting one",
        HelpName = "url",
        CustomParser = ParseServer,
    };

    private readonly Option<bool> m_tester = new("--tester")
    {
        Description = "Grant yourself the tester's panel, unless --server is given",
    };

    /// <summary>Adds the options to a command.</summary>
    public LaunchCommandLine(Command command)
    {
        foreach (var option in (Option[])[m_dataDir, m_server, m_seed, m_size, m_tester])
            command.Options.Add(option);
    }

    public static Option<Int2?> SizeOption() =>
        new("--size")
        {
            Description = "The size of the picture, such as 1280x720",
            HelpName = "WxH",
            CustomParser = result =>
                ParseSize(result.Tokens[0].Value)
                ?? Refuse<Int2?>(result, $"--size is WIDTHxHEIGHT, each from {SHORTEST_SIDE} to {LONGEST_SIDE}."),
        };

    public static Int2? ParseSize(string text) =>
        text.Split('x') is [var width, var height] && ParseSide(width) is { } x && ParseSide(height) is { } y
            ? new Int2(x, y)
            : null;

    public LaunchOptions Read(ParseResult result) =>
        new()
        {
            DataDir = result.GetValue(m_dataDir),
            Seed = result.GetValue(m_seed),
            Size = result.GetValue(m_size),
            Server = result.GetValue(m_server),
            IsTester = result.GetValue(m_tester),
        };

    private static int? ParseSide(string text) =>
        int.TryParse(text, out var side) && side is >= SHORTEST_SIDE and <= LONGEST_SIDE ? side : null;

    private static Uri? ParseServer(ArgumentResult result) =>
        Uri.TryCreate(result.Tokens[0].Value, UriKind.Absolute, out var url) && url.Scheme is "http" or "https"
            ? url
            : Refuse<Uri>(result, "--server is an http or https address, such as http://127.0.0.1:5000.");

    private static T? Refuse<T>(ArgumentResult result, string reason)
    {
        result.AddError(reason);
        return default;
    }
}
