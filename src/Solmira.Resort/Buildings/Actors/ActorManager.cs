namespace Solmira.Resort.Buildings.Actors;

/// <summary>The residents by id and by key. The first one stands in for any that is unknown.</summary>
internal sealed class ActorManager
{
    [Inject]
    private readonly ActorPersistence m_persistence = null!;

    private readonly OrderedDictionary<int, IActor> m_actors = [];
    private readonly Dictionary<string, IActor> m_actorsByKey = [];

    public List<IActor> Actors => [.. m_actors.Values];

    /// <exception cref="ArgumentException">Its id or its key is taken.</exception>
    public void RegisterActor(IActor actor)
    {
        m_actors.Add(actor.Id, actor);
        m_actorsByKey.Add(actor.Key, actor);
    }

    public void UnlockActor(int actorId) => m_persistence.UnlockActor(actorId, dispatchEvent: true);

    public IActor? GetActor(int id) => m_actors.GetValueOrDefault(id) ?? StandInFor(id);

    public IActor? GetActorByKey(string key) => m_actorsByKey.GetValueOrDefault(key) ?? StandInFor(key);

    private IActor? StandInFor(object unknown)
    {
        Log.Error($"There's no actor in the persistence with id {unknown}");
        return m_actors.Values.FirstOrDefault();
    }
}
