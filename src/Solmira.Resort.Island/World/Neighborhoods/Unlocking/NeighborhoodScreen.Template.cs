using Solmira.Resort.Economy.Levels;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

internal sealed partial class NeighborhoodScreen
{
    private const string ART = "resort/places/land/";

    public static Node Template()
    {
        var conditions = Kit.Pill(
                Kit.Icon("lock", 64),
                Kit.Row(
                        Kit.Text(Theme.Number, "screen.unlock_neighborhood.resort_level"),
                        ResortLevelBadge.Template(out var badge),
                        Kit.Number(out var rankName)
                    )
                    .Out(out var resortLevel),
                Kit.Row(
                        Kit.Text(Theme.Number, "screen.unlock_neighborhood.level"),
                        LevelSign.Template(out var level, 92)
                    )
                    .Out(out var playerLevel),
                Kit.Number(out var unreachable)
            )
            .Padded(32, 0)
            .Tall(104);
        var action = Kit.MainButton(ButtonStyle.Primary, "screen.unlock_neighborhood.button", out var unlock)
            .Named("UnlockButton");
        var camp = Kit.Stack(
            Kit.Picture(ART + "camp").Solid(),
            Kit.Picture("resort/scenery/wild_palm_1").Sized(300, 438).Pinned(Anchor.Right, -120, -40),
            Kit.Stack(Kit.Picture(ART + "easel"), IslandChart.Template(out var chart).Pinned(Anchor.Top, 0, -236))
                .Pinned(Anchor.Left, 410, -50),
            Kit.Bubble(Kit.Body(out var description), Kit.BubbleArrow().Pinned(Anchor.BottomLeft, 44, -8))
                .Wide(640)
                .Pinned(Anchor.Top, 228, -316),
            Kit.Picture(ART + "bench").Pinned(Anchor.Bottom, 310, 232),
            ResortKit.Requirements(out var costs, 124).Pinned(Anchor.Bottom, 310, 362),
            ResortKit.Host("bruna", out var host, 400).Pinned(Anchor.BottomLeft, 590, 240),
            Kit.Stack(conditions, action).Pinned(Anchor.Bottom, 310, 116)
        );
        return ResortKit
            .Place(
                Kit.Title(out var name),
                camp,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.neighborhood)
            )
            .With(
                new NeighborhoodScreen
                {
                    m_objectsToShowIfIsLocked = [conditions],
                    m_objectsToShowIfIsUnlock = [action],
                    m_nameText = name,
                    m_descriptionText = description,
                    m_chart = chart,
                    m_itemRequirementViews = costs,
                    m_host = host,
                    m_resortLevel = resortLevel,
                    m_resortLevelBadge = badge,
                    m_rankNameText = rankName,
                    m_playerLevel = playerLevel,
                    m_playerLevelText = level,
                    m_unreachableText = unreachable,
                    m_unlockButton = unlock,
                    ShouldShowWorld = true,
                }
            );
    }
}
