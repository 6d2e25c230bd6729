using Solmira.Engine.Input;

namespace Solmira.Engine.Tilemaps;

/// <summary>Covers those cells of the tilemap on its node whose tiles ask for a collider.</summary>
public sealed class TilemapCollider : Collider
{
    protected override Rect Extent => Tilemap.Grid.LocalRectOf(Tilemap.CellBounds);

    private Tilemap Tilemap => field ??= Node.Get<Tilemap>();

    protected override bool Covers(Vector2 point) => Tilemap.GetTileData(Tilemap.Grid.LocalToCell(point)).HasCollider;
}
