using System.Data.Common;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Microsoft.Extensions.Configuration;

namespace Corvane.Server;

/// <summary>Runs the backend by itself until it is interrupted.</summary>
internal static class Program
{
    private static readonly Dictionary<string, string> s_switches = new()
    {
        ["--data-dir"] = nameof(ServerOptions.DataDirectory),
        ["--content-dir"] = nameof(ServerOptions.ContentDirectory),
        ["--config"] = "Config",
    };

    private static async Task<int> Main(string[] args)
    {
        try
        {
            await using var server = await CorvaneServer.StartAsync(ReadOptions(args));
            var interrupted = new TaskCompletionSource();
            using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
            using var onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
            Console.WriteLine($"Corvane is listening on {server.Address}");
            await interrupted.Task;
            return 0;

            void Stop(PosixSignalContext signal)
            {
                signal.Cancel = true;
                interrupted.TrySetResult();
            }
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
    private static ServerOptions ReadOptions(string[] args)
    {
        var overrides = new ConfigurationBuilder()
            .AddEnvironmentVariables("CORVANE_")
            .AddCommandLine(args, s_switches)
            .Build();
        var configuration = new ConfigurationBuilder();
        if (overrides["Config"] is { } file)
            configuration.AddJsonFile(Path.GetFullPath(file));

        var options = new ServerOptions();
        configuration.AddConfiguration(overrides).Build().Bind(options);
        return options;
    }
}
