using System.Runtime.InteropServices;

namespace Solmira.Engine.Drawing;

/// <summary>The least and the most of a random quantity. Write <c>(0.4f, 0.8f)</c>, or one number for no spread.</summary>
public readonly record struct Between(float Min, float Max)
{
    public static implicit operator Between(float value) => new(value, value);

    public static implicit operator Between((float Min, float Max) range) => new(range.Min, range.Max);
}

/// <summary>
/// Throws sprites about. Lengths are design pixels (100 to a world unit), so one effect serves in the world and on a
/// canvas. It has its own random numbers: an effect never changes how a fight goes.
/// </summary>
public sealed class ParticleEmitter : Visual
{
    private const int PARTICLES_PER_LEVEL = 170;
    private const float FADE_IN_SHARE = 0.08f;
    private const float WORLD_UNIT = 0.01f;

    private readonly List<Particle> m_particles = [];
    private Matrix3x2 m_lastPlace;
    private float m_elapsed;
    private float m_owed;
    private float m_unit = 1;

    /// <summary>Raised when it has stopped and its last particle has gone.</summary>
    public event Action? Finished;

    /// <summary>Each particle takes one of them.</summary>
    public required IReadOnlyList<Sprite> Sprites { get; set; }

    /// <summary>Particles thrown at once at the start, and again on each loop.</summary>
    public int Burst { get; set; }

    /// <summary>Particles a second while it plays.</summary>
    public float Rate { get; set; }

    public float Duration { get; set; } = 1;
    public bool Loop { get; set; }
    public bool PlayOnEnable { get; set; } = true;
    public bool UnscaledTime { get; set; }

    /// <summary>Whether particles stay behind when the node moves.</summary>
    public bool LeavesTrail { get; set; }

    /// <summary>The width and height of the ellipse in which particles appear.</summary>
    public Vector2 Area { get; set; }

    public Between Lifetime { get; set; } = (0.5f, 0.9f);
    public Between Speed { get; set; } = (100, 250);

    /// <summary>Degrees, anticlockwise from the right.</summary>
    public Between Direction { get; set; } = (0, 360);

    /// <summary>The width at birth.</summary>
    public Between Size { get; set; } = (24, 40);

    public Between Rotation { get; set; }

    /// <summary>Degrees a second.</summary>
    public Between Spin { get; set; }

    /// <summary>Turns each particle so that its right side points the way it flies.</summary>
    public bool FacesMotion { get; set; }

    /// <summary>Downward acceleration; negative rises.</summary>
    public float Gravity { get; set; }

    /// <summary>How quickly speed is lost: at 1, about two thirds in a second.</summary>
    public float Drag { get; set; }

    /// <summary>The size at death over the size at birth.</summary>
    public float EndScale { get; set; } = 1;

    /// <summary>The colour of the particles born from now on.</summary>
    public Color StartColor { get; set; } = Color.White;

    /// <summary>The last share of its life, over which a particle fades.</summary>
    public float FadeOut { get; set; } = 0.4f;

    public bool IsEmitting { get; private set; }

    /// <summary>Whether it emits or any particle is left.</summary>
    public bool IsPlaying => IsEmitting || m_particles.Count > 0;

    public int ParticleCount => m_particles.Count;

    public override Rect LocalBounds
    {
        get
        {
            var bounds = Rect.Around(Vector2.Zero, Area);
            foreach (var particle in m_particles)
                bounds = bounds.Union(Rect.Around(particle.Position, new Vector2(particle.Size)));
            return new Rect(bounds.Min * m_unit, bounds.Size * m_unit);
        }
    }

    /// <summary>How many are in the air at once while it plays.</summary>
    private int UsualParticles => Burst + (int)(Rate * (Loop ? Lifetime.Max : MathF.Min(Lifetime.Max, Duration)));

    private int MostParticles => PARTICLES_PER_LEVEL * (1 + (int)(Node.Scene?.Quality ?? QualityLevel.High));

    /// <summary>From the particles' pixels to the world.</summary>
    private Matrix3x2 Place => Matrix3x2.CreateScale(m_unit) * Node.WorldMatrix;

    /// <summary>Starts from the beginning; particles in the air fly on.</summary>
    public void Play()
    {
        IsEmitting = true;
        m_elapsed = m_owed = 0;
        m_particles.EnsureCapacity(Math.Min(UsualParticles, MostParticles));
        Emit(Burst);
    }

    /// <summary>Stops emitting; particles in the air fly on.</summary>
    public void Stop() => IsEmitting = false;

    public void Clear() => m_particles.Clear();

    public void Emit(int count)
    {
        FindUnit();
        var chance = Runtime.Current.Get<Chance>();
        count = Sprites.Count > 0 ? Math.Min(count, MostParticles - m_particles.Count) : 0;
        for (; count > 0; count--)
            m_particles.Add(
                new Particle
                {
                    Sprite = Sprites[chance.Index(Sprites.Count)],
                    Color = StartColor,
                    Position = MathX.Direction(chance.Pick((0, 360))) * MathF.Sqrt(chance.Pick((0, 1))) * Area / 2,
                    Velocity = MathX.Direction(chance.Pick(Direction)) * chance.Pick(Speed),
                    Size = chance.Pick(Size),
                    Rotation = chance.Pick(Rotation),
                    Spin = chance.Pick(Spin),
                    Lifetime = chance.Pick(Lifetime),
                }
            );
    }

    /// <summary>Throws one particle from a point of the world. The emitter must not lie on a canvas.</summary>
    public void EmitAt(Vector2 worldPoint)
    {
        var index = m_particles.Count;
        Emit(1);
        if (m_particles.Count > index)
            CollectionsMarshal.AsSpan(m_particles)[index].Position += Node.ToLocal(worldPoint) / WORLD_UNIT;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlayOnEnable)
            Play();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Stop();
        Clear();
        m_lastPlace = default;
    }

    protected internal override void OnLateUpdate()
    {
        if (!IsPlaying)
            return;
        FindUnit();
        var seconds = UnscaledTime ? Time.UnscaledDelta : Time.Delta;
        Move(seconds);
        if (IsEmitting)
            EmitOver(seconds);
        if (IsPlaying)
            return;
        m_lastPlace = default;
        Finished?.Invoke();
    }

    protected internal override void Draw(Painter painter)
    {
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(m_particles))
        {
            var age = particle.Age / particle.Lifetime;
            var width = particle.Size * float.Lerp(1, EndScale, age) * m_unit;
            var angle = particle.Rotation + (FacesMotion ? particle.Velocity.Angle() : 0);
            var placement =
                Matrix3x2.CreateScale(width / particle.Sprite.Bounds.Width)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(angle));
            placement.Translation = particle.Position * m_unit;
            var alpha = MathX.Clamp01(MathF.Min(age / FADE_IN_SHARE, (1 - age) / FadeOut));
            painter.Draw(particle.Sprite, placement, particle.Color.WithAlpha(particle.Color.A * alpha));
        }
    }

    private void FindUnit() => m_unit = Node.FindInParents<Canvas>() is null ? WORLD_UNIT : 1;

    private void Move(float seconds)
    {
        var stayBehind = Matrix3x2.Identity;
        if (LeavesTrail && m_lastPlace != default && Matrix3x2.Invert(Place, out var fromWorld))
            stayBehind = m_lastPlace * fromWorld;
        m_lastPlace = Place;

        var keptSpeed = MathF.Exp(-Drag * seconds);
        foreach (ref var particle in CollectionsMarshal.AsSpan(m_particles))
        {
            particle.Age += seconds;
            particle.Velocity = Vector2.TransformNormal(particle.Velocity, stayBehind) * keptSpeed;
            particle.Velocity.Y -= Gravity * seconds;
            particle.Position = Vector2.Transform(particle.Position, stayBehind) + particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
        }
        m_particles.RemoveAll(static particle => particle.Age >= particle.Lifetime);
    }

    private void EmitOver(float seconds)
    {
        m_owed += Rate * (Loop ? seconds : MathF.Min(seconds, Duration - m_elapsed));
        Emit((int)m_owed);
        m_owed %= 1;
        m_elapsed += seconds;
        if (m_elapsed < Duration && (Loop || Rate > 0))
            return;
        m_elapsed = 0;
        IsEmitting = Loop;
        Emit(Loop ? Burst : 0);
    }

    private struct Particle
    {
        public Sprite Sprite;
        public Color Color;
        public Vector2 Position;
        public Vector2 Velocity;
        public float Size;
        public float Rotation;
        public float Spin;
        public float Age;
        public float Lifetime;
    }

    private sealed class Chance
    {
        private readonly Random m_random = new(~Runtime.Current.Host.Seed);

        public int Index(int count) => m_random.Next(count);

        public float Pick(Between range) => float.Lerp(range.Min, range.Max, m_random.NextSingle());
    }
}
