using System.CommandLine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Solmira.Lab.Bench;

/// <summary>The yardstick for starting: a window, an empty web host, one request and SQLite, and then a line of output.</summary>
internal static class BareStack
{
    public const string COMMAND = "bare-stack";

    public static Command CreateCommand()
    {
        var database = new Argument<string>("database");
        var command = new Command(COMMAND) { database };
        command.Hidden = true;
        command.SetAction(result => Run(result.GetRequiredValue(database)));
        return command;
    }

    private static void Run(string database)
    {
        using var window = BenchCommand.OpenWindow();
        window.BeginFrame(window.Size).Clear();
        window.Present();

        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        var host = builder.Build();
        host.Run(http => http.Response.WriteAsync("ready"));
        host.StartAsync().Wait();
        using var client = new HttpClient();
        var answer = client.GetStringAsync(host.Urls.First()).Result;

        using var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = database }.ToString()
        );
        connection.Open();
        Console.WriteLine(answer);
    }
}
