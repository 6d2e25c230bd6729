namespace Solmira.Resort.Friends.Likes;

/// <summary>Places balloons on a circle round the plaza. A place is never freed, so late ones share the centre.</summary>
internal sealed class LikeBallonSpawnManager(LikeBallon.Factory factory)
{
    public const float SPAWN_RADIUS = 7;
    private const float SPAWN_SAFE_DISTANCE = 4;

    private readonly List<Vector2> m_placedPositions = [];

    public static Vector2 Centre => new(-28.38f, -3.4825f);

    public LikeBallon SpawnBallon() => factory.Create(TakeFreePoint());

    public Vector2 TakeFreePoint() =>
        Extensions.GetPointAroundPosition(Centre, SPAWN_RADIUS, SPAWN_SAFE_DISTANCE, m_placedPositions);
}
