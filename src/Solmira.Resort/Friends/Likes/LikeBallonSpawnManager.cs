using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Friends.Likes;

/// <summary>
/// Places balloons on a circle round the plaza. A place is never freed, so late ones crowd round the centre, each where it
/// can still be clicked.
/// </summary>
internal sealed class LikeBallonSpawnManager(LikeBallon.Factory factory) : IBalloonPlaces
{
    public const float SPAWN_RADIUS = 7;
    private const float SPAWN_SAFE_DISTANCE = 4;
    private const float CROWD_RADIUS = 2;
    private const int CROWD = 7;

    private readonly List<Vector2> m_placedPositions = [];
    private int m_late;

    public static Vector2 Centre => new(-28.38f, -3.4825f);

    public LikeBallon SpawnBallon() => factory.Create(TakeFreePoint());

    public Vector2 TakeFreePoint()
    {
        var point = Extensions.GetPointAroundPosition(Centre, SPAWN_RADIUS, SPAWN_SAFE_DISTANCE, m_placedPositions);
        return point == Centre ? TakePointInTheCrowd() : point;
    }

    /// <summary>The centre, and then one place after another round it.</summary>
    private Vector2 TakePointInTheCrowd()
    {
        var place = m_late++ % (CROWD + 1);
        if (place == 0)
            return Centre;
        var (sin, cos) = MathF.SinCos(place * MathF.Tau / CROWD);
        return Centre + new Vector2(cos, sin) * CROWD_RADIUS;
    }
}
