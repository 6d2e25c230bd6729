namespace Solmira.Common.UI.Motion;

/// <summary>The words with which a piece comes to life: for a template, what is played whenever it is shown; else, at once.</summary>
public static class Liveliness
{
    private const float STAGGER = 0.08f;
    private const float ENTRANCE = 0.26f;

    /// <summary>Near enough to its own size for art that is painted once to serve all the way. Otherwise it starts blurred.</summary>
    private const float ENTRANCE_SCALE = 0.75f;
    private const float HOP = 0.5f;
    private const int HOPS = 4;

    extension(Node node)
    {
        /// <summary>Springs up when its turn has come.</summary>
        public Node Entering(float turn) =>
            node.Playing(() =>
            {
                var spring = node.TweenScale(1, ENTRANCE).From(ENTRANCE_SCALE);
                node.LocalScale = Vector2.Zero; // Unseen until the spring begins.
                return spring.Delay(turn * STAGGER).Ease(Ease.OutBack);
            });

        /// <summary>For a node that has been anchored: it comes in from that far off.</summary>
        public Node SlidingIn(float x, float y)
        {
            var rest = node.AnchoredPosition;
            return node.Playing(() =>
                node.TweenAnchoredPosition(rest, 0.4f).From(rest + new Vector2(x, y)).Ease(Ease.OutCubic)
            );
        }

        /// <summary>For a node that has been anchored: it drifts that far and back.</summary>
        public Node Drifting(float x, float y, float seconds)
        {
            var rest = node.AnchoredPosition;
            return node.Playing(() =>
                node.TweenAnchoredPosition(rest + new Vector2(x, y), seconds).From(rest).ToAndFro()
            );
        }

        public Node Rocking(float degrees, float seconds) =>
            node.Playing(() => node.TweenRotation(degrees, seconds).From(-degrees).ToAndFro());

        public Node Pulsing(float scale, float seconds) =>
            node.Playing(() => node.TweenScale(scale, seconds).From(1).ToAndFro());

        public Node Spinning(float secondsPerTurn) =>
            node.Playing(() =>
                Tween.Value(0, -360, secondsPerTurn, angle => node.LocalRotation = angle).Ease(Ease.Linear).Loops()
            );

        /// <summary>Springs to its own size now, on real time, in place of whatever moved it.</summary>
        /// <param name="from">Its scale at first.</param>
        public void Pop(float seconds, float from)
        {
            node.KillTweens();
            node.TweenScale(1, seconds).From(from).Ease(Ease.OutBack).Unscaled();
        }

        /// <summary>Grows and shrinks a few times, to show where a message sends the player.</summary>
        public void Hop()
        {
            node.KillTweens();
            node.TweenScale(1.16f, HOP / 2)
                .From(1)
                .Ease(Ease.InOutSine)
                .Loops(2 * HOPS, LoopType.BackAndForth)
                .Unscaled();
        }

        private Node Playing(Func<Tween> make) => node.With(new WhileShown(make));
    }

    /// <summary>Swings gently between its two ends until it is stopped.</summary>
    public static Tween ToAndFro(this Tween tween) => tween.Ease(Ease.InOutSine).Loops(type: LoopType.BackAndForth);

    private sealed class WhileShown(Func<Tween> make) : Component
    {
        private Tween? m_tween;

        protected override void OnEnable() => m_tween = make().Unscaled();

        protected override void OnDisable() => m_tween?.Kill();
    }
}
