namespace Solmira.Campaign.Battle.Views;

/// <summary>The moment at which a spell's effects land.</summary>
internal sealed record Impact : VFXPiece
{
    // A view that ended in the very frame of its signal could lose it.
    public override float End => Start + 0.1f;

    public override void AddTo(Node art, TimelinePlayer timeline) =>
        timeline.Signal(Start, nameof(SignalPurpose.ApplyEffect));
}

/// <summary>Shakes the camera, ever more weakly.</summary>
/// <param name="Pixels">The widest swing.</param>
/// <param name="Seconds">How long it takes to die down.</param>
internal sealed record Tremor(float Pixels, float Seconds = 0.3f) : VFXPiece
{
    public override float End => Start + Seconds;

    public override void AddTo(Node art, TimelinePlayer timeline)
    {
        var shaker = new Shaker();
        art.With(shaker);
        timeline.At(
            Start,
            Tween.Value(0, 1, Seconds, progress => shaker.Displace(SwingAt(progress))).Ease(Ease.Linear)
        );
    }

    private Vector2 SwingAt(float progress)
    {
        var (time, reach) = (progress * Seconds, Pixels * (1 - progress));

        // In the widest and the tallest windows the arena has no margin on one axis, and its edge would show.
        var shape = Runtime.Current.ScreenSize.X / Runtime.Current.ScreenSize.Y;
        return BattleSpace.Pixels(
            shape < 2.2f ? MathF.Sin(time * 53) * reach * 0.6f : 0,
            shape > 1.4f ? -MathF.Sin(time * 71) * reach : 0
        );
    }

    /// <summary>Adds to the camera's place, so tremors may overlap, and takes its share back if it is cut off.</summary>
    private sealed class Shaker : Component
    {
        private Vector2 m_offset;

        public void Displace(Vector2 offset)
        {
            Camera.Main?.Node.LocalPosition += offset - m_offset;
            m_offset = offset;
        }

        protected override void OnDisable() => Displace(Vector2.Zero);
    }
}
