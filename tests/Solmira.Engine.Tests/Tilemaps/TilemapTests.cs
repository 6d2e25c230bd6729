using Solmira.Engine.Tests.Drawing;
using Solmira.Engine.Tilemaps;

namespace Solmira.Engine.Tests.Tilemaps;

public sealed class TilemapTests : IDisposable
{
    private readonly Stage m_stage = new();
    private readonly Tilemap m_map = new();

    public TilemapTests() =>
        m_stage.World.Add(
            new Node().With(new Grid()).Add(new Node().With(m_map, new TilemapRenderer(), new TilemapCollider()))
        );

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void ACellOwnsItsBottomCornerAndItsMiddle()
    {
        Assert.Equal(new Vector2(0.86f, 1.5f), m_map.CellToWorld(new Int2(2, 1)));
        foreach (var cell in new CellBounds(new Int2(-80, -80), new Int2(160, 160)))
            Assert.Equal(
                (cell, cell),
                (m_map.WorldToCell(m_map.CellToWorld(cell)), m_map.WorldToCell(m_map.GetCellCenterWorld(cell)))
            );
    }

    [Fact]
    public void AnObjectLivesAsLongAsItsTileWhileMatrixAndBoundsStay()
    {
        var (cell, tile, mirror) = (new Int2(-3, 2), new Spawner(), Matrix3x2.CreateScale(-1, 1));
        m_map.SetTile(cell, tile);
        m_map.SetTransformMatrix(cell, mirror);
        m_map.RefreshAllTiles();
        var spawned = Assert.Single(tile.Started);
        Assert.Equal(
            (spawned, true, m_map.CellToWorld(cell)),
            (m_map.GetInstantiatedObject(cell), spawned.IsActive, spawned.Position)
        );

        m_map.SetTile(cell, null);
        Assert.Equal(
            (true, mirror, true),
            (spawned.IsDestroyed, m_map.GetTransformMatrix(cell), m_map.CellBounds.Contains(cell))
        );
    }

    [Fact]
    public void ThePointerHitsOnlyCellsWithACollider()
    {
        var raycaster = m_stage.Camera.Node.AddComponent(new WorldRaycaster());
        m_map.SetTile(new Int2(1, 0), new Tile(null));
        m_map.SetTile(new Int2(0, 0), new Spawner());
        Assert.Equal([0, 1, 0], new Int2[] { new(0, 0), new(1, 0), new(1, 1) }.Select(cell => HitsOn(cell).Count));
        Assert.Equal(new Int2(1, 0), m_map.WorldToCell(HitsOn(new Int2(1, 0))[0].WorldPosition));

        m_map.Node.Layer = Node.IGNORE_RAYCAST_LAYER;
        Assert.Empty(HitsOn(new Int2(1, 0)));

        List<RaycastHit> HitsOn(Int2 cell)
        {
            List<RaycastHit> hits = [];
            raycaster.Raycast(m_stage.Camera.WorldToScreen(m_map.GetCellCenterWorld(cell)), hits);
            return hits;
        }
    }

    [Theory]
    [InlineData(3)]
    [InlineData(7.7f)]
    [InlineData(14)]
    public void NothingShowsThroughBetweenCells(float cameraSize)
    {
        var diamond = new Tile(
            Sprite.FromSvg(
                "diamond",
                "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 172 100' data-pivot='86,100'><path d='M86 0l86 50-86 50L0 50z' fill='white'/></svg>"
            )
        );
        foreach (var cell in new CellBounds(new Int2(-9, -9), new Int2(18, 18)))
            m_map.SetTile(cell, diamond);
        m_stage.Camera.Size = cameraSize;

        m_stage.Draw();

        Assert.All(Enumerable.Range(-100, 200), x => Assert.StartsWith("F", m_stage.At(x, 13)));
    }

    private sealed class Spawner : TileBase
    {
        public List<Node> Started { get; } = [];

        public override TileData GetTileData(Int2 cell, Tilemap tilemap) => new(Template: () => new Node());

        public override void StartUp(Int2 cell, Tilemap tilemap, Node? spawned) => Started.Add(spawned!);
    }
}
