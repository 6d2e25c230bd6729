namespace Solmira.Engine.Tweens;

/// <summary>A punch or a shake: an offset around a resting value that ends where it began.</summary>
internal sealed class Wobble(
    Node node,
    string property,
    Func<Vector2> get,
    Action<Vector2> set,
    Func<float, Vector2> offset,
    float seconds
) : Tween(node, seconds, Tweens.Ease.Linear)
{
    private readonly string m_property = property;
    private Vector2? m_rest;

    /// <summary>Swings out and back ever less; the swings to the far side are scaled by the elasticity.</summary>
    public static Func<float, Vector2> Punch(Vector2 punch, int swings, float elasticity) =>
        t =>
        {
            var wave = MathF.Sin(t * swings * MathF.PI);
            var fade = MathF.Min(1, (1 - t) / (1 - 0.5f / swings));
            return punch * fade * (wave < 0 ? wave * elasticity : wave);
        };

    /// <summary>Jumps from side to side, each time turned by up to <paramref name="randomness"/> degrees.</summary>
    public static Func<float, Vector2> Shake(Vector2 strength, int swings, float randomness, bool fadeOut)
    {
        var stops = new Vector2[swings + 1];
        var angle = Rng.Range(0f, 360f);
        for (var i = 1; i < swings; i++)
        {
            angle += 180 + Rng.Range(-randomness, randomness);
            stops[i] = MathX.Direction(angle) * strength * (fadeOut ? 1 - (i - 1f) / swings : 1);
        }
        return t =>
        {
            var stop = Math.Min((int)(t * swings), swings - 1);
            return Vector2.Lerp(stops[stop], stops[stop + 1], t * swings - stop);
        };
    }

    /// <summary>Shares the resting value of a wobble that is under way, so that quick repeats do not drift.</summary>
    private protected override void Capture() =>
        m_rest =
            Runner
                .Of(node)
                .OfType<Wobble>()
                .FirstOrDefault(other =>
                    other.m_property == m_property && other.m_rest is not null && !other.IsComplete
                )
                ?.m_rest
            ?? get();

    private protected override void Apply(float progress) => set(m_rest!.Value + offset(MathX.Clamp01(progress)));
}
