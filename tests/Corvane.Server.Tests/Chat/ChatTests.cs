using System.Collections.Concurrent;
using System.Net;
using System.Text.Json;
using Corvane.Server.Tests.Api;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Pellisk.SignalR.Chat;

namespace Corvane.Server.Tests.Chat;

public sealed class ChatTests : ServerTest
{
    private readonly TestDevice m_leader;
    private readonly TestDevice m_member;
    private readonly string m_guild;

    public ChatTests()
    {
        (m_leader, m_member) = (NewPlayer(), NewPlayer());
        m_guild = m_leader.FoundGuild("Seagulls", m_member);
    }

    private string Channel => "channel_" + m_guild;

    [Fact]
    public async Task ALineIsStoredOnceWithTheServersTimeAndDeliveredWheneverItIsSent()
    {
        await using var leader = await Join(m_leader);
        await using var member = await Join(m_member);
        var first = Line(m_leader, "first");

        await leader.Send(first);
        Clock.Now += TimeSpan.FromMinutes(1);
        await leader.Send(first);
        await member.Send(Line(m_member, "second"));

        Assert.Equal(["first", "first", "second"], await leader.Heard());
        Assert.Equal(["first", "first", "second"], await member.Heard());
        Assert.Equal(["first", "second"], (await member.Fetch(default)).Select(line => line.Content));
        Assert.Equal(Clock.Now, Assert.Single(await member.Fetch(Clock.Now)).TimeStamp);
    }

    [Fact]
    public async Task ForgeriesAndStrangersAreRefusedAndLeaveNoTrace()
    {
        var outsider = NewPlayer();
        await using var leader = await Join(m_leader);
        await using var member = await Join(m_member);
        await using var stranger = await Connect(outsider);
        var genuine = Line(m_leader, "genuine");
        await leader.Send(genuine);

        Func<Task>[] attempts =
        [
            stranger.Join,
            () => stranger.Fetch(default),
            () => stranger.Send(Line(outsider, "hello")),
            () => stranger.Send(News(outsider, "leave", outsider)),
            () => member.Send(Line(m_leader, "in another's name")),
            () => member.Send(Line(m_member, "under another's id") with { Id = genuine.Id }),
            () => member.Send(Line(m_member, new string('x', 3000))),
            () => member.Send(Line(m_member, "no body") with { Type = "system" }),
            () => member.Send(News(m_member, "leave", m_leader) with { Type = "other" }),
            () => member.Send(News(m_member, "leave", m_leader)),
            () => member.Send(News(m_member, "leave", m_member)),
            () => member.Send(News(m_member, "join", outsider)),
            () => member.Send(News(m_member, "transfer", m_member)),
            () => leader.Send(News(m_leader, "leave", m_member)),
        ];
        foreach (var attempt in attempts)
            await Assert.ThrowsAsync<HubException>(attempt);
        await leader.Send(genuine);

        Assert.Single(await leader.Fetch(default));
        Assert.Equal(["genuine", "genuine"], await member.Heard());
        Assert.Empty(await stranger.Heard());
        outsider.PlayerId = m_leader.PlayerId;
        var refusal = await Assert.ThrowsAsync<HttpRequestException>(() => Connect(outsider));
        Assert.Equal(HttpStatusCode.Unauthorized, refusal.StatusCode);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task WhoeverHasGoneSharesOneLastLine(bool isExpelled)
    {
        await using var leader = await Join(m_leader);
        await using var member = await Join(m_member);
        var (device, teller) = isExpelled ? (m_leader, leader) : (m_member, member);
        device.Call(new LeaveGuild.Request(m_guild, m_member.PlayerId));
        var farewell = News(device, "leave", m_member);

        await leader.Send(Line(m_leader, "behind their back"));
        await teller.Send(farewell);
        await Assert.ThrowsAsync<HubException>(() => teller.Send(News(device, "leave", m_member)));
        await Assert.ThrowsAsync<HubException>(() => member.Send(Line(m_member, "one more thing")));
        await Assert.ThrowsAsync<HubException>(() => member.Fetch(default));

        Assert.Equal([farewell.Content], await member.Heard());
        Assert.Equal(["behind their back", farewell.Content], await leader.Heard());
        m_member.Call(new JoinGuild.Request(m_guild));
        Assert.DoesNotContain(await member.Fetch(default), line => line.Id == farewell.Id);
    }

    [Fact]
    public async Task WhoeverHasHandedOverMaySaySo()
    {
        await using var former = await Join(m_leader);
        m_leader.Call(new TransferGuild.Request(m_guild, m_member.PlayerId));

        await former.Send(News(m_leader, "transfer", m_member));
        await Assert.ThrowsAsync<HubException>(() => former.Send(News(m_leader, "join", m_member)));

        Assert.Single(await former.Heard());
    }

    [Fact]
    public async Task NoCallFailsOnNonsense()
    {
        await using var member = await Join(m_member);
        var samples = new SampleRequests(("Channel", Channel), ("Sender", m_member.PlayerId), ("Type", "system"));
        var calls =
            from method in typeof(IChatHub).GetMethods()
            from argument in Nonsense
                .In(Wire.Write(samples.Make(method.GetParameters()[0].ParameterType)))
                .Append("null")
            where !argument.Contains(@"\ud800") // The client's own protocol refuses half a surrogate pair.
            select (method.Name, argument);
        foreach (var (method, argument) in calls)
            Assert.False(await member.MakesFail(method, argument), $"{method} {argument}");
    }

    private ChatMessage Line(TestDevice sender, string content) =>
        new(Guid.NewGuid(), Channel, sender.PlayerId, content, DateTime.UnixEpoch, "user");

    private ChatMessage News(TestDevice sender, string kind, TestDevice subject) =>
        Line(sender, $$"""{"playerId":"{{subject.PlayerId}}","messageType":"{{kind}}"}""") with
        {
            Type = "system",
        };

    private async Task<Chatter> Connect(TestDevice device)
    {
        var connection = new HubConnectionBuilder()
            .WithUrl(
                device.Address + "/signalr/chat",
                http =>
                {
                    http.Proxy = new WebProxy();
                    http.Headers[Wire.DEVICE_HEADER] = device.Id;
                    http.Headers[Wire.PLAYER_HEADER] = device.PlayerId;
                }
            )
            .Build();
        var chatter = new Chatter(connection, Channel);
        await connection.StartAsync();
        return chatter;
    }

    private async Task<Chatter> Join(TestDevice device)
    {
        var chatter = await Connect(device);
        await chatter.Join();
        return chatter;
    }

    /// <summary>Unlike the game, it waits for each call's outcome.</summary>
    private sealed class Chatter : IAsyncDisposable
    {
        private readonly ConcurrentQueue<string> m_heard = [];
        private readonly SemaphoreSlim m_caughtUp = new(0);
        private readonly HubConnection m_connection;
        private readonly string m_channel;

        public Chatter(HubConnection connection, string channel)
        {
            (m_connection, m_channel) = (connection, channel);
            connection.On<OnReceiveMessageData>("OnReceiveMessage", data => m_heard.Enqueue(data.Message.Content));
            connection.On<OnLeftChannelData>("OnLeftChannel", _ => m_caughtUp.Release());
        }

        public Task Join() => m_connection.InvokeAsync("JoinChannel", new JoinChannelData(m_channel));

        public Task Send(ChatMessage message) => m_connection.InvokeAsync("SendMessage", new SendMessageData(message));

        public Task<ChatMessage[]> Fetch(DateTime since) =>
            m_connection.InvokeAsync<ChatMessage[]>("FetchMessages", new FetchMessagesData(m_channel, since));

        /// <summary>Whether the hub breaks off in place of answering or refusing.</summary>
        public async Task<bool> MakesFail(string method, string argument)
        {
            try
            {
                await m_connection.InvokeAsync(method, JsonDocument.Parse(argument).RootElement);
                return false;
            }
            catch (HubException refusal)
            {
                return refusal.Message.StartsWith("An unexpected") && !refusal.Message.Contains(nameof(HubException));
            }
        }

        /// <summary>All lines so far: the hub's answer to a call comes behind them.</summary>
        public async Task<string[]> Heard()
        {
            await m_connection.InvokeAsync("LeaveChannel", new LeaveChannelData("none"));
            await m_caughtUp.WaitAsync();
            return [.. m_heard];
        }

        public ValueTask DisposeAsync() => m_connection.DisposeAsync();
    }
}
