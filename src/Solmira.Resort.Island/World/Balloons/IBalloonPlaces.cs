namespace Solmira.Resort.World.Balloons;

/// <summary>The places round the plaza where balloons may hang.</summary>
internal interface IBalloonPlaces
{
    Vector2 TakeFreePoint();
}
