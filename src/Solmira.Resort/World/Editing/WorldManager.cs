namespace Solmira.Resort.World.Editing;

/// <summary>Knows the map's tilemaps, and whether the player is moving a building.</summary>
internal sealed partial class WorldManager
{
    public bool IsInEditMode { get; private set; }

    /// <summary>Whether the lifted building is a copy that is being bought.</summary>
    public bool IsInBuyMode { get; private set; }

    /// <summary>Where the selected building was lifted.</summary>
    public Vector2? CurrentSelectedOriginalPosition { get; private set; }

    /// <summary>Where the copy that is being bought lies on the shop's tilemap.</summary>
    public Vector2? CurrentShopSelectedOriginalPosition { get; private set; }
}
