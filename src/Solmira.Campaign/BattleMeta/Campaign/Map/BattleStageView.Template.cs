namespace Solmira.Campaign.BattleMeta.Campaign.Map;

internal sealed partial class BattleStageView
{
    public static Node Template(int number)
    {
        var swell = new EasyTweenScaleComponent
        {
            IsPlayOnAwake = false,
            Data = new()
            {
                EndScale = new Vector2(1.15f),
                Base = new() { Duration = 0.26f, Ease = Ease.OutBack },
            },
        };
        var (group, prizeGroup) = (new CanvasGroup(), new CanvasGroup());
        var face = Kit.Stack(
            Kit.Picture("map/stage-ring").Pinned(Anchor.Center, 0, -10).Pulsing(1.12f, 0.7f).Out(out var ring),
            Kit.Picture("map/stage-locked", out var image).With(swell),
            Kit.Text(Theme.Title, out var label).Saying($"{number}").Pinned(Anchor.Center, 0, 14),
            Kit.Picture("map/boss-skull").Pinned(Anchor.Center, 0, 46).Drifting(0, 8, 1.1f).Out(out var skull),
            Kit.Icon("check", 54).Tinted(Theme.Primary.Light).Pinned(Anchor.Center, 56, -24).Out(out var tick),
            Kit.Icon("lock", 48).Pinned(Anchor.Center, 56, -18).Out(out var padlock),
            Kit.Stack(Kit.Caption(out var bannerText))
                .Named("Banner")
                .With(new Image { SpriteScale = 0.55f })
                .Out(out Image banner)
                .Padded(new Edges(20, 0, 20, 10))
                .AtLeast(80, 60)
                .Pinned(Anchor.Center, 0, -70)
        );
        return Kit.Tappable(out var button, face)
            .Named($"Stage {number}")
            .Add(
                BattleStageRewardView
                    .Template(out var reward)
                    .Pinned(Anchor.Center, -146, 14)
                    .Drifting(0, 7, 1.2f + number % 3 * 0.15f)
                    .With(prizeGroup)
            )
            .With(
                group,
                new BattleStageView
                {
                    SelectStageButton = button,
                    m_stageImage = image,
                    m_scaleTween = swell,
                    m_battleStageRewardView = reward,
                    m_number = label,
                    Group = group,
                    PrizeGroup = prizeGroup,
                    m_bannerImage = banner,
                    m_bannerText = bannerText,
                    m_skull = skull,
                    m_ring = ring,
                    m_tick = tick,
                    m_lock = padlock,
                }
            );
    }
}
