namespace Solmira.Resort.Guilds.Screens.Info;

internal sealed partial class GuildInfoTabContainer
{
    public static Node Template()
    {
        var details = Kit.Entry(
                GuildBanner.Template(out var banner, 130),
                Kit.Column(
                        Kit.PlayerText(Theme.Heading with { Size = 42 }, out var name).LeftAligned().Stretched(),
                        Kit.PlayerText(Theme.Note, out var description).LeftAligned().Stretched(),
                        Kit.Row(
                                Kit.Text(Theme.Note, TEXTS + "from"),
                                GuildTag.Template(out var level, 110),
                                GuildTag.Template(out var members, 180, "person"),
                                GuildTag.Template(out var type, 190)
                            )
                            .Gap(Theme.SMALL_GAP)
                    )
                    .Aligned(Align.Start)
                    .Gap(6)
                    .Flex(),
                Kit.Column(
                        Kit.SmallButton(ButtonStyle.Secondary, TEXTS + "edit", out var edit).Named("Edit"),
                        Kit.SmallButton(ButtonStyle.Danger, TEXTS + "leave", out var leave).Named("Leave"),
                        Kit.Button(ButtonStyle.Primary, TEXTS + "join", out var join).Named("Join").AtLeast(200, 104)
                    )
                    .Gap(14)
            )
            .Named("Details")
            .Hidden();
        return GuildKit
            .Felt(
                "Info",
                Kit.Row(GuildKit.BackButton(out var back), details.Flex()).Gap(14).Justified(Align.Start),
                GuildKit.List(out var rows, out var scroll),
                GuildContextMenu.Template(out var menu)
            )
            .With(
                new GuildInfoTabContainer
                {
                    m_mainContainer = details,
                    m_banner = banner,
                    m_nameText = name,
                    m_descriptionText = description,
                    m_requiredLevel = level,
                    m_membersQuantity = members,
                    m_type = type,
                    m_editButton = edit,
                    m_leaveButton = leave,
                    m_joinButton = join,
                    m_backButton = back,
                    m_guildMemberContainer = rows,
                    m_scroll = scroll,
                    m_contextMenu = menu,
                }
            );
    }
}
