using Solmira.Resort.UI.Quality;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.World.Effects;

/// <summary>The particles of a construction. Their sizes are given in cells along a side of the footprint.</summary>
internal static class BuildingEffects
{
    private const string DUST = "resort/construction/dust";
    private const int OVER_THE_PATHS = 20_000;

    private static readonly Vector2 s_cell = new(172, 100);

    public static Node Dust(float cells) =>
        new Node("Dust").Add(
            Endless(
                new ParticleEmitter
                {
                    Sprites = [Art.Get(DUST)],
                    Loop = true,
                    Rate = cells,
                    Area = s_cell * cells * 0.7f,
                    Lifetime = (1.1f, 1.6f),
                    Speed = (25, 60),
                    Direction = (50, 130),
                    Size = (70, 110),
                    EndScale = 1.8f,
                    FadeOut = 0.7f,
                }
            ),
            Emit(
                new ParticleEmitter
                {
                    Sprites = [Art.Get("effects/pebble"), Art.Get("effects/star")],
                    Loop = true,
                    Burst = 4,
                    Duration = 0.9f,
                    Area = s_cell * cells * 0.3f,
                    Speed = (300, 460),
                    Direction = (55, 125),
                    Size = (16, 26),
                    Spin = (-300, 300),
                    Gravity = 900,
                }
            )
        );

    /// <summary>Hides the site while it is taken down.</summary>
    public static Node Cloud(float cells) =>
        Once(
            new ParticleEmitter
            {
                Sprites = [Art.Get(DUST)],
                Burst = (int)(cells * 6),
                Rate = cells * 6,
                Duration = 0.6f,
                Area = new Vector2(115 * cells),
                Lifetime = (0.9f, 1.4f),
                Speed = (20, 90),
                Drag = 1.5f,
                Size = (190, 290),
                Spin = (-25, 25),
                EndScale = 1.3f,
                FadeOut = 0.6f,
            }
        );

    public static Node Thud(float cells)
    {
        var ring = Once(
            new ParticleEmitter
            {
                Sprites = [Art.Get(DUST)],
                Burst = (int)(cells * 6),
                Area = new Vector2(120 * cells),
                Speed = (200 * cells, 260 * cells),
                Drag = 4.5f,
                Size = (120, 180),
                EndScale = 1.3f,
                FadeOut = 0.7f,
            }
        );
        ring.LocalScale = new Vector2(1, 0.65f);
        return ring;
    }

    /// <summary>Slabs of snow that slip off a roof, and the drops that are left of them.</summary>
    public static Node Thaw(float cells) =>
        new Node("Thaw")
            .With(new Spent())
            .Add(
                Emit(
                    new ParticleEmitter
                    {
                        Sprites = [Art.Get("resort/construction/snow")],
                        Burst = (int)cells,
                        Rate = cells * 3,
                        Duration = 0.9f,
                        Area = new Vector2(110, 60) * cells,
                        Lifetime = (0.6f, 0.9f),
                        Speed = (30, 90),
                        Direction = (200, 340),
                        Gravity = 620,
                        Size = (56, 104),
                        Spin = (-50, 50),
                        EndScale = 0.6f,
                    }
                ),
                Emit(
                    new ParticleEmitter
                    {
                        Sprites = [Art.Get("effects/drop")],
                        Rate = cells * 9,
                        Duration = 1.6f,
                        Area = new Vector2(120, 70) * cells,
                        Lifetime = (0.4f, 0.7f),
                        Speed = (20, 60),
                        Direction = (255, 285),
                        Gravity = 900,
                        FacesMotion = true,
                        Size = (14, 24),
                    }
                )
            );

    /// <summary>Fresh colour that runs out over the ground from under a building, with blossoms on its edge.</summary>
    public static Node Wash(float cells)
    {
        var ground = Emit(
            new ParticleEmitter
            {
                Sprites = [Art.Get("resort/construction/wash")],
                Burst = 1,
                Rate = 2,
                Duration = 0.6f,
                Lifetime = 1.5f,
                Speed = 0,
                Size = 150 * cells,
                EndScale = 3.4f,
                FadeOut = 0.6f,
            },
            SortingLayers.WORLD,
            OVER_THE_PATHS
        );
        var blossoms = Emit(
            new ParticleEmitter
            {
                Sprites = [Art.Get("effects/petal"), Art.Get("effects/leaf"), Art.Get("effects/flower")],
                Burst = (int)(cells * 7),
                Area = new Vector2(110 * cells),
                Lifetime = (1, 1.6f),
                Speed = (180 * cells, 320 * cells),
                Drag = 2.2f,
                Size = (22, 40),
                Spin = (-160, 160),
            }
        );
        blossoms.LocalScale = new Vector2(1, 0.58f);
        return new Node("Wash").With(new Spent()).Add(ground, blossoms);
    }

    /// <summary>Rises from the building's bottom corner.</summary>
    public static Node Sparkles(float cells) =>
        Once(
            new ParticleEmitter
            {
                Sprites = [Art.Get("effects/glint"), Art.Get("effects/star")],
                Rate = cells * 10,
                Duration = 0.7f,
                Area = new Vector2(150 * cells, 30),
                Lifetime = (0.8f, 1.2f),
                Speed = (100 * cells, 280 * cells),
                Direction = (82, 98),
                Drag = 1.5f,
                Size = (30, 56),
            }
        );

    /// <summary>A puff with flying bits, where something is cleared away. It stands on the footprint's bottom corner.</summary>
    public static Node Clearing(float cells, Sprite[] debris)
    {
        var bits = new ParticleEmitter
        {
            Sprites = debris,
            Burst = (int)(cells * 10),
            Area = s_cell * cells * 0.5f,
            Lifetime = (0.8f, 1.1f),
            Speed = (450, 800),
            Direction = (50, 130),
            Size = (34, 56),
            Spin = (-360, 360),
            Gravity = 1300,
        };
        var middle = new Node("Middle") { LocalPosition = new(0, cells / 2) };
        return new Node("Clearing").With(new Spent()).Add(middle.Add(Cloud(cells), Emit(bits)), Sparkles(cells));
    }

    /// <summary>Round a ribbon, for as long as it waits.</summary>
    public static Node Glitter() =>
        Endless(
            new ParticleEmitter
            {
                Sprites = [Art.Get("effects/glint")],
                Loop = true,
                Rate = 4,
                Area = new Vector2(440, 260),
                Speed = (10, 40),
                Size = (30, 54),
                StartColor = Theme.Reward.Light,
            }
        );

    public static Node Confetti()
    {
        Swatch[] colours = [Theme.Danger, Theme.Reward, Theme.Secondary, Theme.Primary, Theme.Magic];
        return new Node("Confetti")
            .With(new Spent())
            .Add([
                .. colours.Select(colour =>
                    Emit(
                        new ParticleEmitter
                        {
                            Sprites = [Art.Get("resort/construction/confetti")],
                            Burst = 16,
                            Area = new Vector2(120),
                            Lifetime = (1.3f, 2),
                            Speed = (400, 1300),
                            Direction = (25, 155),
                            Drag = 2.6f,
                            Gravity = 620,
                            Size = (24, 38),
                            Rotation = (0, 360),
                            Spin = (-500, 500),
                            StartColor = colour.Base,
                        }
                    )
                ),
            ]);
    }

    /// <summary>Over a building that has nothing to do.</summary>
    public static Node Sleep() =>
        Endless(
            new ParticleEmitter
            {
                Sprites = [Art.Get("resort/construction/snore")],
                Loop = true,
                Rate = 1.1f,
                Lifetime = 2.2f,
                Speed = 55,
                Direction = (55, 75),
                Size = 34,
                EndScale = 2,
            }
        );

    private static Node Endless(ParticleEmitter emitter) => Emit(emitter).With(new ParticleQualityController());

    private static Node Once(ParticleEmitter emitter) => Emit(emitter).With(new Spent());

    private static Node Emit(ParticleEmitter emitter, string layer = SortingLayers.CLICKABLE, int order = -1)
    {
        (emitter.SortingLayer, emitter.SortingOrder) = (layer, order);
        return new Node("Particles").With(emitter, new SortingLayerOverride(layer));
    }

    /// <summary>Takes an effect away when its last particle has gone.</summary>
    private sealed class Spent : Component
    {
        protected override void OnCreate()
        {
            var emitters = Node.FindAll<ParticleEmitter>();
            foreach (var emitter in emitters)
                emitter.Finished += () =>
                {
                    if (!emitters.Exists(other => other.IsPlaying))
                        Node.Destroy();
                };
        }
    }
}
