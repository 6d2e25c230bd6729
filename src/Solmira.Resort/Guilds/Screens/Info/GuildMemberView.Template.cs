using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Guilds.Screens.Info;

internal sealed partial class GuildMemberView
{
    public static Node Template() =>
        Kit.Entry(
                Kit.Avatar(out var avatar, 88),
                LevelSign.Template(out var level, 76),
                ResortLevelBadge.Template(out var badge, 76),
                Kit.Column(
                        Kit.PlayerText(Theme.Heading, out var name).Named("Name").LeftAligned().Stretched(),
                        Kit.Text(Theme.Subheading with { Size = 14, Color = Theme.Stone.Base }, out var id)
                            .Set<Label>(label => label.MinSize = 8)
                            .LeftAligned()
                            .Stretched()
                    )
                    .Gap(0)
                    .Flex(),
                Kit.Row(
                        Kit.SmallButton(ButtonStyle.Reward, TEXTS + "transfer", out var transfer).Named("Transfer"),
                        Kit.SmallButton(ButtonStyle.Danger, TEXTS + "expel", out var expel).Named("Expel")
                    )
                    .Gap(14)
                    .Out(out var actions),
                Kit.Row(
                        Kit.Text(Theme.Subheading with { Size = 24 }, TEXTS + "asks"),
                        Kit.SmallButton(ButtonStyle.Danger, TEXTS + "decline", out var decline).Named("Decline"),
                        Kit.SmallButton(ButtonStyle.Primary, TEXTS + "accept", out var accept).Named("Accept")
                    )
                    .Gap(14)
                    .Out(out var request),
                GuildTag.Template(out var role, 140)
            )
            .Named("Member")
            .Padded(new Edges(18, 10, 22, 16))
            .Gap(12)
            .Solid()
            .With(new Button(), Kit.ClickSound())
            .Out(out Button row)
            .With(
                new GuildMemberView
                {
                    m_playerLevelText = level,
                    m_playerNameText = name,
                    m_playerIdText = id,
                    m_role = role,
                    m_playerAvatarIcon = avatar,
                    m_resortLevelBadge = badge,
                    m_memberButton = row,
                    m_transferButton = transfer,
                    m_leaveButton = expel,
                    m_acceptButton = accept,
                    m_declineButton = decline,
                    m_actionContainer = actions,
                    m_requestContainer = request,
                }
            );
}
