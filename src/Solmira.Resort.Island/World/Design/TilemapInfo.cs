namespace Solmira.Resort.World.Design;

/// <summary>One designed tilemap.</summary>
internal sealed record TilemapInfo(
    string TilemapName,
    Int2 Size,
    Int2 Origin,
    IReadOnlyList<TilemapTileInfo> TileElements
);

/// <summary>One designed cell.</summary>
/// <param name="Guid">The instance id, on the buildings tilemap.</param>
internal sealed record TilemapTileInfo(Int2 Cell, TileBase TileBase, Guid Guid = default)
{
    public Color TileColor { get; init; } = Color.White;
    public Matrix3x2 TransformMatrix { get; init; } = Matrix3x2.Identity;

    public bool IsFlipped() => TransformMatrix.M11 < 0;

    /// <summary>Sets the one cell, without links or an instance id.</summary>
    public void ApplyTo(Tilemap tilemap)
    {
        tilemap.SetTransformMatrix(Cell, TransformMatrix);
        tilemap.SetTile(Cell, TileBase);
        tilemap.SetColor(Cell, TileColor);
    }
}
