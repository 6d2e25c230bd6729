using Solmira.Resort.Buildings.Actors.Walking;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>Lends guests to attractions. A guest joins the pool when switched off, and leaves it when switched on.</summary>
internal sealed class AttractionCharacterService
{
    [Inject]
    private readonly Actor3DSpawnManager m_actor3DSpawnManager = null!;

    private readonly List<ActorView> m_availableCharacters = [];

    public ActorView GetCharacter()
    {
        m_availableCharacters.RemoveAll(static guest => guest.IsDestroyed);
        return m_availableCharacters.FirstOrDefault()
            ?? m_actor3DSpawnManager.GetRandomNewCharacter(isAttractionCharacter: true);
    }

    public void AddInPool(ActorView guest) => m_availableCharacters.Add(guest);

    public void RemoveFromPool(ActorView guest) => m_availableCharacters.Remove(guest);
}
