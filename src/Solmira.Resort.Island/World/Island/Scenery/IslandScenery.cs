using Solmira.Resort.Loading;
using Solmira.Resort.World.Design;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.World.Island.Scenery;

/// <summary>
/// Shows the island's thousands of plants and stones with few visuals: all that stand between the same two buildings in
/// the drawing order share one.
/// </summary>
internal sealed class IslandScenery : Component, IOnLoadComplete, IOnFriendLoadComplete
{
    /// <summary>Above the building that was numbered last and the guests whom it hides, and below the next.</summary>
    private const int ORDER_OFFSET = 3;

    /// <summary>How many cells behind a plant a guest can still be covered by it.</summary>
    private const int SHADOW_CELLS = 4;
    private const float KNEE_HEIGHT = 0.2f;

    private readonly List<Spell> m_spells = [];
    private readonly List<PieceBatch> m_batches = [];

    [Inject]
    private readonly IslandMap m_map = null!;

    [Inject]
    private readonly TilemapSceneData m_design = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    [Inject]
    private readonly INeighborhoodDatasource m_neighborhoods = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly IBuildingRegistry m_buildings = null!;

    /// <summary>From the back to the front, each with the large pieces that it must cover.</summary>
    private (Piece Piece, Piece[] Backdrops)[] m_standing = [];
    private HashSet<Int2> m_hidden = [];
    private PieceBatch? m_flat;
    private int m_sortVersion = -1;

    private TilemapSortBase Sort => field ??= m_tilemap.Node.Get<TilemapSortBase>();

    public static Node Template() => new Node("Scenery").With(new IslandScenery());

    public void OnLoadComplete()
    {
        var locks = m_neighborhoods.Models.ToDictionary(
            land => land.Id,
            land => Watch(() => !m_neighborhoodManager.IsUnlocked(land.Id))
        );
        var pieces = new Planter(m_map, m_tilemap.Grid, m_design.GetBuildingTilemapInfo()!, locks)
            .Plant(RuinOf)
            .OrderByDescending(piece => piece.Placement.Translation.Y)
            .ToLookup(piece => (piece.IsFlat, piece.IsLarge));
        m_flat = AddBatch(SortingLayers.TILEMAP_GROUND, 20);
        m_flat.Pieces = [.. pieces[(true, false)]];

        // Over the ends of the streets that run into it.
        AddBatch(SortingLayers.WORLD, short.MaxValue).Pieces = [.. pieces[(true, true)]];
        var large = pieces[(false, true)];
        foreach (var piece in large)
            AnimatedSprite.Warm(piece.Sprite);
        m_standing =
        [
            .. large
                .Concat(pieces[(false, false)])
                .OrderByDescending(Depth)
                .Select(piece => (piece, large.Where(other => Covers(piece, other)).ToArray())),
        ];
        m_hidden = [.. m_standing.SelectMany(entry => CellsBehind(entry.Piece))];
        m_sortVersion = -1;
    }

    /// <summary>Whether a guest or small building on that cell is behind a plant or a stone.</summary>
    public bool Hides(Int2 cell) => m_hidden.Contains(cell);

    protected override void OnLateUpdate()
    {
        foreach (var spell in m_spells)
            spell.Update();
        m_flat?.Version = m_spells.Exists(static spell => spell.IsFading)
            ? null
            : m_spells.Count(static spell => spell.IsOver);
        if (m_sortVersion != Sort.Version)
            Regroup();
    }

    /// <summary>The pivot of something large is its front corner, about a cell before its middle.</summary>
    private static float Depth(Piece piece) => piece.Placement.Translation.Y + (piece.IsLarge ? 0.8f : 0);

    private static bool Covers(Piece piece, Piece other) =>
        Depth(piece) < Depth(other) && piece.Bounds.Overlaps(other.Bounds);

    private Spell Watch(Func<bool> lasts)
    {
        m_spells.Add(new Spell(lasts));
        return m_spells[^1];
    }

    private Spell? RuinOf(TilemapTileInfo designed) =>
        designed.TileBase is IsoTile { IsMovable: false } ? Watch(() => m_buildings.IsRuin(designed.Guid)) : null;

    private void Regroup()
    {
        m_sortVersion = Sort.Version;
        var groups = m_standing
            .Where(entry => !entry.Piece.GivesWay || !m_tilemap.HasTile(entry.Piece.Cell))
            .GroupBy(entry => entry.Backdrops.Append(entry.Piece).Max(OrderOf), entry => entry.Piece)
            .OrderBy(group => group.Key)
            .ToList();
        while (m_batches.Count < groups.Count)
            m_batches.Add(AddBatch(SortingLayers.TILEMAP_DYNAMIC, 0));
        foreach (var (index, batch) in m_batches.Index())
            (batch.SortingOrder, batch.Pieces) =
                index < groups.Count ? (groups[index].Key, groups[index].ToArray()) : (0, []);
    }

    private int OrderOf(Piece piece) => Sort.GetSortValueAt(piece.Cell) + ORDER_OFFSET;

    private IEnumerable<Int2> CellsBehind(Piece piece) =>
        from offset in Cells.Offsets(new Int2(SHADOW_CELLS, SHADOW_CELLS))
        let feet = m_tilemap.GetCellCenterWorld(piece.Cell + offset)
        where feet.Y > Depth(piece) && piece.Bounds.Contains(feet + new Vector2(0, KNEE_HEIGHT))
        select piece.Cell + offset;

    private PieceBatch AddBatch(string layer, int order)
    {
        var batch = new PieceBatch { SortingLayer = layer, SortingOrder = order };
        Node.Add(new Node("Pieces").With(batch));
        return batch;
    }
}
