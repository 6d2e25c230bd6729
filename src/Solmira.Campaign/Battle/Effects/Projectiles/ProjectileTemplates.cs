namespace Solmira.Campaign.Battle.Effects.Projectiles;

/// <summary>The projectiles that an effect record can name: how each looks and flies.</summary>
internal static class ProjectileTemplates
{
    private const int SORTING_ORDER = 500;

    private static readonly Design[] s_designs =
    [
        new("arrow", Speed: 150, Color.Hex(0xFFFFFF), TrailSize: 10),
        new("great-arrow", Speed: 260, Color.Hex(0x4FD8E8), TrailSize: 26, ToCell: true),
        new("ember", Speed: 110, Color.Hex(0xFF9A3C), TrailSize: 22, ToCell: true),
        new("hex", Speed: 100, Color.Hex(0xB57BFF)),
        new("spirit", Speed: 100, Color.Hex(0x3CC9C0)),
        new("star", Speed: 130, Color.Hex(0xFFC93C)),
        new("stone", Speed: 120, Color.Hex(0xA8917A), TrailSize: 12, Arc: 0.2f),
        new("note", Speed: 90, Color.Hex(0xFF9AD5), Turns: false),
        new("petal", Speed: 90, Color.Hex(0xFF8FB8), Arc: 0.22f),
        new("spore", Speed: 80, Color.Hex(0x8CC63F), Arc: 0.28f),
    ];

    /// <summary>How far above a cell a shot passes.</summary>
    public static Vector2 FlightHeight => BattleSpace.Pixels(0, 20);

    public static IEnumerable<string> Keys => s_designs.Select(design => design.Key);

    public static Func<Node>? GetProjectile(this AssetService assets, string key) => assets.GetTemplate(PathOf(key));

    public static void Register()
    {
        foreach (var design in s_designs)
            AssetCatalogue.Current.AddTemplate(AssetService.ROOT + PathOf(design.Key), () => Template(design));
    }

    private static string PathOf(string key) => $"Projectiles/{key}Projectile.prefab";

    private static Node Template(Design design)
    {
        var picture = new SpriteRenderer
        {
            Sprite = Art.Get($"projectiles/{design.Key}"),
            SortingOrder = SORTING_ORDER,
        };
        var trail = Trail(design);
        var looks = new Node("Looks") { LocalScale = BattleSpace.ArtScale }.With(trail, picture);
        var movable = new Node("Movable").Add(looks);
        var curveEnd = new Node("Curve end");
        var timeline = new TimelinePlayer().Move(
            0,
            1,
            new MoveClip(movable) { Arc = design.Arc, FacesForward = design.Turns }
        );
        var parts = new ProjectileParts(timeline, movable, looks, picture, trail);
        Projectile projectile =
            design.Arc > 0
                ? new BezierProjectile(parts, curveEnd) { m_projectileSpeedMultiplier = design.Speed }
                : new StraightProjectile(parts)
                {
                    m_projectileSpeedMultiplier = design.Speed,
                    m_useNodeForTarget = design.ToCell,
                };
        return new Node($"Projectile {design.Key}").Add(movable, curveEnd).With(timeline, projectile);
    }

    private static ParticleEmitter Trail(Design design) =>
        new()
        {
            Sprites = [Art.Get("projectiles/trail")],
            StartColor = design.TrailColor,
            SortingOrder = SORTING_ORDER - 1,
            PlayOnEnable = false,
            Loop = true,
            LeavesTrail = true,
            Rate = 100,
            Area = new Vector2(design.TrailSize),
            Size = (design.TrailSize, design.TrailSize * 1.6f),
            Speed = (0, 40),
            Lifetime = (0.16f, 0.3f),
            EndScale = 0.2f,
        };

    /// <param name="Key">Also the name of its picture, which flies to the right.</param>
    /// <param name="Arc">The height of its curve as a share of the distance; at 0 it flies straight.</param>
    /// <param name="ToCell">Whether it flies along a line of cells, as the piercing attacks need.</param>
    private sealed record Design(
        string Key,
        float Speed,
        Color TrailColor,
        float TrailSize = 16,
        float Arc = 0,
        bool Turns = true,
        bool ToCell = false
    );
}
