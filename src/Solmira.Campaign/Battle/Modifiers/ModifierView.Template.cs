using Solmira.Campaign.Battle.Grid;
using static Solmira.Campaign.Battle.Grid.GridModifierKeys;

namespace Solmira.Campaign.Battle.Modifiers;

internal sealed partial class ModifierView
{
    private static readonly Swatch[] s_teleportColors =
    [
        Theme.Secondary,
        Theme.Magic,
        new(0xFFB8D9, 0xFF5C9E, 0xB9246E),
    ];

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.AddTemplate(AddressOf(BOMB), Bomb);
        catalogue.AddTemplate(AddressOf(BURNING_GROUND), BurningGround);
        catalogue.AddTemplate(AddressOf(ENERGY_BOOST), EnergyBoost);
        catalogue.AddTemplate(
            AddressOf(ROCK),
            () => View(ROCK, new Animator(), [], [Piece("rock").With(new LocalRock())])
        );
        foreach (var letter in TELEPORT_LETTERS)
        {
            catalogue.AddTemplate(AddressOf(TELEPORT_ORIGIN + letter), () => Pad(letter, isOrigin: true));
            catalogue.AddTemplate(AddressOf(TELEPORT_DESTINATION + letter), () => Pad(letter, isOrigin: false));
        }
    }

    private static Node Bomb()
    {
        var fuseEnd = new Vector2(48, 62);
        var bomb = Piece("bomb")
            .Out(out SpriteRenderer shell)
            .Add(
                Piece("spark", fuseEnd, 0.62f)
                    .With(
                        new Pulse
                        {
                            Period = 0.22f,
                            Swell = new(0.22f),
                            Spin = 200,
                        }
                    ),
                Emitter(Sparks(Theme.Reward.Light, rate: 12, speed: (50, 130), size: (10, 18)), fuseEnd)
            );
        var scorch = Piece("scorch").Hidden();
        var blast = Emitter(Burst("blast", 9, speed: (180, 460), size: (44, 84)));
        var embers = Emitter(Burst("spark", 22, speed: (300, 760), size: (18, 36)));
        var ring = Piece("shockwave").Out(out SpriteRenderer wave).Hidden();

        var animator = new Animator()
            .Clip(
                IGNITE,
                () =>
                    Tween
                        .Together(
                            bomb.TweenScale(1.3f, 0.11f),
                            Tween.Value(0, 0.75f, 0.11f, flash => shell.OwnLook.Flash = flash)
                        )
                        .Loops(Tween.ENDLESS, LoopType.BackAndForth)
            )
            .Clip(
                SPEND,
                () =>
                {
                    bomb.SetActive(false);
                    scorch.SetActive(true);
                    ring.SetActive(true);
                    blast.Get<ParticleEmitter>().Play();
                    embers.Get<ParticleEmitter>().Play();
                    return Tween.Together(
                        ring.TweenScale(1, 0.4f).From(0.2f).Ease(Ease.OutCubic),
                        wave.TweenAlpha(0, 0.4f).Ease(Ease.InQuad)
                    );
                }
            );
        return View(BOMB, animator, [scorch, ring], [bomb, blast, embers]);
    }

    // The fire and whoever stands in it must both be seen: it then burns low behind them, and as before at their sides.
    private static Node BurningGround()
    {
        var blaze = new Node("Blaze").Add(
            Flame(new(-4, 16), 0.62f, 0.47f),
            Flame(new(34, -10), 0.5f, 0.39f),
            Flame(new(-32, -18), 0.54f, 0.56f),
            Flame(new(6, -36), 0.38f, 0.33f)
        );
        var animator = new Animator()
            .Clip(OCCUPIED, () => blaze.TweenScale(0, 0.25f).Ease(Ease.InQuad))
            .Clip(FREE, () => blaze.TweenScale(1, 0.4f).Ease(Ease.OutBack));
        return View(
            BURNING_GROUND,
            animator,
            [Piece("burning-ground")],
            [blaze, Emitter(Rising(Theme.Reward.Base, rate: 7))],
            [Flame(new(-56, -30), 0.58f, 0.51f), Flame(new(56, -28), 0.54f, 0.43f)]
        );
    }

    private static Node Flame(Vector2 place, float size, float period) =>
        Piece("flame", place, size)
            .With(
                new Pulse
                {
                    Period = period,
                    Swell = new(-0.07f, 0.16f),
                    Sway = 5,
                }
            );

    private static Node EnergyBoost()
    {
        var plate = Piece("energy-boost", scale: 0.9f)
            .Out(out SpriteRenderer face)
            .With(new Pulse { Period = 1.3f, Swell = new(0.045f) })
            .Out(out Pulse pulse);
        var motes = Rising(Theme.Reward.Light, rate: 8);
        var burst = Burst("spark", 14, speed: (140, 340), size: (16, 32));
        var animator = new Animator().Clip(
            SPEND,
            () =>
            {
                pulse.Enabled = false;
                motes.Stop();
                burst.Play();
                return Tween.Together(
                    Tween.Value(0, 1, 0.4f, grey => face.OwnLook.Grey = grey),
                    face.TweenAlpha(0.45f, 0.4f)
                );
            }
        );
        return View(ENERGY_BOOST, animator, [plate], [Emitter(motes), Emitter(burst)]);
    }

    // An origin draws its whirl inwards and beckons with an arrow; a destination whirls outwards. Opened under a hero, an
    // origin lights up around him.
    private static Node Pad(char letter, bool isOrigin)
    {
        var color = s_teleportColors[TELEPORT_LETTERS.IndexOf(letter)];
        var whirl = Piece("whirl").Tinted(color.Light).With(new Pulse { Spin = isOrigin ? -150 : 90 });
        var pad = Piece($"teleport-{char.ToLowerInvariant(letter)}")
            .With(new Pulse { Period = 1.4f, Swell = new(0.03f) })
            .Add(new Node("Pool") { LocalScale = new(1, 0.8f) }.Add(whirl));
        var motes = Rising(color.Light, rate: 6);
        var burst = Burst("glint", 16, speed: (120, 320), size: (22, 40));
        burst.StartColor = color.Light;
        var sign = new Node("Sign").Add(Emitter(motes));
        if (isOrigin)
            sign.Add(Piece("arrow", new(0, 6)).With(new Pulse { Period = 0.8f, Swell = new(-0.05f, 0.14f) }));
        var ground = new Node("Pad").Add(pad);
        var light = Beam(color.Light);

        var animator = new Animator()
            .Clip(OCCUPIED, () => Switch(isOpen: false))
            .Clip(FREE, () => Switch(isOpen: true))
            .Clip(COVERED, () => Tween.Together(sign.TweenScale(0, 0.2f), ground.TweenScale(1.25f, 0.3f), Shine(true)))
            .Clip(DISAPPEAR, () => Tween.Together(Vanish(ground), Vanish(sign), Shine(false)));
        return View("Teleport", animator, [ground], [light, sign, Emitter(burst)]);

        Tween Switch(bool isOpen)
        {
            if (!isOpen)
                burst.Play();
            whirl.SetActive(isOpen || !isOrigin);
            return Tween.Together(
                Shine(false),
                sign.TweenScale(isOpen ? 1 : 0, 0.2f),
                ground.TweenScale(isOpen || !isOrigin ? 1 : 0.75f, 0.3f).Ease(Ease.OutBack)
            );
        }

        Tween Shine(bool isOn) => light.TweenScale(isOn ? 1 : 0, 0.3f);
    }

    /// <summary>What lights up behind a hero, still unseen.</summary>
    private static Node Beam(Color color) =>
        At(
            new Node("Light") { LocalScale = Vector2.Zero }.Add(
                Layer("effects/beam", 0.72f).Tinted(color).With(new Pulse { Period = 0.9f, Fade = 0.5f })
            ),
            new(0, -26)
        );

    private static Node View(
        string name,
        Animator animator,
        ReadOnlySpan<Node> lying,
        ReadOnlySpan<Node> standing,
        ReadOnlySpan<Node> inFront = default
    ) =>
        new Node(name)
            .Add(
                new Node("Lying").With(new SortingGroup { SortingOrder = BattleGridNode.GROUND_ORDER }).Add(lying),
                new Node("Standing").With(new SortingGroup()).Out(out SortingGroup group).Add(standing),
                new Node("InFront").With(new SortingGroup()).Out(out SortingGroup front).Add(inFront)
            )
            .With(
                animator,
                new ModifierView
                {
                    m_animator = animator,
                    m_standing = group,
                    m_inFront = front,
                }
            );

    private static Node Piece(string art, Vector2 pixels = default, float scale = 1) =>
        At(Layer($"modifiers/{art}", scale), pixels);

    private static Node Layer(string art, float scale) =>
        new Node(art.Split('/')[^1]) { LocalScale = new(scale) }.With(new SpriteRenderer { Sprite = Art.Get(art) });

    private static Node Emitter(ParticleEmitter emitter, Vector2 pixels = default) =>
        At(new Node("Particles"), pixels).With(emitter);

    private static Node At(Node node, Vector2 pixels)
    {
        node.LocalPosition = pixels / 100;
        return node;
    }

    private static ParticleEmitter Sparks(Color color, float rate, Between speed, Between size) =>
        new()
        {
            Sprites = [Art.Get("modifiers/glint")],
            StartColor = color,
            Loop = true,
            Rate = rate,
            Speed = speed,
            Size = size,
            Lifetime = (0.3f, 0.55f),
            EndScale = 0.3f,
        };

    private static ParticleEmitter Rising(Color color, float rate)
    {
        var emitter = Sparks(color, rate, speed: (45, 90), size: (12, 24));
        (emitter.Area, emitter.Direction, emitter.Lifetime) = (new Vector2(90, 60), (80, 100), (0.7f, 1.1f));
        return emitter;
    }

    private static ParticleEmitter Burst(string art, int count, Between speed, Between size) =>
        new()
        {
            Sprites = [Art.Get($"modifiers/{art}")],
            PlayOnEnable = false,
            Duration = 0.1f,
            Burst = count,
            Speed = speed,
            Size = size,
            Drag = 4,
            Rotation = (0, 360),
            Lifetime = (0.4f, 0.7f),
            EndScale = 0.4f,
        };
}
