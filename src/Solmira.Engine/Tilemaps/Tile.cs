using Solmira.Engine.Drawing;

namespace Solmira.Engine.Tilemaps;

/// <summary>What a tile makes of one cell.</summary>
/// <param name="Sprite">Drawn with its pivot on the cell's bottom corner.</param>
/// <param name="Template">Spawned on that corner when the tile is set.</param>
/// <param name="HasCollider">Whether a <see cref="TilemapCollider"/> covers the cell.</param>
public readonly record struct TileData(Sprite? Sprite = null, Func<Node>? Template = null, bool HasCollider = false);

/// <summary>What a cell of a <see cref="Tilemap"/> holds. One tile may lie on any number of cells.</summary>
public abstract class TileBase
{
    public string Name { get; init; } = "";

    /// <summary>Asked when the tile is set on a cell, and whenever that cell is refreshed.</summary>
    public virtual TileData GetTileData(Int2 cell, Tilemap tilemap) => default;

    /// <summary>Called once when the tile has been set, with the object that was spawned for it.</summary>
    public virtual void StartUp(Int2 cell, Tilemap tilemap, Node? spawned) { }

    public override string ToString() => Name;
}

/// <summary>A tile that is just a picture.</summary>
public sealed class Tile(Sprite? sprite) : TileBase
{
    public override TileData GetTileData(Int2 cell, Tilemap tilemap) => new(sprite, HasCollider: true);
}
