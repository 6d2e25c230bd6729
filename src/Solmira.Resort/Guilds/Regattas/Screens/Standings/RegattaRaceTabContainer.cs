using Corvane.Models.Entities;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Regattas.Screens.Standings;

/// <summary>The course: a lane for each guild of the group, with the leader's boat nearest the finish.</summary>
internal sealed class RegattaRaceTabContainer : RegattaScreenTabContainer
{
    private const string DEBUG_ID = "DEBUG_ID";

    internal required CellList<RegattaGuildView> m_guildItemViews;
    internal required ScrollView m_scrollRect;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private readonly List<RegattaGuild> m_debugGuildItens = [];

    public static Node Template(out RegattaRaceTabContainer tab)
    {
        var lanes = new CellList<RegattaGuildView>(RegattaGuildView.Template);
        return Kit.Screen(
                Kit.Scroll(Axis.Vertical, out var scroll, Kit.Column().Gap(0).With(lanes), hasScrollbar: false)
                    .Fill(new Edges(Top: 12)),
                InternalLoadingView.Template(out var waiting)
            )
            .Named("RaceTab")
            .With(
                tab = new RegattaRaceTabContainer
                {
                    m_guildItemViews = lanes,
                    m_scrollRect = scroll,
                    InternalLoadingView = waiting,
                }
            );
    }

    public void AddDebugGuilds(int numberOfGuilds, int minScore, int maxScore) =>
        m_debugGuildItens.AddRange(
            Enumerable
                .Range(0, numberOfGuilds)
                .Select(_ => new RegattaGuild
                {
                    GuildId = DEBUG_ID,
                    GuildName = "Debug Guild",
                    Score = Rng.Range(minScore, maxScore),
                })
        );

    public void RemoveDebugGuilds() => m_debugGuildItens.Clear();

    protected override void Load()
    {
        m_guildItemViews.Clear();
        m_scrollRect.ScrollToStart();
        m_endPoints.RequestGetGroupByRegattaAndGuild(
            m_endPoints.RegattaID,
            m_endPoints.GuildID,
            answer => Show(answer.RegattaGroup),
            Screen.HandleRequestError,
            RegattaScreenTabType.RACE
        );
    }

    private void Show(RegattaGroup? group)
    {
        if (group is null)
        {
            Log.Warning("The regatta group should not be null");
            Screen.SelectTab(RegattaScreenTabType.TASKS);
            m_announcer.Refuse("regatta.need_join_regatta");
            return;
        }
        List<RegattaGuild> guilds = [.. group.Guilds, .. m_debugGuildItens];
        var best = Math.Max(1, guilds.Max(guild => guild.Score));
        m_guildItemViews.Show(
            RegattaManager.Rank(guilds),
            (lane, entry) =>
            {
                lane.SetGuild(entry.Place, entry.Guild, isOwn: entry.Guild.GuildId == m_endPoints.GuildID);
                lane.Sail(boat: guilds.IndexOf(entry.Guild), share: entry.Guild.Score / (float)best);
            }
        );
    }
}
