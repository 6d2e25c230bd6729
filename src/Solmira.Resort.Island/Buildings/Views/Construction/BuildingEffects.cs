using Solmira.Resort.UI.Quality;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Buildings.Views.Construction;

/// <summary>The particles of a construction. Their sizes are given in cells along a side of the footprint.</summary>
internal static class BuildingEffects
{
    private static readonly Vector2 s_cell = new(172, 100);
    private static readonly Color s_sawdust = Color.Hex(0xFFF0D2);

    public static Node Dust(float cells) =>
        new Node("Dust").Add(
            Endless(
                new ParticleEmitter
                {
                    Sprites = [Art.Get("effects/puff")],
                    Loop = true,
                    Rate = cells * 2,
                    Area = s_cell * cells * 0.7f,
                    Lifetime = (0.8f, 1.3f),
                    Speed = (25, 70),
                    Direction = (50, 130),
                    Size = (44, 72),
                    EndScale = 1.9f,
                    StartColor = s_sawdust,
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
                Sprites = [Art.Get("effects/puff")],
                Burst = (int)(cells * 9),
                Rate = cells * 8,
                Duration = 0.6f,
                Area = new Vector2(140 * cells),
                Lifetime = (0.8f, 1.2f),
                Speed = (40, 140),
                Drag = 1.5f,
                Size = (110, 170),
                Spin = (-40, 40),
                EndScale = 1.4f,
            }
        );

    public static Node Thud(float cells)
    {
        var ring = Once(
            new ParticleEmitter
            {
                Sprites = [Art.Get("effects/puff")],
                Burst = (int)(cells * 9),
                Area = new Vector2(120 * cells),
                Speed = (200 * cells, 260 * cells),
                Drag = 4.5f,
                Size = (70, 110),
                EndScale = 1.3f,
                StartColor = s_sawdust,
            }
        );
        ring.LocalScale = new Vector2(1, 0.65f);
        return ring;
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

    private static Node Emit(ParticleEmitter emitter)
    {
        (emitter.SortingLayer, emitter.SortingOrder) = (SortingLayers.CLICKABLE, -1);
        return new Node("Particles").With(emitter, new SortingLayerOverride(SortingLayers.CLICKABLE));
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
