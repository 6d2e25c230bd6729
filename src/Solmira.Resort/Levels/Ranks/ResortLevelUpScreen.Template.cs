using Solmira.Resort.Economy.Levels;
using static Solmira.Resort.Levels.Celebrations.LevelKit;

namespace Solmira.Resort.Levels.Ranks;

internal sealed partial class ResortLevelUpScreen
{
    // It has no "Hide" clip, because the next level's screen opens right after the button.
    public static Node Template() =>
        Celebration(
                Prop("ceremony"),
                Kit.Title("screen.resort_level_up.title", ButtonStyle.Reward),
                Kit.Column(
                        ResortLevelBadge.Template(out var upper, 320),
                        Kit.Pill(
                                ResortLevelBadge.Template(out var left, 84),
                                Kit.Icon("arrow-right", 44).Tinted(Theme.Reward.Base),
                                ResortLevelBadge.Template(out var right, 84),
                                Kit.Text(Theme.Title, out var name)
                            )
                            .Out(out var newRank)
                    )
                    .Gap(0),
                "prize-table",
                "bruna",
                out var cells,
                out var ok
            )
            .With(
                new ResortLevelUpScreen
                {
                    m_scrollView = cells,
                    m_okButton = ok,
                    m_resortLevelText = name,
                    m_leftBadge = left,
                    m_rightBadge = right,
                    m_upperBadge = upper,
                    m_newRank = newRank,
                    AllowHideUsingEscape = false,
                    ShouldShowWorld = true,
                }
            );
}
