using Solmira.Common.Core.Audio;

namespace Solmira.Resort.World.Effects;

/// <summary>Rockets that burst over a place, one after the other.</summary>
/// <param name="size">Of the place, in units.</param>
internal sealed class Fireworks(Vector2 size, int rockets) : Component
{
    private const float SECONDS_TO_FIRST = 0.4f;
    private const float SECONDS_BETWEEN = 0.3f;
    private const float LONGEST_SPARK = 1.4f;

    private static readonly AudioEvent s_bang = new("play_like_balloon_pop");
    private static readonly Color[] s_colors =
    [
        Theme.Reward.Base,
        Color.Hex(0xFF7DB0),
        Theme.Secondary.Light,
        Theme.Magic.Light,
    ];

    [Inject]
    private readonly AudioManager m_audio = null!;

    protected override void OnStart()
    {
        for (var i = 0; i < rockets; i++)
        {
            var rocket = i;
            Tween.After(SECONDS_TO_FIRST + SECONDS_BETWEEN * rocket, () => Burst(rocket)).For(this);
        }
        Tween.After(SECONDS_TO_FIRST + SECONDS_BETWEEN * rockets + LONGEST_SPARK, Node.Destroy).For(this);
    }

    private void Burst(int rocket)
    {
        var stars = new ParticleEmitter
        {
            Sprites = [Art.Get("effects/glint"), Art.Get("effects/twinkle")],
            StartColor = s_colors[rocket % s_colors.Length],
            Burst = 36,
            Size = (50, 90),
            Speed = (550, 900),
            Drag = 2.6f,
            Gravity = 260,
            Spin = (-200, 200),
            Lifetime = (0.9f, LONGEST_SPARK),
            EndScale = 0.4f,
            SortingLayer = SortingLayers.CLICKABLE,
            SortingOrder = -8,
        };

        // Steps of the golden angle never burst twice in one place.
        var place = MathX.Direction(rocket * 137.5f) * size * 0.25f + new Vector2(0, 2);
        var burst = new Node("Burst") { LocalPosition = place }.With(stars);
        Node.Add(burst);
        m_audio.PostEvent(s_bang, burst);
    }
}
