using Solmira.Resort.UI;
using static Solmira.Resort.Levels.Celebrations.LevelKit;

namespace Solmira.Resort.Levels.Celebrations;

internal sealed partial class LevelUpMilestoneScreen
{
    public static Node Template()
    {
        var speech = Kit.Bubble(Kit.Heading(out var description), Kit.BubbleArrow(Anchor.Left));
        Node board = null!;
        board = Cells(out var cells, 974, margin: 8, MakeRoom);
        return ResortKit
            .Place(
                Kit.Title("screen.level_up_milestone.title", ButtonStyle.Secondary),
                Kit.Stack(
                    Prop("lobby"),
                    ResortKit.Host("cappy", out _, 440).Pinned(Anchor.Center, -560, -80),
                    Prop("desk").Anchored(Anchor.Bottom),
                    speech.Pinned(Anchor.Center, 160, 165),
                    board.Pinned(Anchor.Center, 240, -56),
                    Kit.Entry(
                            Medal(out var current, 160),
                            Kit.Column(
                                    Kit.PlayerText(Theme.Heading, out var nickname),
                                    Kit.Bar(ButtonStyle.Secondary, out var bar, 56, Kit.Caption(out var amount))
                                )
                                .Gap(4)
                                .Flex(),
                            Medal(out var next, 160)
                        )
                        .Wide(1240)
                        .Anchored(Anchor.Bottom, 0, 20)
                )
            )
            .With(
                new LevelUpMilestoneScreen
                {
                    m_scrollView = cells,
                    m_nicknameText = nickname,
                    m_currentLevelText = current,
                    m_nextLevelText = next,
                    m_xpAmountText = amount,
                    m_xpBar = bar,
                    m_levelDescriptionText = description,
                    ShouldShowWorld = true,
                }
            );

        void MakeRoom(bool forTwoRows)
        {
            speech.AnchoredPosition = new Vector2(160, forTwoRows ? 268 : 165);
            board.AnchoredPosition = new Vector2(240, forTwoRows ? 16 : -56);
        }
    }
}
