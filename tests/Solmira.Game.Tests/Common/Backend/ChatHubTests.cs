using System.Collections.Concurrent;
using Corvane.SDK;
using Pellisk.SignalR.Chat;
using Pellisk.SignalR.Client;

namespace Solmira.Game.Tests.Common.Backend;

public sealed class ChatHubTests : BackendTest, IChatHubClient
{
    private readonly ChatHubController m_chat = new();
    private readonly List<string> m_events = [];
    private readonly ConcurrentQueue<object> m_heard = new();

    [Fact]
    public void AChatRunsFromJoiningToDisconnecting()
    {
        Init(Serve().Address);
        Connect();
        Assert.Equal(HubState.Connected, m_chat.State);
        Assert.Throws<InvalidOperationException>(Connect);

        var message = new ChatMessage(
            Guid.Parse("00000000-0000-0000-0000-000000000001"),
            "guild",
            "p1",
            "Ahoy",
            Time.DeviceUtcNow,
            "text"
        );
        Sent(m_chat.Hub!.JoinChannel(new("guild")));
        Sent(m_chat.Hub.SendMessage(new(message)));
        Sent(m_chat.Hub.LeaveChannel(new("guild")));
        Assert.Equal([message], Fetch<ChatMessage[]>("guild"));
        RunUntil(() => m_heard.Count == 3);
        Assert.Equal(["joined guild", message, "left guild"], m_heard);

        m_chat.Disconnect();
        RunUntil(() => m_chat.State == HubState.Initial);
        Assert.Equal(["connected", "success", "disconnected"], m_events);
    }

    [Fact]
    public void ADroppedConnectionIsLostOnceAndCanBeMadeAgain()
    {
        Init(Serve().Address);
        Connect();

        m_chat.Hub!.FetchMessages(new("drop", default)).On(() => { }, _ => { });
        RunUntil(() => m_chat.State == HubState.Initial);
        Connect();

        Assert.Equal(["connected", "success", "lost", "connected", "success"], m_events);
    }

    [Fact]
    public void ACallWithoutAnAnswerIsCancelled()
    {
        Init(Serve().Address);
        Connect();
        ChatHub.Timeout = TimeSpan.FromMilliseconds(50);

        Fetch<TaskCanceledException>("slow");

        Assert.Equal(HubState.Connected, m_chat.State);
    }

    [Fact]
    public void AFailedConnectCanBeTriedAgain()
    {
        Init(WireServer.NOWHERE);
        Connect();
        Connect();

        Assert.Equal(["failed", "failed"], m_events);
        Assert.Throws<InvalidOperationException>(() => m_chat.Init(this, "/again"));
    }

    [Fact]
    public void TaskResultsArriveLaterInOrderAndDespiteACallbackThatThrows()
    {
        Game.MakeCurrent();
        Task.CompletedTask.On(() => throw new InvalidOperationException(), _ => m_events.Add("wrong"));
        Task.FromResult("result").On(m_events.Add, _ => m_events.Add("wrong"));
        Task.FromException(new IOException("failure")).On(() => m_events.Add("wrong"), e => m_events.Add(e.Message));
        Assert.Empty(m_events);

        Game.Step(0.02);

        Assert.Equal(["result", "failure"], m_events);
    }

    Task IChatHubClient.OnJoinChannel(OnJoinChannelData data) => Hear("joined " + data.Channel);

    Task IChatHubClient.OnLeftChannel(OnLeftChannelData data) => Hear("left " + data.Channel);

    Task IChatHubClient.OnReceiveMessage(OnReceiveMessageData data) => Hear(data.Message);

    private Task Hear(object call)
    {
        m_heard.Enqueue(call);
        return Task.CompletedTask;
    }

    private void Init(string address)
    {
        ConnectTo(address + "/a/path/that/the/hub/replaces");
        m_chat.Init(this, "/signalr/chat");
        m_chat.OnConnected += () => m_events.Add("connected");
        m_chat.OnDisconnected += () => m_events.Add("disconnected");
        m_chat.OnConnectionLost += () => m_events.Add("lost");
    }

    private void Connect() =>
        m_events.Add(Outcome<string>((ok, fail) => m_chat.Connect(() => ok("success"), _ => fail("failed"))));

    private void Sent(Task call) => Outcome<string>((ok, fail) => call.On(() => ok("sent"), fail));

    private T Fetch<T>(string channel) =>
        Outcome<T>((ok, fail) => m_chat.Hub!.FetchMessages(new(channel, default)).On(ok, fail));
}
