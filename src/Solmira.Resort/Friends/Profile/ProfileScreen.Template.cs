using Solmira.Resort.Economy.Levels;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Profile;

internal sealed partial class ProfileScreen
{
    public static Node Template()
    {
        var portrait = Kit.Stack(
            Kit.Stack(Kit.Icon(out var image, 276)).With(new Mask { CornerRadius = 138 }),
            Kit.IconButton(ButtonStyle.Primary, "refresh", out var changeAvatar, 88)
                .Named("ChangeAvatar")
                .Add(Kit.Alert().Named("AvatarNews").Out(out var news))
                .Pinned(Anchor.BottomRight, 20, 40)
        );
        var names = Kit.Column(
            NamePlate(Kit.PlayerText(Theme.Heading, out var nickname), "pencil", "EditName", out var editName),
            NamePlate(Kit.PlayerText(Theme.Subheading, out var guildName), "guild", "OpenGuild", out var guild)
        );
        var bars = Kit.Column(
            Progress(ButtonStyle.Secondary, LevelSign.Template(out var level, 90), out var playerBar),
            Progress(ButtonStyle.Magic, ResortLevelBadge.Template(out var badge, 90), out var resortBar)
        );
        resortBar.Bar.Fill.Sprite = Art.Get("resort/hud/bar-appeal");

        var office = Kit.Stack(
            Kit.Picture("resort/places/profile/office"),
            portrait.Pinned(Anchor.Center, -280, 120),
            names.Gap(2).Pinned(Anchor.Center, -280, -140),
            bars.Gap(0).Pinned(Anchor.Center, -280, -362),
            ResortKit.Host("cappy", out _, 380).Pinned(Anchor.Center, -690, -270),
            Kit.Row(ProfileScreenTabButton.Template(ProfileScreenTabType.STATISTICS, out var tab))
                .Pinned(Anchor.Center, 360, 222),
            StatisticsTabContainer.Template(out var statistics).Pinned(Anchor.Center, 366, -116)
        );
        return ResortKit
            .Place(Kit.Title("profile.screen.title"), office)
            .With(
                new ProfileScreen
                {
                    m_profileImage = image,
                    m_avatarNotification = news,
                    m_nickname = nickname,
                    m_guildName = guildName,
                    m_levels = new(level, badge),
                    m_playerBar = playerBar,
                    m_resortBar = resortBar,
                    m_changeAvatarButton = changeAvatar,
                    m_editNameButton = editName,
                    m_guildButton = guild,
                    m_tabButtons = [tab],
                    m_tabContainers = [statistics],
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node NamePlate(Node text, string icon, string name, out Button button) =>
        Kit.Row(
                Kit.Entry(text.Wide(350)).Tall(84).AlignedSelf(Align.Center),
                Kit.IconButton(ButtonStyle.Secondary, icon, out button, 84).Named(name)
            )
            .Gap(8)
            .Tall(90);

    private static Node Progress(ButtonStyle style, Node emblem, out LevelBar levelBar)
    {
        var bar = Kit.Bar(style, out var progress, 50, Kit.Text(Theme.Small, out var text));
        var meter = Kit.Column(bar, Kit.Text(Theme.Note with { Color = Color.White }, out var caption))
            .Gap(0)
            .Wide(400);
        levelBar = new(progress, text, caption);
        return Kit.Row(meter.AlignedSelf(Align.Center), emblem.Pinned(Anchor.Left, 40, 2))
            .Padded(new Edges(Left: 66))
            .Tall(88);
    }
}
