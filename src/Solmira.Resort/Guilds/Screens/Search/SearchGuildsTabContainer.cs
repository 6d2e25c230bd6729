namespace Solmira.Resort.Guilds.Screens.Search;

/// <summary>Finds guilds by a part of their name.</summary>
internal sealed class SearchGuildsTabContainer : GuildScreenTabContainer
{
    internal required TextField m_searchText;
    internal required Button m_searchButton;
    internal required Node m_guildViewContainer;
    internal required ScrollView m_scroll;
    internal required Node m_invitation;
    internal required Node m_nothingFound;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly List<GuildView> m_guildViews = [];

    public override GuildScreenTabType TabType => GuildScreenTabType.SEARCH;

    public static Node Template() =>
        GuildKit
            .Felt(
                "Search",
                Kit.Row(
                    Kit.Field(out var text, "screen.guild.search.hint")
                        .Named("Filter")
                        .AlignedSelf(Align.Center)
                        .Flex(),
                    Kit.Button(
                            ButtonStyle.Primary,
                            out var search,
                            Kit.Icon("resort/icons/lens", 56),
                            Kit.Text(Theme.Number, "screen.guild.search.go")
                        )
                        .Named("Find")
                ),
                GuildKit.List(out var rows, out var scroll),
                GuildKit.Notice("resort/icons/guild-banner", "screen.guild.search.invitation").Out(out var invitation),
                GuildKit
                    .Notice("resort/icons/lens", "screen.guild.search.nothing_found")
                    .Named("NothingFound")
                    .Hidden()
                    .Out(out var nothing)
            )
            .With(
                new SearchGuildsTabContainer
                {
                    m_searchText = text,
                    m_searchButton = search,
                    m_guildViewContainer = rows,
                    m_scroll = scroll,
                    m_invitation = invitation,
                    m_nothingFound = nothing,
                }
            );

    public override void SetEnabled(bool byRefresh)
    {
        base.SetEnabled(byRefresh);
        (m_searchText.Text, m_searchText.MaxLength) = ("", m_settings.MaxGuildSearchLength);
    }

    public override void SetDisabled()
    {
        base.SetDisabled();
        m_guildViews.HideAll();
        Screen.InfoTab.GuildId = "";
        m_nothingFound.SetActive(false);
        m_invitation.SetActive(true);
    }

    protected override void OnCreate()
    {
        m_searchButton.Clicked += Search;
        m_searchText.Submitted += _ => Search();
    }

    private void Search()
    {
        m_nothingFound.SetActive(false);
        Screen.ShowInternalLoading();
        m_guildManager.GetGuildsHub(
            Show,
            Fail,
            m_searchText.Text,
            levelFilter: 0,
            capacityFilter: 30,
            skip: 0,
            take: 50
        );
    }

    private void Show(List<GuildHub> guilds)
    {
        Screen.HideInternalLoading();
        if (!Node.IsActive)
            return;
        m_invitation.SetActive(false);
        m_nothingFound.SetActive(guilds.Count == 0);
        m_guildViews.Show(
            guilds,
            () => m_guildViewContainer.Spawn<GuildView>(GuildView.Template()),
            (row, guild) => row.SetInfo(guild)
        );
        m_scroll.ScrollToStart();
        m_signalBus.Fire(new OnSearchGuildsDoneSignal(true));
    }

    private void Fail()
    {
        Screen.ShowFailure(Search, title: "screen.guild.guild_info.erro_title");
        m_signalBus.Fire(new OnSearchGuildsDoneSignal(false));
    }
}
