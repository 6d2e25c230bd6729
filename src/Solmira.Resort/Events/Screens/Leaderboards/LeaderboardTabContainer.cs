using Corvane.SDK;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Modules.Leaderboards;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Events.Screens.Leaderboards;

internal sealed class LeaderboardTabController(IEventModule module)
    : IEventScreenModuleTabController<LeaderboardEventModule>
{
    public LeaderboardEventModule EventModule { get; } = (LeaderboardEventModule)module;
}

/// <summary>The ranking of a contest, or what it takes to join it.</summary>
internal sealed partial class LeaderboardTabContainer
    : EventScreenModuleTab<LeaderboardEventModule, LeaderboardTabController>
{
    private const int LAST_CHAMPION = 3;

    /// <summary>The prize groups that the champions' own rows show.</summary>
    private const int CHAMPION_GROUPS = 2;

    internal required LearderboardPlayerBarView m_playerBar;
    internal required Node m_leaderboardContainer;
    internal required Node m_blockedContainer;
    internal required InternalLoadingView m_loadingView;
    internal required TokenCounter m_requirement;
    internal required TokenCounter m_progress;
    internal required EventScreenHelpView m_helpView;
    internal required ScrollView m_scrollView;
    internal required CellList<LeaderboardChampionView> m_champions;
    internal required CellList<LeaderboardGroupView> m_groups;

    [Inject]
    private readonly I18N m_i18N = null!;

    public override void SetEnabled(
        IEventScreenController screenController,
        IEventScreenModuleTabController tabController
    )
    {
        base.SetEnabled(screenController, tabController);
        var style = screenController.Event.Data.TextStyle;
        m_leaderboardContainer.SetActive(Module.IsJoiningEvent);
        m_blockedContainer.SetActive(!Module.IsJoiningEvent);
        m_progress.Show(Module.EventItem, Module.Progress, style);
        m_requirement.Show(Module.EventItem, Module.RequirementTargetAmount, style);
        m_helpView.SetInfoText(m_i18N.HelpOf(Module, "title"), m_i18N.HelpOf(Module, "description"));
        if (!Module.IsJoiningEvent)
            return;
        if (Module.NeedUpdate())
            Refresh(tabController);
        else
            Fill();
    }

    public override void SetDisabled()
    {
        base.SetDisabled();
        m_champions.Clear();
        m_groups.Clear();
        m_playerBar.Follow(null);
    }

    private void Refresh(IEventScreenModuleTabController asker)
    {
        m_loadingView.Show();
        Module.UpdatePersistence();
        Module.UpdateScoresByCorvane(
            error =>
            {
                Log.Error($"[LeaderboardTabContainer] {error.Message}");
                FillIfStillShown();
            },
            FillIfStillShown
        );

        void FillIfStillShown()
        {
            if (Node.IsActiveSelf && ReferenceEquals(asker, EventScreenModuleTabController))
                Fill();
        }
    }

    private void Fill()
    {
        m_loadingView.Hide();
        var ranks = Module.CurrentEventPlayerRanks ?? [];
        m_champions.Show(ranks.TakeWhile(entry => entry.Rank <= LAST_CHAMPION), FillRow);
        m_groups.Show(Competitors(ranks), (view, group) => view.SetInfo(group, FillRow));
        m_scrollView.ScrollToStart();
        Node.FindInParents<EventScreen>()?.CheckForTabNotification();
    }

    private void FillRow(LeaderboardRowView row, EventPlayerRank entry)
    {
        var isOwn = entry.PlayerId == CorvaneSDK.Player.Player?.PlayerId;
        row.SetInfo(Module, entry, isOwn);
        if (!isOwn)
            return;
        m_playerBar.SetInfo(Module, entry, isOwn);
        m_playerBar.Follow(row.TokenImage);
    }

    /// <summary>A tie can leave a group without players, and then it is left out.</summary>
    private IEnumerable<CompetitorGroup> Competitors(List<EventPlayerRank> ranks)
    {
        var groups = Module.LeaderboardGroups;
        foreach (var (index, group) in groups.Index().Skip(CHAMPION_GROUPS))
        {
            var last = groups.ElementAtOrDefault(index + 1)?.StartRank - 1;
            if (ranks.FindAll(entry => entry.Rank >= group.StartRank && !(entry.Rank > last)) is [_, ..] players)
                yield return new(group, last, players);
        }
    }
}
