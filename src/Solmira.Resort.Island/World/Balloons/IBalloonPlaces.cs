namespace Solmira.Resort.World.Balloons;

/// <summary>Hands out places round the plaza, so that the balloons of different features do not hide each other.</summary>
internal interface IBalloonPlaces
{
    Vector2 TakeFreePoint();
}
