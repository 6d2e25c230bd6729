using Solmira.Resort.Buildings.Actors.Walking;

namespace Solmira.Resort.Buildings.Actors;

/// <summary>What other features know of the residents.</summary>
internal sealed class ActorService
{
    [Inject]
    private readonly ActorManager m_actorManager = null!;

    [Inject]
    private readonly ActorPersistence m_persistence = null!;

    private readonly Dictionary<int, ActorView> m_actorViews = [];

    public List<IActor> Actors => m_actorManager.Actors;

    public void SetActors(List<Actor> actors)
    {
        foreach (var actor in actors)
        {
            if (actor.IsUnlocked)
                m_persistence.UnlockActor(actor.Id, dispatchEvent: false);
            m_actorManager.RegisterActor(actor);
        }
    }

    public void UnlockActor(int actorId) => m_actorManager.UnlockActor(actorId);

    public bool IsUnlocked(int actorId) =>
        GetActor(actorId) is { } actor && (actor.IsUnlocked || m_persistence.IsUnlocked(actorId));

    public IActor? GetActor(int id) => m_actorManager.GetActor(id);

    public IActor? GetActorByKey(string key) => m_actorManager.GetActorByKey(key);

    public ActorView? GetActorView(int id) => m_actorViews.GetValueOrDefault(id);

    public void RegisterActorView(IActor actor, ActorView view) => m_actorViews[actor.Id] = view;
}
