using System.CommandLine;
using System.Data.Common;
using System.Net.Sockets;
using Microsoft.Extensions.Configuration;

namespace Corvane.Server;

/// <summary>Runs the backend by itself until it is interrupted.</summary>
internal static class Program
{
    /// <summary>Each gives the setting of its name, but for the folders.</summary>
    private static readonly Option<string>[] s_settings =
    [
        Option("--urls", "url", "Listen on this IP address and port, or on several with semicolons between"),
        Option("--data-dir", "folder", $"Keep the database here, and not in {new ServerOptions().DataDirectory}"),
        Option("--content-dir", "folder", "Read the content here"),
        Option("--Maintenance:Title", "text", "Stop games at their loading screen with this notice"),
        Option("--Maintenance:Message", "text", "What that notice says"),
        Option("--UpdateRequired", "true|false", "Have games ask for an update"),
        Option("--DebuggerTime", "seconds", "Take players for testers for so long"),
        Option("--DebuggerBuild", "true|false", "Take players for testers without their asking"),
        Option("--HasResidents", "true|false", "Whether simulated residents live here"),
        Option("--HasEvents", "true|false", "Whether the calendar has events"),
        Option("--TrustSocialIds", "true|false", "Let a device move to the account of a social id that it names"),
    ];

    /// <summary>The key, which follows a colon, counts as the first of two arguments.</summary>
    private static readonly Option<string[]> s_remoteSettings = new("--RemoteSettings")
    {
        Description = "As in --RemoteSettings:KEY VALUE: hold this over the content's remote settings",
        HelpName = "value",
        AllowMultipleArgumentsPerToken = true,
        Validators =
        {
            result =>
            {
                if (result.Tokens.Count % 2 != 0)
                    result.AddError("Each --RemoteSettings:KEY needs one value.");
            },
        },
    };

    private static readonly Option<string> s_config = Option("--config", "file", "Read settings from this JSON file");

    internal static Task<int> Main(string[] args)
    {
        var command = new RootCommand("Corvane, the backend and content host of Solmira");
        foreach (var option in (Option[])[.. s_settings, s_remoteSettings, s_config])
            command.Add(option);
        command.SetAction(RunAsync);
        return command
            .Parse(args)
            .InvokeAsync(new InvocationConfiguration { ProcessTerminationTimeout = TimeSpan.FromMinutes(1) });
    }

    private static async Task<int> RunAsync(ParseResult words, CancellationToken interrupted)
    {
        try
        {
            await using var server = await CorvaneServer.StartAsync(ReadOptions(words));
            Console.WriteLine($"Corvane is listening on {server.Address}");
            await Task.Delay(Timeout.Infinite, interrupted).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            return 0;
        }
        catch (Exception e)
            when (e
                    is IOException
                        or UnauthorizedAccessException
                        or InvalidOperationException
                        or InvalidDataException
                        or FormatException
                        or DbException
                        or SocketException
            )
        {
            Console.Error.WriteLine($"Corvane could not start: {e.Message}");
            return 1;
        }
    }

    /// <summary>The command line holds over CORVANE_* variables, and those over the file named by --config.</summary>
    private static ServerOptions ReadOptions(ParseResult words)
    {
        var given = s_settings
            .Where(option => words.GetResult(option) is not null)
            .ToDictionary(option => SettingOf(option.Name), words.GetValue);
        foreach (var pair in words.GetValue(s_remoteSettings)?.Chunk(2) ?? [])
            given[$"{nameof(ServerOptions.RemoteSettings)}:{pair[0]}"] = pair[1];

        var configuration = new ConfigurationBuilder();
        if (words.GetValue(s_config) is { } file)
            configuration.AddJsonFile(Path.GetFullPath(file));
        var options = new ServerOptions();
        configuration.AddEnvironmentVariables("CORVANE_").AddInMemoryCollection(given).Build().Bind(options);
        return options;
    }

    private static string SettingOf(string option) =>
        option switch
        {
            "--data-dir" => nameof(ServerOptions.DataDirectory),
            "--content-dir" => nameof(ServerOptions.ContentDirectory),
            _ => option.TrimStart('-'),
        };

    private static Option<string> Option(string name, string value, string description) =>
        new(name) { HelpName = value, Description = description };
}
