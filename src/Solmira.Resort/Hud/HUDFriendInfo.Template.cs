using Solmira.Resort.Friends.Profile;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud;

internal sealed partial class HUDFriendInfo
{
    public static Node Template(out HUDFriendInfo widget)
    {
        var names = Kit.Column(
            Kit.PlayerText(Theme.Number, out var name).AtMost(460),
            Kit.Row(Kit.Icon("guild", 36), Kit.PlayerText(Theme.HeadingOnDark, out var guildName).AtMost(420))
                .Gap(8)
                .Out(out var guild)
        );
        var host = Kit.Row(
            Kit.Tappable(out var profile, Kit.Avatar(out var avatar, 124).Named("HostPortrait")),
            names.Gap(0).Aligned(Align.Start),
            PlayerLevels.Template(out var levels, 100)
        );
        return Kit.Screen(
                Kit.Panel(host).Padded(new Edges(18, 12, 28, 18)).Anchored(Anchor.TopLeft, 22, 14),
                Kit.TileButton(ButtonStyle.Primary, Kit.Icon("home", 96), "hud.visit.home", out var exit)
                    .Named("Home")
                    .Anchored(Anchor.BottomLeft, 18, 10),
                Kit.MainButton(
                        ButtonStyle.Secondary,
                        out var like,
                        Kit.Icon("resort/icons/heart-like", out var heart, 92),
                        Kit.Text(Theme.Title, out var likeText)
                    )
                    .Named("Like")
                    .Anchored(Anchor.BottomRight, 18, 10)
            )
            .AsWidget(
                "FriendInfo",
                widget = new HUDFriendInfo
                {
                    m_levels = levels,
                    m_playerName = name,
                    m_guildContainer = guild,
                    m_guildName = guildName,
                    m_profileAvatar = avatar,
                    m_profileButton = profile,
                    LikeButton = like,
                    m_heart = heart,
                    m_likeText = likeText,
                    ExitButton = exit,
                }
            )
            .Hidden();
    }
}
