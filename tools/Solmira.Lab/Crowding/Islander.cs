using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using Corvane.Models;
using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Pellisk.SignalR.Chat;
using Solmira.Lab.Bench;

namespace Solmira.Lab.Crowding;

/// <summary>A player without a game, who speaks to the server as a game does.</summary>
/// <param name="saves">Takes how long each save took, up to its answer.</param>
internal sealed class Islander(Uri server, Timings saves) : IAsyncDisposable
{
    private const int RECORDS_A_SAVE = 6;

    /// <summary>The size of a resort's usual record.</summary>
    private static readonly string s_filling = new('x', 2000);

    private static readonly HttpClient s_http = new(new SocketsHttpHandler { UseProxy = false });

    private readonly string m_deviceId = Guid.NewGuid().ToString("N");
    private HubConnection? m_chat;
    private int m_saveCount;
    private int m_contest;
    private AttributeItem m_score = new();

    public string Id { get; private set; } = "";

    /// <summary>The chat's lines in the order of their coming.</summary>
    public ConcurrentQueue<Guid> Heard { get; } = [];

    public async Task LogIn() => Id = (await Ask(new LoginPlayer.Request("English", "Lab"))).Player!.PlayerId;

    /// <exception cref="DriverException">The server refused, or failed.</exception>
    public async Task<T> Ask<T>(CorvaneRequest<T> request)
        where T : CorvaneResponse => await Try(request) ?? throw new DriverException($"The server refused {request}.");

    /// <returns>Null if the server refused, as when another player was quicker.</returns>
    /// <exception cref="DriverException">The server failed.</exception>
    public async Task<T?> Try<T>(CorvaneRequest<T> request)
        where T : CorvaneResponse
    {
        using var message = new HttpRequestMessage(request.GetHttpMethod(), new Uri(server, request.GetEndPoint()))
        {
            Content = new StringContent(Wire.Write(request)),
            Headers = { { Wire.DEVICE_HEADER, m_deviceId }, { Wire.PLAYER_HEADER, Id } },
        };
        using var answer = await s_http.SendAsync(message);
        if (answer.StatusCode >= HttpStatusCode.InternalServerError)
            throw new DriverException($"The server answers {answer.StatusCode} to {request}.");
        return answer.IsSuccessStatusCode ? Wire.ReadEnvelope<T>(await answer.Content.ReadAsStringAsync()) : null;
    }

    public Task Save() => Save([]);

    /// <summary>The server refuses all contests but the running one.</summary>
    public async Task JoinContest()
    {
        foreach (var contest in (await Ask(new GetStaticRange.Request())).Events)
            if (await Try(new JoinEventAndLeaderboards.Request(contest.Id)) is not null)
                m_contest = contest.Id;
        m_score = new() { PlayerId = Id, Name = (await ReadScore()).Key };
    }

    /// <summary>A score travels with a save.</summary>
    public Task Score()
    {
        m_score.Value += 5;
        return Save([m_score]);
    }

    /// <summary>Whether the server has every record as it was last saved, and the score.</summary>
    public async Task<bool> HasAll()
    {
        var records = (await Ask(new SyncGetInfo.Request())).Persistences;
        var isSaved = m_saveCount == 0 || records.Length == RECORDS_A_SAVE;
        return isSaved && records.All(IsLatest) && (await ReadScore()).Value == m_score.Value;
    }

    public async Task JoinChat(string channel)
    {
        m_chat = new HubConnectionBuilder()
            .WithUrl(
                new Uri(server, "signalr/chat"),
                http =>
                {
                    http.Proxy = new WebProxy();
                    http.Headers[Wire.DEVICE_HEADER] = m_deviceId;
                    http.Headers[Wire.PLAYER_HEADER] = Id;
                }
            )
            .AddJsonProtocol(json => json.PayloadSerializerOptions.PropertyNamingPolicy = null)
            .Build();
        m_chat.On<OnReceiveMessageData>(
            nameof(IChatHubClient.OnReceiveMessage),
            data => Heard.Enqueue(data.Message.Id)
        );
        await m_chat.StartAsync();
        await m_chat.InvokeAsync(nameof(IChatHub.JoinChannel), new JoinChannelData(channel));
    }

    /// <returns>The line's id, once the hub has taken it.</returns>
    public async Task<Guid> Say(string channel, string text)
    {
        var line = new ChatMessage(Guid.NewGuid(), channel, Id, text, default, "user");
        await m_chat!.InvokeAsync(nameof(IChatHub.SendMessage), new SendMessageData(line));
        return line.Id;
    }

    public ValueTask DisposeAsync() => m_chat?.DisposeAsync() ?? default;

    private bool IsLatest(PersistenceItem record) => record.Value == $"{m_saveCount} {s_filling}";

    private async Task Save(AttributeItem[] scores)
    {
        var value = $"{++m_saveCount} {s_filling}";
        var records = Enumerable
            .Range(1, RECORDS_A_SAVE)
            .Select(record => new PersistenceItem($"record {record}", value));
        var start = Stopwatch.GetTimestamp();
        await Ask(new SyncSaveProgress.Request(null, [.. records], scores, ForceSave: false));
        lock (saves)
            saves.AddSince(start);
    }

    /// <summary>What the contest ranks by, and the player's figure.</summary>
    private async Task<KeyValuePair<string, double>> ReadScore() =>
        (await Ask(new GetEventLeaderboards.Request(m_contest)))
            .Leaderboards[0]
            .Scores.Single(row => row.PlayerId == Id)
            .Attributes.First();
}
