namespace Solmira.Campaign.Battle.Views;

/// <summary>Particles of an effect: thrown at once, or over a time.</summary>
/// <param name="Picture">A picture of the effects' folder.</param>
/// <param name="Count">How many are thrown; for an endless spray, how many a second.</param>
/// <param name="Size">The width of the largest, in design pixels.</param>
internal sealed record Spray(string Picture, int Count, float Size) : VFXPiece
{
    private const float LEAST = 0.6f;

    public float Seconds { get; init; }
    public bool IsEndless { get; init; }
    public float Lifetime { get; init; } = 0.5f;
    public float Speed { get; init; }
    public Between Direction { get; init; } = (0, 360);
    public Vector2 Area { get; init; }
    public float Gravity { get; init; }
    public float Drag { get; init; }
    public float Angle { get; init; }
    public float Spin { get; init; }
    public float EndScale { get; init; } = 0.5f;
    public bool FacesMotion { get; init; }

    public override float End => IsEndless ? Start : Start + Seconds + Lifetime;

    public Spray Living(float seconds) => this with { Lifetime = seconds };

    public Spray Over(float seconds) => this with { Seconds = seconds };

    public Spray Endless() => this with { IsEndless = true };

    public Spray Within(float width, float height) => this with { Area = new(width, height) };

    /// <summary>Flies out on all sides, and slows down.</summary>
    public Spray Bursting(float speed) => this with { Speed = speed, Drag = 5 };

    public Spray Heading(float degrees, float speed, float spread = 0) =>
        this with
        {
            Speed = speed,
            Direction = (degrees - spread, degrees + spread),
        };

    public Spray Rising(float speed) => Heading(90, speed, 8);

    /// <summary>Is thrown up, and falls back.</summary>
    public Spray Tossed(float speed) => Heading(90, speed, 50) with { Gravity = 1500, EndScale = 0.8f };

    public Spray Tumbling() => this with { Spin = 320 };

    public Spray Pointed() => this with { FacesMotion = true };

    public override void AddTo(Node art, TimelinePlayer timeline)
    {
        var emitter = new ParticleEmitter
        {
            Sprites = [Art.Get(VFXAssets.ART_FOLDER + Picture)],
            PlayOnEnable = false,
            Loop = IsEndless,
            Duration = IsEndless ? 1 : Seconds,
            Burst = IsEndless || Seconds > 0 ? 0 : Count,
            Rate =
                IsEndless ? Count
                : Seconds > 0 ? Count / Seconds
                : 0,
            Lifetime = (Lifetime * LEAST, Lifetime),
            Speed = (Speed * LEAST, Speed),
            Size = (Size * LEAST, Size),
            Direction = Direction,
            Area = Area,
            Gravity = Gravity,
            Drag = Drag,
            Rotation = (Angle - Spin, Angle + Spin),
            Spin = (-Spin, Spin),
            EndScale = EndScale,
            FacesMotion = FacesMotion,
            StartColor = Tint,
            SortingLayer = Layer,
            SortingOrder = (int)Depth + 1,
        };
        art.Add(new Node(Picture) { LocalPosition = Place / 100 }.With(emitter));
        timeline.At(Start, emitter.Play);
    }
}
