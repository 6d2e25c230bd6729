namespace Solmira.Engine.Input;

/// <summary>The raycasters and colliders of one game that are switched on.</summary>
internal sealed class Raycasters
{
    private readonly List<Raycaster> m_raycasters = [];
    private readonly List<RaycastHit> m_hits = [];
    private readonly List<RaycastHit> m_ownHits = [];

    public List<Collider> Colliders { get; } = [];

    /// <summary>While set, nothing outside this tree is found.</summary>
    public Node? Only { get; set; }

    public void Add(Raycaster raycaster) => m_raycasters.Add(raycaster);

    public void Remove(Raycaster raycaster) => m_raycasters.Remove(raycaster);

    /// <summary>Nothing beyond the window, where a screen no longer covers the world.</summary>
    public RaycastHit? First(Vector2 screenPoint)
    {
        if (!new Rect(Vector2.Zero, Runtime.Current.ScreenSize).Contains(screenPoint))
            return null;
        All(screenPoint, m_hits);
        return m_hits.Count > 0 ? m_hits[0] : null;
    }

    public void All(Vector2 screenPoint, List<RaycastHit> hits)
    {
        hits.Clear();
        foreach (var raycaster in m_raycasters)
        {
            // A list of its own, so that one raycaster's filter never drops another's hits.
            m_ownHits.Clear();
            if (raycaster.IsActiveAndEnabled)
                raycaster.Raycast(screenPoint, m_ownHits);
            hits.AddRange(m_ownHits);
        }
        if (Only is not null)
            hits.RemoveAll(hit => !hit.Node.IsWithin(Only));

        // An insertion sort: stable, free of allocation, and the list is short.
        for (var i = 1; i < hits.Count; i++)
        for (var at = i; at > 0 && hits[at].IsInFrontOf(hits[at - 1]); at--)
            hits.Reverse(at - 1, 2);
    }
}
