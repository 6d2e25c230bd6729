/*
 * Turns a tween's linear progress into eased progress. Evaluate cuts off both ends first, then
 * picks a curve by the Ease value. Most families are written once, as an "in" shape that reaches 1
 * at 1, and Out and InOut take that shape as a delegate to build the other two. Between the ends
 * the result may leave 0 to 1, as with Back and Elastic, so a caller must not use it as a bounded
 * fraction.
 */
namespace Solmira.Engine.Tweens;

/// <summary>The functions behind <see cref="Ease"/>. Each family is its "in" shape, mirrored for the other two.</summary>
public static class Easing
{
    /// <summary>Maps progress to eased progress: exactly 0 up to 0 and exactly 1 from 1 on.</summary>
    public static float Evaluate(this Ease ease, float t) =>
        ease switch
        {
            _ when t <= 0 => 0,
            _ when t >= 1 => 1,
            Ease.Step => 0,
            Ease.InQuad => Quad(t),
            Ease.OutQuad => Out(Quad, t),
            Ease.InOutQuad => InOut(Quad, t),
            Ease.InSine => Sine(t),
            Ease.OutSine => Out(Sine, t),
            Ease.InOutSine => InOut(Sine, t),
            Ease.InCubic => Cubic(t),
            Ease.OutCubic => Out(Cubic, t),
            Ease.InOutCubic => InOut(Cubic, t),
            Ease.InQuart => Quart(t),
            Ease.OutQuart => Out(Quart, t),
            Ease.InOutQuart => InOut(Quart, t),
            Ease.InQuint => Quint(t),
            Ease.OutQuint => Out(Quint, t),
            Ease.InOutQuint => InOut(Quint, t),
            Ease.InCirc => Circ(t),
            Ease.OutCirc => Out(Circ, t),
            Ease.InOutCirc => InOut(Circ, t),
            Ease.InBack => Back(t),
            Ease.OutBack => Out(Back, t),
            Ease.InOutBack => InOut(Back, t),
            Ease.InElastic => Elastic(t),
            Ease.OutElastic => Out(Elastic, t),
            Ease.InOutElastic => InOut(Elastic, t),
            Ease.InBounce => Bounce(t),
            Ease.OutBounce => Out(Bounce, t),
            Ease.InOutBounce => InOut(Bounce, t),
            _ => t,
        };

    /// <summary>
    /// Runs the shape from its far end and flips it: Quad at 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
    /// </summary>
    private static float Out(Func<float, float> shape, float t) => 1 - shape(1 - t);

    /// <summary>
    /// Each half plays the shape at double speed and half height. Both halves meet at 0.5 because a
    /// shape gives 1 at 1; at 0.75, Quad gives 1 - 0.25 / 2 = 0.875.
    /// </summary>
    private static float InOut(Func<float, float> shape, float t) =>
        t < 0.5f ? shape(2 * t) / 2 : 1 - shape(2 - 2 * t) / 2;

    private static float Quad(float t) => t * t;

    private static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    private static float Cubic(float t) => t * t * t;

    private static float Quart(float t) => Quad(Quad(t));

    private static float Quint(float t) => Quart(t) * t;

    private static float Circ(float t) => 1 - MathF.Sqrt(1 - t * t);

    /// <summary>
    /// Below zero until t passes 1.7 / 2.7, about 0.63, since the bracket is negative up to there;
    /// at 1 it is 2.7 - 1.7 = 1.
    /// </summary>
    private static float Back(float t)
    {
        const float OVERSHOOT = 1.7f;
        return t * t * ((OVERSHOOT + 1) * t - OVERSHOOT);
    }

    /// <summary>
    /// The height doubles with every 0.1 of progress and a full swing takes 0.3. At 0 about -0.0005
    /// is left, so the exact 0 from Evaluate makes no visible jump.
    /// </summary>
    private static float Elastic(float t) => MathF.Pow(2, 10 * (t - 1)) * MathF.Cos((1 - t) * MathF.Tau / 0.3f);

    /// <summary>Three arcs, each twice as wide and four times as high as the last, then the rise to the top.</summary>
    private static float Bounce(float t)
    {
        // The arcs are 1, 2 and 4 units wide and the final rise takes 4 more, which makes 11.
        var x = t * 11;
        var (peak, halfWidth) = x switch
        {
            < 1 => (0.5f, 0.5f),
            < 3 => (2f, 1f),
            < 7 => (5f, 2f),
            _ => (11f, 4f),
        };
        // A parabola that is zero at peak ± halfWidth. Dividing by 16, the square of the last half
        // width, brings the final peak to 1 and the arcs before it to 1/64, 1/16 and 1/4.
        return (Quad(halfWidth) - Quad(x - peak)) / 16;
    }
}
