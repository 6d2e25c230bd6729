using System.Collections.Concurrent;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;

namespace Solmira.Game.Tests.Common.Backend;

/// <summary>
/// A web server that notes what it is asked and answers what it is told to, with a chat hub beside it.
/// </summary>
internal sealed class WireServer : IDisposable
{
    /// <summary>An address at which nothing listens.</summary>
    public const string NOWHERE = "http://127.0.0.1:1";

    private readonly WebApplication m_app;

    public WireServer()
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        builder.Services.AddRoutingCore().AddSignalR();
        m_app = builder.Build();
        m_app.MapHub<EchoHub>("/signalr/chat");
        m_app.MapFallback("{**path}", Handle);
        Task.Run(() => m_app.StartAsync()).Wait();
    }

    public string Address => m_app.Urls.First();
    public int Status { get; set; }
    public string Body { get; set; } = "";

    /// <summary>Deals with the next requests, one each, in place of the usual answer.</summary>
    public ConcurrentQueue<RequestDelegate> Mishaps { get; } = new();
    public ConcurrentQueue<Seen> Requests { get; } = new();

    public static Task HangUp(HttpContext http)
    {
        http.Abort();
        return Task.CompletedTask;
    }

    public static Task CutOff(HttpContext http)
    {
        http.Response.ContentLength = 1000;
        return http.Response.WriteAsync("{");
    }

    public static Task Stall(HttpContext http) => Task.Delay(Timeout.Infinite, http.RequestAborted);

    public void Dispose() => Task.Run(async () => await m_app.DisposeAsync()).Wait();

    private async Task Handle(HttpContext http)
    {
        var line = $"{http.Request.Method} {http.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget}";
        var headers = http.Request.Headers.ToDictionary(header => header.Key, header => header.Value.ToString());
        Requests.Enqueue(new Seen(line, headers, await new StreamReader(http.Request.Body).ReadToEndAsync()));
        if (Mishaps.TryDequeue(out var mishap))
        {
            await mishap(http);
            return;
        }

        http.Response.StatusCode = Status;
        http.Response.Headers.ETag = "not-quoted";
        await http.Response.WriteAsync(Body);
    }

    /// <summary>A request as it arrived; <paramref name="Line"/> is its verb and target.</summary>
    public sealed record Seen(string Line, Dictionary<string, string> Headers, string Body);

    /// <summary>Works on raw JSON, so that it sees the very names that the game sends.</summary>
    private sealed class EchoHub : Hub
    {
        public Task JoinChannel(JsonElement data) => Clients.Caller.SendAsync("OnJoinChannel", data);

        public Task LeaveChannel(JsonElement data) => Clients.Caller.SendAsync("OnLeftChannel", data);

        public Task SendMessage(JsonElement data)
        {
            Context.Items["last"] = data.GetProperty("Message").Clone();
            return Clients.Caller.SendAsync("OnReceiveMessage", data);
        }

        public async Task<object?[]> FetchMessages(JsonElement data)
        {
            var channel = data.GetProperty("Channel").GetString();
            if (channel == "drop")
                Context.Abort();
            if (channel is "drop" or "slow")
                await Task.Delay(Timeout.Infinite, Context.ConnectionAborted);
            return [Context.Items["last"]];
        }
    }
}
