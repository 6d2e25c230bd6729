using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>The cave: its scenery, the columns, and the wall and the dark earth that scroll along with them.</summary>
internal sealed class RuinsGridView : Component
{
    private const float OFFSET_PER_COLUMN = 0.25f;
    private const int WALL_TILE_COLUMNS = 2;
    private const int FOREGROUND_ORDER = 80;

    internal required Node m_wall;
    internal required Node m_earth;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    public required Node ColumnsContainer { get; init; }
    public float BackgroundOffset { get; private set; }

    public static Node Template()
    {
        var wall = Tiles("wall", -9, WALL_TILE_COLUMNS, new(-5.5f, 0.5f), new(11, 3), Color.White);
        // What comes into view during a slide, and fills a wide window.
        var earth = Tiles(
            "dirt",
            0,
            1,
            new(RuinsGridService.GRID_WIDTH, 0),
            new(4, RuinsGridService.GRID_HEIGHT),
            Color.Hex(0x8878FF)
        );
        var columns = new Node("Columns").Add(earth);
        var origin = RuinsKit.At(425, 213);
        return new Node(nameof(RuinsGridView))
            .Add(
                // It takes the presses that miss the blocks, which would otherwise reach the HUD.
                RuinsKit.Picture("backdrop", -10, out _).With(new PlaneCollider()),
                new Node("Wall").Placed(origin).Add(wall),
                RuinsKit.Picture("glow", -8, out _).Placed(RuinsKit.At(280, 400)).Pulsing(1.06f, 0.45f),
                new Node("Dig").Placed(origin).Add(columns),
                Torchlight.Template(FOREGROUND_ORDER - 1),
                RuinsKit.Picture("foreground", FOREGROUND_ORDER, out _),
                RuinParticleAmbientSound.Template(FOREGROUND_ORDER + 1)
            )
            .With(
                new RuinsGridView
                {
                    ColumnsContainer = columns,
                    m_wall = wall,
                    m_earth = earth,
                }
            )
            .InRuins();
    }

    public void Centralize() => Node.Position = m_cameraManager.ActiveCamera.Node.Position;

    public Tween MoveBackground() =>
        Tween
            .Value(
                BackgroundOffset,
                BackgroundOffset + OFFSET_PER_COLUMN,
                RuinsMovementService.ANIMATION_DURATION,
                SetBackgroundOffset
            )
            .Ease(Ease.Linear);

    public void SetBackgroundOffset(float offset)
    {
        BackgroundOffset = offset;
        var columns = offset / OFFSET_PER_COLUMN;
        m_wall.LocalPosition = new Vector2(-(columns % WALL_TILE_COLUMNS) * RuinsBlock.WIDTH, 0);
        m_earth.LocalPosition = new Vector2(-(columns % 1) * RuinsBlock.WIDTH, 0);
    }

    /// <summary>Rattles the blocks for a moment, by so many units.</summary>
    public void Jolt(float strength)
    {
        ColumnsContainer.KillTweens(complete: true);
        ColumnsContainer.ShakePosition(new Vector2(strength), 0.15f + strength, 24);
    }

    public void SetActive() => Node.SetActive(true);

    public void SetInactive() => Node.SetActive(false);

    protected override void OnCreate() => Centralize();

    /// <summary>The tile's side and the first one's middle are counted in cells.</summary>
    private static Node Tiles(string picture, int order, int side, Vector2 first, Int2 count, Color tint)
    {
        var tiles = new Node("Tiles");
        for (var column = 0; column < count.X; column++)
        for (var row = 0; row < count.Y; row++)
        {
            var cell = first + side * new Vector2(column, row);
            tiles.Add(
                RuinsKit
                    .Picture(picture, order, out var tile)
                    .Placed(cell * new Vector2(RuinsBlock.WIDTH, -RuinsBlock.HEIGHT))
            );
            tile.Color = tint;
        }
        return tiles;
    }
}
