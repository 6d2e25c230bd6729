/*
 * Builds particle effects by name. The table maps each name to a function that makes new emitters,
 * and Template puts each emitter on a child node of its own under a node named after the effect.
 * CinematicInstaller registers every key as a prefab, and the title card's emblem asks for
 * "sparkles" directly.
 */
namespace Solmira.Common.Story.Cinematics;

/// <summary>The particle effects that a screenplay's events can name.</summary>
internal static class CinematicParticles
{
    /// <summary>
    /// Functions rather than finished emitters, so that two nodes of the same effect share none.
    /// The first four effects loop and the last three are single bursts; "confetti" makes three
    /// emitters, one for each swatch, with a rate of 6 each and 18 together.
    /// </summary>
    private static readonly Dictionary<string, Func<ParticleEmitter[]>> s_effects = new()
    {
        ["sparkles"] = () => [Sparkles()],
        ["petals"] = () => [Falling("petal", Color.Hex(0xFFB3D6), rate: 6)],
        ["confetti"] = () =>
            [.. ((Swatch[])[Theme.Reward, Theme.Danger, Theme.Secondary]).Select(row => Falling("glint", row.Base, 6))],
        ["embers"] = () => [Embers()],
        ["dust"] = () => [Burst("puff", Theme.Paper.Base, size: 110, direction: (0, 180))],
        ["stars"] = () => [Burst("star", Theme.Reward.Base, size: 64, direction: (0, 360))],
        ["blaze"] = () => [Burst("flame", Color.White, size: 120, direction: (0, 180))],
    };

    public static IEnumerable<string> Keys => s_effects.Keys;

    /// <summary>
    /// A name that is not in the table throws KeyNotFoundException.
    /// </summary>
    public static Node Template(string key)
    {
        var effect = new Node(key);
        foreach (var emitter in s_effects[key]())
        {
            // Set here for every effect, to match the stage's skeletons, which run unscaled as
            // well.
            emitter.UnscaledTime = true;
            effect.Add(new Node("Particles").With(emitter));
        }
        return effect;
    }

    private static Sprite[] Pictures(string name) => [Art.Get($"effects/{name}")];

    /// <summary>
    /// Loops in a square of 260, which fits inside the emblem's box of 340.
    /// </summary>
    private static ParticleEmitter Sparkles() =>
        new()
        {
            Sprites = Pictures("glint"),
            StartColor = Theme.Reward.Light,
            Loop = true,
            Rate = 10,
            Area = new Vector2(260),
            Lifetime = (0.8f, 1.5f),
            Speed = (30, 120),
            Size = (36, 76),
            Spin = (-60, 60),
            EndScale = 0.2f,
        };

    /// <summary>Over the whole frame, for an anchor near its top.</summary>
    private static ParticleEmitter Falling(string picture, Color color, float rate) =>
        new()
        {
            Sprites = Pictures(picture),
            StartColor = color,
            Loop = true,
            Rate = rate,
            Area = new Vector2(3000, 600),
            Lifetime = (4, 6),
            Direction = (280, 310),
            Speed = (130, 230),
            Size = (26, 46),
            Rotation = (0, 360),
            Spin = (-160, 160),
        };

    /// <summary>
    /// The directions lie around 90, opposite to the 280 to 310 of Falling, so the flames rise
    /// where petals fall. No start colour is given, unlike in the other emitters.
    /// </summary>
    private static ParticleEmitter Embers() =>
        new()
        {
            Sprites = Pictures("flame"),
            Loop = true,
            Rate = 12,
            Area = new Vector2(200, 50),
            Lifetime = (1.2f, 2.2f),
            Direction = (60, 130),
            Speed = (160, 380),
            Gravity = 160,
            Size = (26, 56),
            EndScale = 0.3f,
        };

    /// <summary>
    /// The area, speed and particle size follow from the size given. For "dust", 110 gives an area
    /// 220 wide, sizes from 55 to 110 and speeds from 330 to 800. Above a size of about 266 the
    /// lower speed would pass the upper one.
    /// </summary>
    private static ParticleEmitter Burst(string picture, Color color, float size, Between direction) =>
        new()
        {
            Sprites = Pictures(picture),
            StartColor = color,
            Burst = 16,
            Area = new Vector2(2 * size, 20),
            Lifetime = (0.5f, 1),
            Direction = direction,
            Speed = (3 * size, 800),
            Drag = 3,
            Size = (size / 2, size),
            EndScale = 0.5f,
        };
}
