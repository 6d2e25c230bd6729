/*
 * Builds the billboard for a building that is still locked: a poster with background, photo,
 * description and the awaited level, set on a billboard picture with a host beside it. The parts
 * that depend on the building are handed to the LockedBuildingScreen component, which fills them
 * before each showing.
 */
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.UI;

namespace Solmira.Resort.Buildings.Upgrading;

internal sealed partial class LockedBuildingScreen
{
    public static Node Template()
    {
        // Made apart from its node, since the screen needs the image itself to set the building's
        // sprite.
        var background = new Image { Mode = ImageMode.Cover };
        // Holds the signs for both kinds of level. OnBeforeShow leaves either the player level
        // sign or the resort badge with its rank name visible, so both must be built here.
        var poster = Kit.Framed(
                new Node("Background").With(background).Fill(),
                Kit.Icon(out var photo, 500).Pinned(Anchor.Left, 320, 0),
                Kit.Column(
                        Kit.Bubble(Kit.Body(out var description)).Stretched(),
                        Kit.Panel(
                                Kit.Row(Kit.Icon("lock", 52), Kit.Caption(out var opensAt)).Gap(Theme.SMALL_GAP),
                                LevelSign.Template(out var level, 120).Named("PlayerLevel").Out(out var sign),
                                ResortLevelBadge.Template(out var badge, 132),
                                Kit.Caption(out var rankName)
                            )
                            .Gap(0)
                    )
                    .Wide(420)
                    .Anchored(Anchor.Right, 28)
            )
            .Sized(1060, 550);
        // The poster's offset and size fit the frame in the billboard picture and have to change
        // with it.
        var place = Kit.Stack(
            Kit.Picture("resort/places/preview/billboard"),
            poster.Anchored(Anchor.TopLeft, 100, 170),
            ResortKit.Host("bruna", out _, 460, facesLeft: true).Anchored(Anchor.BottomRight, -10, 56)
        );
        return ResortKit
            .Place(Kit.Title(out var title), place)
            .With(
                new LockedBuildingScreen
                {
                    m_title = title,
                    m_description = description,
                    m_opensAt = opensAt,
                    m_playerLevelIcon = sign,
                    m_playerLevelText = level,
                    m_resortLevelBadge = badge,
                    m_rankNameText = rankName,
                    m_background = background,
                    m_photo = photo,
                    ShouldShowWorld = true,
                }
            );
    }
}
