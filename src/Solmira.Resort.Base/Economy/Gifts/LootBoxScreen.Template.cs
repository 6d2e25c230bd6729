using Solmira.Resort.UI;

namespace Solmira.Resort.Economy.Gifts;

internal sealed partial class LootBoxScreen
{
    private const string ART = "resort/places/gifts/";
    private const int LONGEST_SINGLE_ROW = 5;
    private const float SKY_WIDTH = 1040;
    private const float HOLDER_WIDTH = 196;
    private const float CHEST_SIZE = 440;

    public static Node Template()
    {
        var (glow, sparks, burst) = (Glints(), Sparks(), Confetti());
        var pavilion = Kit.Stack(
            Kit.Picture(ART + "deck"),
            Rays().Pinned(Anchor.Center, 0, -130).Out(out var rays),
            Kit.Picture(ART + "pavilion"),
            Lantern(-590, 1.5f),
            Lantern(590, 1.9f),
            ResortKit.Host("starling", out var host, 440).Pinned(Anchor.Center, -450, -220),
            Kit.Stack(Kit.Bubble(Kit.Heading(out var words), Kit.BubbleArrow()).Entering(6))
                .Pinned(Anchor.Center, -390, 70)
                .Out(out var greeting),
            Kit.Grid(1).Gap(0).Justified(Align.Center).Pinned(Anchor.Center, 0, 115).Out(out GridLayout grid),
            Kit.Stack(
                    Chest(out var chestImage, out var coverImage, out var lid).Out(out var chest),
                    new Node("Glow").With(glow).Pinned(Anchor.Center),
                    new Node("Sparks").With(sparks).Pinned(Anchor.Center),
                    new Node("Burst").With(burst).Pinned(Anchor.Center)
                )
                .Sized(CHEST_SIZE)
                .Pinned(Anchor.Center, 0, -165)
                .Out(out var chestEnd),
            Kit.Stack(Kit.Title("screen.lootbox.title", ButtonStyle.Reward).Entering(0))
                .Anchored(Anchor.Top, 0, 16)
                .Out(out var title),
            Kit.Text(Theme.Number, out var hint).Pinned(Anchor.Bottom, 0, 58).Pulsing(1.06f, 0.7f)
        );

        // The rewards lie outside the button, so that holding one for its tooltip does not close the screen.
        var open = new Button();
        return Kit.Screen(
                Kit.Screen(ResortKit.Dusk(), pavilion).Named("Open").With(open, new ReadOnKeys()),
                new Node("Rewards").Fill().Out(out var rewards)
            )
            .Popping(pavilion)
            .With(
                new FillsWindow(),
                new LootBoxScreen
                {
                    m_openButton = open,
                    m_titleContainer = title,
                    m_hint = hint,
                    m_chest = chest,
                    m_chestImage = chestImage,
                    m_coverImage = coverImage,
                    m_coverAnimator = lid,
                    m_chestEnd = chestEnd,
                    m_glow = glow,
                    m_sparks = sparks,
                    m_burst = burst,
                    m_grid = grid,
                    m_rewardsRoot = rewards,
                    m_host = host,
                    m_rays = rays,
                    m_greeting = greeting,
                    m_greetingText = words,
                    AllowHideUsingEscape = false,
                    ShouldShowWorld = true,
                }
            );
    }

    private Node Prize() =>
        ResortKit.Reward(out _, isFramed: false).Pinned(Anchor.Center).With(new PrizeClick(m_openButton));

    private static Node Holder(int index) =>
        Kit.Stack(Kit.Picture(ART + "cloud").Pinned(Anchor.Center, 0, -48).Entering(index * 1.8f))
            .Named("Holder")
            .Sized(HOLDER_WIDTH, 186);

    private static Node Rays() =>
        Kit.Stack(Kit.Icon("effects/rays", 860).Tinted(Theme.Reward.Light.WithAlpha(0.6f)).Spinning(16)).Entering(0);

    // It swings about the top of its cord.
    private static Node Lantern(float x, float seconds) =>
        Kit.Stack(Kit.Picture(ART + "lantern").Anchored(Anchor.Top))
            .Sized(0)
            .Pinned(Anchor.Top, x, -186)
            .Rocking(5, seconds);

    private static Node Chest(out Image chest, out Image cover, out Animator animator)
    {
        var lid = Kit.Icon(out var lidImage, CHEST_SIZE).Named("Cover").Pinned(Anchor.Center);
        var body = Kit.Stack(Kit.Icon(out chest, CHEST_SIZE), lid);
        cover = lidImage;
        animator = new Animator { DefaultState = INITIAL }
            .Clip(INITIAL, Rattle)
            .Clip(CHEST_COVER, SwingBack);
        return Kit.Stack(body).Named("Chest").Pinned(Anchor.Center).With(animator);

        // Something inside wants out.
        Tween Rattle()
        {
            (lid.AnchoredPosition, lid.LocalScale, lidImage.Color) = (Vector2.Zero, Vector2.One, Color.White);
            return Tween
                .Sequence(
                    Tween.Wait(1),
                    Tween.Value(
                        0,
                        1,
                        0.5f,
                        time => body.LocalRotation = 5 * (1 - time) * MathF.Sin(time * 3 * MathF.Tau)
                    )
                )
                .Loops();
        }

        Tween SwingBack()
        {
            body.LocalRotation = 0;
            return Tween.Together(
                body.TweenScale(1, 0.6f).From(new Vector2(1.15f, 0.8f)).Ease(Ease.OutElastic),
                lid.TweenAnchoredPosition(new(30, 90), 0.2f).Ease(Ease.OutCubic),
                lid.TweenScale(new Vector2(0.9f, 0.4f), 0.2f),
                lidImage.TweenAlpha(0, 0.1f).Delay(0.1f)
            );
        }
    }

    private static ParticleEmitter Glints() =>
        new()
        {
            Sprites = [Art.Get("effects/twinkle")],
            PlayOnEnable = false,
            Loop = true,
            Rate = 9,
            Area = new(460, 380),
            Speed = (5, 30),
            Size = (36, 72),
        };

    private static ParticleEmitter Sparks() =>
        new()
        {
            Sprites = [Art.Get("effects/twinkle")],
            PlayOnEnable = false,
            Loop = true,
            Rate = 16,
            Area = new(200, 30),
            Direction = (65, 115),
            Speed = (120, 260),
            Size = (30, 56),
            Spin = (-120, 120),
        };

    private static ParticleEmitter Confetti() =>
        new()
        {
            Sprites = [Art.Get("effects/petal"), Art.Get("effects/star"), Art.Get("effects/flower")],
            PlayOnEnable = false,
            Burst = 70,
            Lifetime = (1.2f, 2.2f),
            Direction = (30, 150),
            Speed = (600, 1700),
            Gravity = 900,
            Drag = 1.8f,
            Size = (24, 46),
            Rotation = (0, 360),
            Spin = (-400, 400),
        };
}
