using System.CommandLine;
using Microsoft.AspNetCore.SignalR;
using Solmira.Lab.Bench;
using Solmira.Lab.Crashing;

namespace Solmira.Lab.Crowding;

/// <summary>The lab's <c>crowd</c>: lets many players loose on a server of their own, on this machine.</summary>
internal static class CrowdCommand
{
    private const int MOST_PLAYERS = 1000;
    private const int MOST_SECONDS = 600;

    public static Command Create()
    {
        var players = NumberOptions.Whole("--players", $"How many, up to {MOST_PLAYERS}", 200);
        var seconds = NumberOptions.Whole("--seconds", $"How long they play, up to {MOST_SECONDS}", 60);
        var seed = NumberOptions.Whole("--seed", "Seed what they do", 1);
        var command = new Command("crowd", "Let many players share a server. The first race takes a minute to start.")
        {
            players,
            seconds,
            seed,
        };
        command.SetAction(result =>
            Run(
                Math.Clamp(result.GetValue(players), 1, MOST_PLAYERS),
                TimeSpan.FromSeconds(Math.Clamp(result.GetValue(seconds), 1, MOST_SECONDS)),
                result.GetValue(seed)
            )
        );
        return command;
    }

    private static int Run(int players, TimeSpan duration, int seed)
    {
        var folder = Directory.CreateTempSubdirectory("solmira-crowd-");
        try
        {
            using var server = new ServerProcess(folder.FullName);
            var ratio = new Crowd(server.Address, players, duration, seed).Run().GetAwaiter().GetResult();
            CrashCommand.Require(server.Errors == "", $"The server complains: {server.Errors}");
            var figure = new Figure("crowd_save_ratio", ratio) { AtMost = 10 };
            Console.WriteLine(figure);
            return figure.Holds ? 0 : 1;
        }
        catch (Exception error) when (error is DriverException or HttpRequestException or HubException)
        {
            Console.Error.WriteLine($"FAILED: {error.Message}");
            return 1;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
