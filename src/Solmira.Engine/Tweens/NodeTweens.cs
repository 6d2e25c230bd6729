/*
 * Builds tweens that move, scale, turn, punch or shake a node. Most hand Tween.To a getter and a
 * setter for one property, and For then names the node as target, so the tween dies with the node
 * and KillTweens can find it. Punches and shakes go through Wobble, which is given the node
 * directly. A tween plays from the moment it is made, so options such as a delay are chained on at
 * once.
 */
namespace Solmira.Engine.Tweens;

/// <summary>Tweens of a node's place, size and turn. The node is their target.</summary>
public static class NodeTweens
{
    extension(Node node)
    {
        // The end is a world position, unlike in TweenLocalPosition, where it is relative to the
        // parent.
        public Tween<Vector2> TweenPosition(Vector2 end, float seconds) =>
            Tween.To(() => node.Position, value => node.Position = value, end, seconds).For(node);

        // Each step reads the position anew and replaces only Y, so something else may move the
        // node along X meanwhile.
        public Tween<float> TweenPositionY(float end, float seconds) =>
            Tween.To(() => node.Position.Y, y => node.Position = node.Position with { Y = y }, end, seconds).For(node);

        public Tween<Vector2> TweenLocalPosition(Vector2 end, float seconds) =>
            Tween.To(() => node.LocalPosition, value => node.LocalPosition = value, end, seconds).For(node);

        public Tween<Vector2> TweenAnchoredPosition(Vector2 end, float seconds) =>
            Tween.To(() => node.AnchoredPosition, value => node.AnchoredPosition = value, end, seconds).For(node);

        // Can run together with TweenAnchoredY, each with its own time and ease, because each
        // writes back the other axis as it finds it.
        public Tween<float> TweenAnchoredX(float end, float seconds) =>
            Tween
                .To(
                    () => node.AnchoredPosition.X,
                    x => node.AnchoredPosition = node.AnchoredPosition with { X = x },
                    end,
                    seconds
                )
                .For(node);

        public Tween<float> TweenAnchoredY(float end, float seconds) =>
            Tween
                .To(
                    () => node.AnchoredPosition.Y,
                    y => node.AnchoredPosition = node.AnchoredPosition with { Y = y },
                    end,
                    seconds
                )
                .For(node);

        public Tween<Vector2> TweenScale(Vector2 end, float seconds) =>
            Tween.To(() => node.LocalScale, value => node.LocalScale = value, end, seconds).For(node);

        public Tween<Vector2> TweenScale(float end, float seconds) => node.TweenScale(new Vector2(end), seconds);

        /// <summary>Turns to a local angle the long way if need be: 720 is two full turns.</summary>
        public Tween<float> TweenRotation(float degrees, float seconds) =>
            Tween.To(() => node.LocalRotation, value => node.LocalRotation = value, degrees, seconds).For(node);

        /// <summary>Moves along a smooth curve from where the node is through world points.</summary>
        public Tween TweenPath(Vector2[] points, float seconds)
        {
            // Built only when the delay is over, so that the curve begins where the node stands
            // then, not where it stood when the tween was made. OnStart runs before the first
            // value is applied, so the setter never meets null. After a rewind OnStart runs again,
            // but ??= keeps the first curve and the replay follows the same path. The points must
            // not be empty, as the first is compared with the node's position; if they match, it
            // is not added twice.
            Spline path = null!;
            return Tween
                .Value(0, 1, seconds, fraction => node.Position = path.Evaluate(fraction))
                .OnStart(() =>
                    path ??= new Spline(
                        points[0] == node.Position && points.Length > 1 ? points : [node.Position, .. points]
                    )
                )
                .For(node);
        }

        /// <param name="vibrato">Swings a second.</param>
        /// <param name="elasticity">From 0 to 1, how far it swings back beyond its resting scale.</param>
        public Tween PunchScale(Vector2 punch, float seconds, int vibrato = 10, float elasticity = 1) =>
            new Wobble(
                node,
                nameof(Node.LocalScale),
                () => node.LocalScale,
                value => node.LocalScale = value,
                Wobble.Punch(punch, Swings(vibrato, seconds), elasticity),
                seconds
            );

        // The same punch on both axes.
        public Tween PunchScale(float punch, float seconds, int vibrato = 10, float elasticity = 1) =>
            node.PunchScale(new Vector2(punch), seconds, vibrato, elasticity);

        // Moves the anchored position, not the world position. Vibrato counts swings a second, so
        // 10 over half a second makes 5.
        public Tween ShakePosition(
            Vector2 strength,
            float seconds,
            int vibrato = 10,
            float randomness = 90,
            bool fadeOut = true
        ) =>
            new Wobble(
                node,
                nameof(Node.AnchoredPosition),
                () => node.AnchoredPosition,
                value => node.AnchoredPosition = value,
                Wobble.Shake(strength, Swings(vibrato, seconds), randomness, fadeOut),
                seconds
            );

        // Goes by target, so it also reaches tweens made elsewhere that name this node.
        public void KillTweens(bool complete = false) => Tween.KillAll(node, complete);
    }

    /// <summary>Starts from the same value on both axes.</summary>
    public static Tween From(this Tween<Vector2> tween, float start) => tween.From(new Vector2(start));

    /// <summary>
    /// Drops the fraction and keeps at least two swings: 10 a second over 0.25 seconds gives 2, and
    /// over 0.1 seconds 1, raised to 2.
    /// </summary>
    private static int Swings(int vibrato, float seconds) => Math.Max(2, (int)(vibrato * seconds));
}
