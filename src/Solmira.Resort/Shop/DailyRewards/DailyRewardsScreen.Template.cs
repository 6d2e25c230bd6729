using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.DailyRewards;

internal sealed partial class DailyRewardsScreen
{
    private const float GAP = 14;

    public static Node Template()
    {
        var week = Kit.Row(
                Kit.Grid(3, [.. Enumerable.Range(1, WEEK - 1).Select(_ => DailyRewardView.Template(242, 250, 140))])
                    .Gap(GAP),
                DailyRewardView.Template(296, 2 * 250 + GAP, 230)
            )
            .Gap(GAP);
        var hut = Kit.Stack(
            Kit.Picture(DailyRewardView.ART + "hut"),
            week.Pinned(Anchor.Center, 250, -52),
            new Node("Actor").Sized(580).Pinned(Anchor.Center, -620, -180).Out(out var actor),
            Kit.Bubble(
                    Kit.Heading("screen.daily_rewards.description_title"),
                    Kit.Body("screen.daily_rewards.description"),
                    Kit.BubbleArrow()
                )
                .Wide(470)
                .Pinned(Anchor.Center, -640, 240),
            Kit.MainButton(ButtonStyle.Primary, "word.claim", out var claim)
                .Named("Claim")
                .Wide(420)
                .Pinned(Anchor.Center, 250, -400)
        );
        return ResortKit
            .Place(Kit.Title("screen.daily_rewards.title", ButtonStyle.Reward), hut, ResortKit.Purses())
            .With(
                new DailyRewardsScreen
                {
                    m_dailyRewardViews = week.FindAll<DailyRewardView>(includeInactive: true),
                    m_actorContainer = actor,
                    m_claimButton = claim,
                }
            );
    }
}
