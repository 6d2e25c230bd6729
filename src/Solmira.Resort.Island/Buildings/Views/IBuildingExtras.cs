namespace Solmira.Resort.Buildings.Views;

/// <summary>What a feature adds to its own building on the map, such as the party tent's booths.</summary>
[Collected]
internal interface IBuildingExtras
{
    /// <param name="look">Any building's. It is named after its picture.</param>
    void Furnish(Node look) { }

    Node? BalloonFor(IBuilding building) => null;
}
