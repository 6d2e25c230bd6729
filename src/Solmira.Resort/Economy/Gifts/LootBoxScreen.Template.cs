namespace Solmira.Resort.Economy.Gifts;

internal sealed partial class LootBoxScreen
{
    private const int MAX_COLUMNS = 6;
    private const float CHEST_SIZE = 440;

    public static Node Template()
    {
        var glow = Glints();
        var sparks = Sparks();
        var burst = Confetti();
        var host = new Skeleton { Rig = Rigs.Get("resort/starling"), DefaultClip = "Idle" };
        var place = Kit.Stack(
                Kit.Stack(
                        Chest(out var chestImage, out var coverImage, out var lid).Out(out var chest),
                        new Node("Glow").With(glow).Pinned(Anchor.Center),
                        new Node("Sparks").With(sparks).Pinned(Anchor.Center),
                        new Node("Burst").With(burst).Pinned(Anchor.Center)
                    )
                    .Sized(CHEST_SIZE)
                    .Pinned(Anchor.Center, 0, -170)
                    .Out(out var chestEnd),
                new Node("Host") { LocalScale = new(2.2f) }
                    .With(host)
                    .Pinned(Anchor.Center, -500, -400),
                Kit.Grid(1).Pinned(Anchor.Center, 0, 160).Out(out GridLayout grid),
                new Node("Rewards").Fill().Out(out var rewards)
            )
            .Sized(1500, 1080);
        return Kit.Screen(
                Kit.Scrim(),
                place,
                Kit.Stack(Kit.Title("screen.lootbox.title").Entering(0)).Anchored(Anchor.Top, 0, 16).Out(out var title),
                Kit.Text(Theme.Number, out var hint).Pinned(Anchor.Bottom, 0, 56).Pulsing(1.06f, 0.7f)
            )
            .With(new PointerArea(), new Button())
            .Out(out Button open)
            .Popping(place)
            .With(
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
                    AllowHideUsingEscape = false,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Holder() => Kit.Space(170).Named("Holder");

    private static Node Chest(out Image chest, out Image cover, out Animator animator)
    {
        var lid = Kit.Icon(out var lidImage, CHEST_SIZE).Named("Cover").Pinned(Anchor.Center);
        var body = Kit.Stack(Kit.Icon(out chest, CHEST_SIZE), lid);
        cover = lidImage;
        animator = new Animator { DefaultState = INITIAL }
            .Clip(INITIAL, Rattle)
            .Clip(CHEST_COVER, FlyOff);
        return Kit.Stack(body).Named("Chest").Pinned(Anchor.Center).With(animator);

        // Something inside wants out.
        Tween Rattle()
        {
            (lid.AnchoredPosition, lid.LocalRotation, lidImage.Color) = (Vector2.Zero, 0, Color.White);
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

        Tween FlyOff()
        {
            body.LocalRotation = 0;
            return Tween.Together(
                body.TweenScale(1, 0.6f).From(new Vector2(1.15f, 0.8f)).Ease(Ease.OutElastic),
                lid.TweenAnchoredPosition(new(330, 380), 0.5f).Ease(Ease.OutCubic),
                lid.TweenRotation(-70, 0.5f),
                lidImage.TweenAlpha(0, 0.25f).Delay(0.25f)
            );
        }
    }

    private static ParticleEmitter Glints() =>
        new()
        {
            Sprites = [Art.Get("effects/glint")],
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
            Sprites = [Art.Get("effects/star"), Art.Get("effects/glint")],
            PlayOnEnable = false,
            Loop = true,
            Rate = 16,
            Area = new(200, 30),
            Direction = (65, 115),
            Speed = (120, 260),
            Size = (22, 46),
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
