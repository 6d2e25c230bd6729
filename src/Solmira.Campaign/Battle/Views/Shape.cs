namespace Solmira.Campaign.Battle.Views;

/// <summary>
/// One picture of an effect, and how it moves while it is seen. Lengths are design pixels from the middle of the cell,
/// for a unit that faces right; angles are degrees, anticlockwise.
/// </summary>
/// <param name="Picture">A picture of the effects' folder.</param>
/// <param name="Width">Its width at full size.</param>
internal sealed record Shape(string Picture, float Width) : VFXPiece
{
    public float Seconds { get; init; } = 0.3f;
    public Vector2 Travel { get; init; }
    public Ease TravelEase { get; init; }
    public Vector2 StartScale { get; init; } = Vector2.One;
    public Vector2 EndScale { get; init; } = Vector2.One;
    public Ease ScaleEase { get; init; }

    /// <summary>The share of its life in which it reaches <see cref="EndScale"/>.</summary>
    public float ScaleShare { get; init; } = 1;
    public float StartAngle { get; init; }
    public float EndAngle { get; init; }

    /// <summary>Turned, with its way, from straight ahead towards the unit's target.</summary>
    public bool IsAimed { get; init; }

    /// <summary>The height that is left after turning: under 1 for what lies on the ground.</summary>
    public float Squash { get; init; } = 1;
    public float FadeInShare { get; init; }
    public float FadeOutShare { get; init; } = 0.35f;

    // These run on the game's clock, so they go on while a lasting effect's timeline waits.
    public float DegreesASecond { get; init; }
    public float Pulse { get; init; }
    public Vector2 Orbit { get; init; }
    public float OrbitPhase { get; init; }

    public override float End => Start + Seconds;

    public Shape For(float seconds) => this with { Seconds = seconds };

    public Shape Moving(float x, float y, Ease ease = Ease.OutQuad) =>
        this with
        {
            Travel = new(x, y),
            TravelEase = ease,
        };

    /// <summary>Comes from this far away, ever faster, and ends at its place.</summary>
    public Shape Falling(float fromX, float fromY) =>
        Moving(-fromX, -fromY, Ease.InQuad) with
        {
            Place = Place + new Vector2(fromX, fromY),
            FadeInShare = 0.15f,
            FadeOutShare = 0,
        };

    public Shape Growing(float from, float to = 1, Ease ease = Ease.OutCubic) =>
        this with
        {
            StartScale = new(from),
            EndScale = new(to),
            ScaleEase = ease,
        };

    /// <summary>Springs to its size early in its life.</summary>
    public Shape Popping(float fromX = 0.2f, float fromY = 0.2f, float share = 0.35f) =>
        this with
        {
            StartScale = new(fromX, fromY),
            ScaleEase = Ease.OutBack,
            ScaleShare = share,
        };

    public Shape Turned(float angle) => Turning(angle, angle);

    public Shape Turning(float from, float to) => this with { StartAngle = from, EndAngle = to };

    public Shape Aimed() => this with { IsAimed = true };

    public Shape Fading(float inShare, float outShare) => this with { FadeInShare = inShare, FadeOutShare = outShare };

    /// <summary>Lies on the board, under everyone's feet.</summary>
    public Shape Flat(float squash = 0.5f) => this with { Squash = squash, Depth = Depth.Ground };

    public Shape Spinning(float degreesASecond) => this with { DegreesASecond = degreesASecond };

    public Shape Pulsing(float amount) => this with { Pulse = amount };

    /// <summary>Copies that circle its place at even distances.</summary>
    public VFXPiece Circling(int count, float radiusX, float radiusY) =>
        Many(count, index => this with { Orbit = new(radiusX, radiusY), OrbitPhase = 360f * index / count });

    public override void AddTo(Node art, TimelinePlayer timeline)
    {
        var renderer = new ShapeRenderer(this)
        {
            SortingLayer = Layer,
            SortingOrder = (int)Depth,
            Color = Tint.WithAlpha(0),
        };
        art.With(renderer);
        timeline.At(Start, Tween.Value(0, 1, Seconds, renderer.ShowAt).Ease(Ease.Linear));
    }
}
