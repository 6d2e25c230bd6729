namespace Solmira.Resort.World.Island.Ground;

/// <summary>Moves the waves and the foam. While its node is off, the water stands still.</summary>
internal sealed class Tide : Component
{
    public double Seconds { get; private set; }

    protected override void OnUpdate() => Seconds += Time.Delta;
}
