namespace Solmira.Resort.Buildings.Actors;

/// <summary>The residents by id and by key. The first one stands in for any that is unknown.</summary>
internal sealed class ActorManager
{
    [Inject]
    private readonly ActorPersistence m_persistence = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private readonly OrderedDictionary<int, IActor> m_actors = [];
    private readonly Dictionary<string, IActor> m_actorsByKey = [];

    public List<IActor> Actors => [.. m_actors.Values];

    /// <summary>The templates that have been asked for.</summary>
    public Dictionary<int, Func<Node>?> TradingPostVisitors { get; } = [];

    /// <exception cref="ArgumentException">Its id or its key is taken.</exception>
    public void RegisterActor(IActor actor)
    {
        m_actors.Add(actor.Id, actor);
        m_actorsByKey.Add(actor.Key, actor);
    }

    public void UnlockActor(int actorId) => m_persistence.UnlockActor(actorId, dispatchEvent: true);

    public IActor? GetActor(int id) => m_actors.GetValueOrDefault(id) ?? StandInFor(id);

    public IActor? GetActorByKey(string key) => m_actorsByKey.GetValueOrDefault(key) ?? StandInFor(key);

    /// <summary>The template of a figure for the trading post's counter.</summary>
    public Func<Node>? GetVisitor3D(int id)
    {
        if (!TradingPostVisitors.TryGetValue(id, out var template))
            TradingPostVisitors[id] = template = m_assetService.GetTradingPostVisitor($"{id}");
        return template;
    }

    private IActor? StandInFor(object unknown)
    {
        Log.Error($"There's no actor in the persistence with id {unknown}");
        return m_actors.Values.FirstOrDefault();
    }
}
