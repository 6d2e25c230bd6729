using Newtonsoft.Json;

namespace Solmira.Resort.Buildings.Actors;

internal sealed record ActorUnlockedSignal(int ActorId);

[StoredAs("ActorPersistence")]
internal sealed class ActorPersistence : BasePersistable<ActorPersistence>
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [JsonProperty]
    private readonly HashSet<int> m_unlockedActors = [];

    public IReadOnlySet<int> UnlockedActors => m_unlockedActors;

    public bool IsUnlocked(int actorId) => m_unlockedActors.Contains(actorId);

    public void UnlockActor(int actorId, bool dispatchEvent)
    {
        m_unlockedActors.Add(actorId);
        IsDirty = true;
        if (dispatchEvent)
            m_signalBus.Fire(new ActorUnlockedSignal(actorId));
    }
}
