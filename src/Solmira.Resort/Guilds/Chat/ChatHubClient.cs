/*
 * Receives the hub's calls and turns a delivered message into an OnReceiveMessageSignal, fired
 * from a queued action instead of inside the hub's call; news of others joining or leaving is
 * dropped.
 */
using Pellisk.SignalR.Chat;

namespace Solmira.Resort.Guilds.Chat;

/// <summary>Brings what the hub delivers to the game's thread.</summary>
internal sealed class ChatHubClient(SignalBus signalBus) : IChatHubClient
{
    private readonly ActionQueue m_queue = ActionQueue.Init();

    public Task OnJoinChannel(OnJoinChannelData data) => Task.CompletedTask;

    public Task OnLeftChannel(OnLeftChannelData data) => Task.CompletedTask;

    public Task OnReceiveMessage(OnReceiveMessageData data)
    {
        m_queue.EnqueueAction(() => signalBus.Fire(new OnReceiveMessageSignal(data.Message)));
        return Task.CompletedTask;
    }
}
