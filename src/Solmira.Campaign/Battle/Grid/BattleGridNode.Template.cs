namespace Solmira.Campaign.Battle.Grid;

internal sealed partial class BattleGridNode
{
    public const int TILE_ORDER = -900;

    /// <summary>The sorting order of what lies flat on a cell, over its highlight.</summary>
    public const int GROUND_ORDER = -790;

    private const int HIGHLIGHT_ORDER = -800;

    public static Node Template(Int2 index, bool isEnemyNode) =>
        new Node($"Cell {index.X},{index.Y}")
            .Add(
                new Node("Art") { LocalScale = BattleSpace.ArtScale }
                    .Out(out var picture)
                    .Add(
                        Layer("Tile", TileArt(index, isEnemyNode), TILE_ORDER).Out(out SpriteRenderer tile),
                        Layer("Calm", "board/hex-calm", TILE_ORDER).Out(out SpriteRenderer calm),
                        new Node("Print") { LocalScale = new Vector2(index.X % 2 == 0 ? 1 : -1, 1) }
                            .With(new SpriteRenderer { SortingOrder = TILE_ORDER + 1 })
                            .Out(out SpriteRenderer print),
                        Tint("Fill", "board/hex-glow", 0.24f, TILE_ORDER + 1, out var fill),
                        Layer("Highlight", "board/hex-lit", HIGHLIGHT_ORDER)
                            .With(new Pulse { Period = 1.1f, Fade = 0.25f })
                            .Add(Layer("Plus", "board/hex-plus", HIGHLIGHT_ORDER + 1).Out(out var plus))
                            .Hidden()
                            .Out(out SpriteRenderer glow)
                            .Out(out var highlight),
                        new Node("Modifier").Out(out var modifierGroup)
                    )
            )
            .With(
                new PolygonCollider([.. Enumerable.Range(0, 6).Select(Corner)]),
                new BattleGridNode
                {
                    Index = index,
                    IsEnemyNode = isEnemyNode,
                    ModifierGroup = modifierGroup,
                    m_selectOverlay = highlight,
                    m_glow = glow,
                    m_plus = plus,
                    m_art = picture,
                    m_tile = tile,
                    m_calm = calm,
                    m_print = print,
                    m_nodeImageController = fill,
                }
            );

    private static Vector2 Corner(int number) =>
        MathX.Direction(30 + 60 * number) * BattleSpace.CELL_DISTANCE / MathF.Sqrt(3);

    private static string TileArt(Int2 index, bool isEnemyNode) =>
        $"board/hex-{(isEnemyNode ? "enemy" : "ally")}{(IsWorn(index) ? "-2" : "")}";

    // Every third tile, and no two of them touch.
    private static bool IsWorn(Int2 index)
    {
        var (q, r) = HexagonalHelper.SquigglyToAxial(index);
        return (q - r) % 3 == 0;
    }

    private static Node Layer(string name, string art, int order) =>
        new Node(name).With(new SpriteRenderer { Sprite = Art.Get(art), SortingOrder = order });

    // The tiles are painted in their side's colour already, so a tint shows only who is there or on the way.
    private static Node Tint(string name, string art, float strength, int order, out NodeImageController controller) =>
        Layer(name, art, order)
            .Out(out SpriteRenderer sprite)
            .With(
                controller = new NodeImageController
                {
                    m_sprite = sprite,
                    m_allySideColor = Theme.Secondary.Light.WithAlpha(0),
                    m_enemySideColor = Theme.Danger.Light.WithAlpha(0),
                    m_heroTeamColor = Theme.Secondary.Base.WithAlpha(strength),
                    m_heroReserveColor = Theme.Secondary.Base.WithAlpha(strength * 0.4f),
                    m_enemyTeamColor = Theme.Danger.Base.WithAlpha(strength),
                    m_enemyReserveColor = Theme.Danger.Base.WithAlpha(strength * 0.4f),
                }
            );
}
