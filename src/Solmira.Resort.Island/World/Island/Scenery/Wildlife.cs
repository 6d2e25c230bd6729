namespace Solmira.Resort.World.Island.Scenery;

/// <summary>Boats, animals and clouds on their rounds. Where each one is follows from the time, so unseen they cost nothing.</summary>
internal sealed class Wildlife(Wildlife.Rover[] rovers) : Visual
{
    [Inject]
    private readonly Grid m_grid = null!;

    public override Rect LocalBounds => Rect.Around(Vector2.Zero, new Vector2(1000));
    public IReadOnlyList<Rover> Rovers => rovers;

    public static Node Template() =>
        new Node("Wildlife").Add(
            Layer(
                SortingLayers.TILEMAP_GROUND,
                30,
                [
                    .. Flock(
                        new("scenery/fish_shadow", new(1.6f, 0.7f), 19),
                        (-39, 9),
                        (-36, 26),
                        (-16, -14),
                        (-13, -13),
                        (-37, -2),
                        (-37, -9),
                        (27, 14),
                        (6, -19)
                    ),
                    .. Flock(
                        new("scenery/turtle", new(1.5f, 0.6f), 44) { Bob = 0.03f },
                        (-37, 10),
                        (-19, -14),
                        (-35, 37),
                        (16, -19)
                    ),
                    .. Flock(
                        new("scenery/sailboat", new(3.2f, 1), 70) { Bob = 0.04f, Rock = 0.06f },
                        (-43, 13),
                        (-44, 24),
                        (-30, -20),
                        (30, 20),
                        (1, -25),
                        (-2, 49)
                    ),
                ]
            ),
            Layer(
                SortingLayers.TILEMAP_EDITOR,
                -2000,
                [
                    .. Flock(
                        new("land/butterfly-pink", new(1.3f, 0.5f), 13) { Bob = 0.12f, Flutter = 0.6f },
                        (-17, 17),
                        (-24, 9)
                    ),
                    .. Flock(
                        new("land/butterfly-gold", new(1.1f, 0.7f), 17) { Bob = 0.12f, Flutter = 0.6f },
                        (-12, 10),
                        (-22, 21)
                    ),
                    .. Flock(
                        new("scenery/gull", new(4, 1.5f), 23) { Bob = 0.1f, Flap = 0.35f },
                        (-35, 14),
                        (-36, 11),
                        (-34, 2),
                        (-34, 28),
                        (26, -11),
                        (24, -15),
                        (28, -13),
                        (-17, -12)
                    ),
                    .. Flock(
                        new("scenery/cloud_1", new(5, 0.2f), 150) { Size = 1.6f, Turns = false },
                        (-47, 36),
                        (-44, -14),
                        (-8, -32),
                        (34, 30),
                        (2, 55)
                    ),
                    .. Flock(
                        new("scenery/cloud_2", new(6, 0.2f), 190) { Size = 1.6f, Turns = false },
                        (-50, 16),
                        (-28, 49),
                        (-28, -29),
                        (35, 3),
                        (22, 47),
                        (18, -30)
                    ),
                ]
            )
        );

    protected override void Draw(Painter painter)
    {
        foreach (var rover in rovers)
            painter.Draw(rover.Sprite, rover.Pose(m_grid.CellToLocal(rover.Home)), Color.White);
    }

    private static Node Layer(string layer, int order, Rover[] rovers) =>
        new Node(layer).With(new Wildlife(rovers) { SortingLayer = layer, SortingOrder = order });

    private static IEnumerable<Rover> Flock(Rover kind, params (int X, int Y)[] homes) =>
        homes.Select(home => kind with { Home = new Int2(home.X, home.Y) });

    /// <summary>Goes round an ellipse about a cell.</summary>
    /// <param name="Seconds">For one round.</param>
    internal sealed record Rover(string Picture, Vector2 Radii, float Seconds)
    {
        public Sprite Sprite { get; } = Art.Get($"resort/{Picture}");
        public Int2 Home { get; init; }
        public float Size { get; init; } = 1;

        /// <summary>Whether it is mirrored on its way to the left.</summary>
        public bool Turns { get; init; } = true;

        /// <summary>In units.</summary>
        public float Bob { get; init; }

        /// <summary>In radians.</summary>
        public float Rock { get; init; }

        /// <summary>The share of its height that it loses with each beat of its wings.</summary>
        public float Flap { get; init; }

        /// <summary>The same of its width.</summary>
        public float Flutter { get; init; }

        public Matrix3x2 Pose(Vector2 centre)
        {
            var time = Time.Now + new Dice(Home).Between(0, Seconds);
            var (across, along) = MathF.SinCos((float)(time / Seconds % 1) * MathF.Tau);
            var facing = Turns ? Math.Clamp(along * Seconds, -1, 1) : 1;
            var shape = new Vector2(facing * (1 - Flutter * Beat(0.3f)), 1 - Flap * Beat(0.9f));
            var place = centre + new Vector2(across, along) * Radii + Vector2.UnitY * Bob * 2 * Beat(2.4f);
            return Matrix3x2.CreateScale(shape * Size)
                * Matrix3x2.CreateRotation(Rock * (2 * Beat(3.1f) - 1))
                * Matrix3x2.CreateTranslation(place);

            float Beat(float seconds) => 0.5f + 0.5f * (float)Math.Sin(time / seconds * Math.Tau);
        }
    }
}
