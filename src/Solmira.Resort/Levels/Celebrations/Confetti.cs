namespace Solmira.Resort.Levels.Celebrations;

/// <summary>One shower of paper over the window each time that it is shown.</summary>
internal sealed class Confetti : Component
{
    private const int SCRAPS = 90;
    private const float SECONDS = 4.5f;

    private static readonly Color[] s_colors =
    [
        Theme.Reward.Base,
        Theme.Danger.Base,
        Theme.Secondary.Light,
        Theme.Primary.Base,
        Theme.Magic.Light,
        Color.White,
    ];

    private Tween? m_fall;

    public static Node Template() =>
        new Node(nameof(Confetti))
            .Fill()
            .With(new Confetti())
            .Add([
                .. Enumerable
                    .Range(0, SCRAPS)
                    .Select(i =>
                        LevelKit.Prop("confetti").Tinted(s_colors[i % s_colors.Length]).Pinned(Anchor.Top, 0, 40)
                    ),
            ]);

    protected override void OnEnable() => m_fall = Tween.Value(0, 1, SECONDS, Scatter).Ease(Ease.Linear).Unscaled();

    protected override void OnDisable() => m_fall?.Kill();

    // Multiples of irrational numbers spread evenly, and leave the game's dice alone.
    private void Scatter(float progress)
    {
        var (room, index) = (Node.Rect.Size, 0);
        foreach (var scrap in Node.Children)
        {
            var (across, delay, pace) = (++index * 0.618034f % 1, index * 0.414214f % 1, index * 0.732051f % 1);
            var fallen = Math.Clamp((progress - 0.4f * delay) * (1.7f + pace), 0, 1);
            var flutter = fallen * (10 + 8 * pace) + index;
            scrap.AnchoredPosition = new(
                (across - 0.5f) * room.X + 36 * MathF.Sin(flutter),
                40 - fallen * (room.Y + 80)
            );
            scrap.LocalRotation = 25 * flutter;
            scrap.LocalScale = new(1, MathF.Cos(1.7f * flutter));
        }
    }
}
