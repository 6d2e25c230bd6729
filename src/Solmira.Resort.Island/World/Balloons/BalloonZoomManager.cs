using Solmira.Common.UI.Placing;
using Solmira.Resort.Loading;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.World.Balloons;

/// <summary>Keeps balloons readable: the farther the camera, the larger they are in the world.</summary>
internal sealed class BalloonZoomManager : IOnLoadComplete, IOnFriendLoadComplete, IWorldSigns
{
    private const float MINIMUM_SIZE = 1;
    private const float MAXIMUM_SIZE = 1.7f;

    [Inject]
    private readonly TouchCamera m_touchCamera = null!;

    [Inject]
    private readonly Camera m_camera = null!;

    private readonly List<Node> m_ballons = [];
    private readonly List<StaysInView> m_tethered = [];
    private float m_scale = MINIMUM_SIZE;

    public IEnumerable<Rect> SignsInSight =>
        m_ballons
            .Select(static node => node.Find<Balloon>())
            .Where(static balloon => balloon is { IsInTheWay: true })
            .Select(static balloon => balloon!.Content)
            .Select(static content =>
                content
                    .Children.Where(static part => part.IsActive)
                    .Aggregate(FreeSpots.OnScreen(content), static (area, part) => area.Union(FreeSpots.OnScreen(part)))
            );

    public void OnLoadComplete() => ExecuteZoom();

    /// <summary>From now on the node's local scale is the manager's, from 1 to 1.7.</summary>
    public void AddBallon(Node balloon)
    {
        if (!m_ballons.Contains(balloon))
            m_ballons.Add(balloon);
        ExecuteZoom();
    }

    public void RemoveBallon(Node balloon) => m_ballons.Remove(balloon);

    /// <summary>Makes others give way to it, if it is tethered.</summary>
    public void Add(StaysInView balloon) => m_tethered.Add(balloon);

    public void Remove(StaysInView balloon) => m_tethered.Remove(balloon);

    /// <summary>The highest place for a balloon, from an area down, that is clear of all that belong further up.</summary>
    public Rect LowerFrom(Rect area, StaysInView balloon)
    {
        for (var i = 0; i < m_tethered.Count; i++)
            if (m_tethered[i].Covers(area, balloon))
                (area, i) = (m_tethered[i].PutBelow(area), -1);
        return area;
    }

    /// <summary>Whether a building's balloon or name lies on an area of the world.</summary>
    public bool Covers(Rect area) => m_ballons.Exists(balloon => balloon.Find<Balloon>()?.Covers(area) == true);

    /// <summary>Whether something that shows for a moment takes an area of the world for itself.</summary>
    public bool Hides(Rect area)
    {
        foreach (var balloon in m_ballons)
            if (balloon.Find<Balloon>()?.Hides(area) == true)
                return true;
        return false;
    }

    /// <summary>While the camera is held beyond its resting range, balloons keep their last scale.</summary>
    public void ExecuteZoom()
    {
        m_ballons.RemoveAll(static balloon => balloon.IsDestroyed);
        if (GetBalloonSize(m_camera.Size) is var scale && CanResize(m_scale, scale))
            m_scale = scale;
        foreach (var balloon in m_ballons)
            balloon.LocalScale = new Vector2(m_scale);
    }

    public float GetBalloonSize(float value)
    {
        var (closest, farthest) = (m_touchCamera.MinimumZoom, m_touchCamera.MaximumZoom);
        return float.Lerp(MINIMUM_SIZE, MAXIMUM_SIZE, (value - closest) / (farthest - closest));
    }

    public static bool CanResize(float size, float newSize) =>
        newSize >= size ? newSize <= MAXIMUM_SIZE : newSize >= MINIMUM_SIZE;
}
