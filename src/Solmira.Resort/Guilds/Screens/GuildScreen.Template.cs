using Solmira.Resort.Guilds.Screens.Create;
using Solmira.Resort.Guilds.Screens.Info;
using Solmira.Resort.Guilds.Screens.Search;
using Solmira.Resort.Guilds.Screens.Talk;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Screens;

internal sealed partial class GuildScreen
{
    public static Node Template()
    {
        var board = Kit.Stack(
                CreateGuildTabContainer.Template(),
                GuildInfoTabContainer.Template(),
                SearchGuildsTabContainer.Template(),
                GuildChatTabContainer.Template()
            )
            .Named("Board")
            .Sized(1160, 700);
        var pennants = Kit.Row(
                GuildScreenTabButton.Template(GuildScreenTabType.CREATE, "plus", "screen.guild.tab.create").Hidden(),
                GuildScreenTabButton
                    .Template(GuildScreenTabType.GUILD_INFO, "resort/icons/friends", "screen.guild.tab.info")
                    .Hidden(),
                GuildScreenTabButton.Template(
                    GuildScreenTabType.SEARCH,
                    "resort/icons/lens",
                    "screen.guild.tab.search"
                ),
                GuildScreenTabButton
                    .Template(GuildScreenTabType.CHAT, "resort/icons/chat", "screen.guild.tab.chat")
                    .Hidden()
            )
            .Named("Tabs")
            .Gap(28);
        var house = Kit.Stack(
                Kit.Picture(GuildKit.ART + "house").Pinned(Anchor.Center),
                GuildBanner.Template(out var banner, 340, isGreat: true).Pinned(Anchor.Center, -627, 148),
                ResortKit.Host("cappy", out _, 340).Pinned(Anchor.Center, -512, -345),
                board.Pinned(Anchor.Center, 223, -126),
                pennants.Pinned(Anchor.Center, 223, 299)
            )
            .Sized(1920, 1080);
        return ResortKit
            .Place(
                Kit.Title("screen.guild.title"),
                house,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.guild),
                InternalLoadingView.Template(out var waiting)
            )
            .With(new GuildScreen { m_banner = banner, m_internalLoadingView = waiting });
    }
}
