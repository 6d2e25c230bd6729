namespace Solmira.Resort.Activities.Ruins.Tools;

/// <summary>A blast, a trail or a shower of debris. It stays with its cell, even when its column is taken to the far end.</summary>
internal sealed class RuinsSfxParticle(ParticleEmitter[] emitters) : Component
{
    private const float NEW_POSITION_OFFSET = 1.61999f;

    private Vector2 m_currentPosition;
    private Tween? m_fuse;

    public static IEnumerable<(string Name, Func<Node> Template)> Templates =>
        [
            (RuinsAnimationController.TILE_DESTROY_PARTICLE_NAME, () => Effect(Debris(0), Dust(4, 130))),
            (
                RuinsAnimationController.DYNAMITE_PARTICLE_NAME,
                () => Effect(Debris(6), Dust(7, 170), Flash("blast", 230, 1.6f, 0.35f))
            ),
            (
                RuinsAnimationController.TNT_PARTICLE_NAME,
                () => Effect(Debris(12), Dust(12, 240), Flash("blast", 330, 1.9f, 0.45f))
            ),
            (
                RuinsAnimationController.DYNAMITE_TRAIL_PARTICLE_NAME,
                () => Effect(Flash("trail", 168, 1, RuinsAnimationController.MOVABLE_PARTICLE_DURATION + 0.1f))
            ),
        ];

    public bool IsPlaying => m_fuse is { IsPlaying: true } || Array.Exists(emitters, emitter => emitter.IsPlaying);

    public void Place(Vector2 position, int sortingOrder)
    {
        Node.Position = m_currentPosition = position;
        Array.ForEach(emitters, emitter => emitter.SortingOrder = sortingOrder);
    }

    /// <summary>A few chips from a block that still stands, and a shower from one that breaks.</summary>
    public void SetDebris(RuinsBlockType type, bool isBroken) =>
        (emitters[0].Sprites, emitters[0].Burst) = ([DebrisOf(type)], isBroken ? 14 : 5);

    public void Play(float delay = 0)
    {
        if (delay > 0)
            m_fuse = Tween.After(delay, () => Play()).For(this);
        else if (Node.IsActive)
            Array.ForEach(emitters, emitter => emitter.Play());
    }

    public void Stop() => Array.ForEach(emitters, emitter => emitter.Stop());

    protected override void OnCreate() =>
        Listen<OnRuinsEndSingleMovementSignal>(() =>
            Node.Position = m_currentPosition -= new Vector2(NEW_POSITION_OFFSET, 0)
        );

    private static Node Effect(params ParticleEmitter[] parts)
    {
        Array.ForEach(parts, part => part.PlayOnEnable = false);
        return new Node("Effect").With([.. parts, new RuinsSfxParticle(parts)]).InRuins();
    }

    private static Sprite DebrisOf(RuinsBlockType type) =>
        RuinsKit.Sprite(
            type switch
            {
                RuinsBlockType.CLAY => "debris-clay",
                RuinsBlockType.STONE => "debris-stone",
                _ => "debris-dirt",
            }
        );

    private static ParticleEmitter Debris(int count) =>
        new()
        {
            Sprites = [DebrisOf(RuinsBlockType.DIRT)],
            Burst = count,
            Area = new Vector2(120),
            Lifetime = (0.5f, 0.85f),
            Speed = (350, 950),
            Direction = (15, 165),
            Gravity = 3000,
            Size = (30, 72),
            Rotation = (0, 360),
            Spin = (-500, 500),
            FadeOut = 0.25f,
        };

    private static ParticleEmitter Dust(int count, float size) =>
        new()
        {
            Sprites = [RuinsKit.Sprite("dust")],
            Burst = count,
            Area = new Vector2(size),
            Lifetime = (0.3f, 0.6f),
            Speed = (size, size * 3),
            Drag = 4,
            Size = (size * 0.4f, size * 0.7f),
            EndScale = 1.6f,
            StartColor = Color.White.WithAlpha(0.8f),
            FadeOut = 0.8f,
        };

    private static ParticleEmitter Flash(string picture, float size, float growth, float seconds) =>
        new()
        {
            Sprites = [RuinsKit.Sprite(picture)],
            Burst = 1,
            Speed = 0,
            Size = size,
            EndScale = growth,
            Lifetime = seconds,
        };
}
