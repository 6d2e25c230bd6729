namespace Solmira.Resort.Guilds.Screens.Search;

/// <summary>A guild that a search has found. A click lays its particulars over the list.</summary>
internal sealed class GuildView : Component
{
    internal required GuildBanner m_banner;
    internal required Label m_guildNameText;
    internal required GuildTag m_membersQuantity;
    internal required GuildTag m_type;
    internal required Button m_button;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private string m_guildId = "";

    public static Node Template() =>
        Kit.Entry(
                GuildBanner.Template(out var banner, 76),
                Kit.PlayerText(Theme.Heading, out var name).LeftAligned().Flex(),
                GuildTag.Template(out var members, 180, "person"),
                GuildTag.Template(out var type, 190),
                Kit.Icon("arrow-right", 44).Tinted(Theme.Reward.Base)
            )
            .Named("Result")
            .Solid()
            .With(new Button(), Kit.ClickSound())
            .Out(out Button button)
            .With(
                new GuildView
                {
                    m_banner = banner,
                    m_guildNameText = name,
                    m_membersQuantity = members,
                    m_type = type,
                    m_button = button,
                }
            );

    public void SetInfo(GuildHub guildHub)
    {
        (m_guildId, m_guildNameText.Text) = (guildHub.Id, guildHub.Name);
        m_banner.Show(guildHub.Id);
        m_guildNameText.Embolden(guildHub.Id == m_guildManager.PlayerGuildId);
        m_membersQuantity.Show($"{guildHub.MembersCount} / {m_settings.GuildCapacity}");
        m_type.ShowPolicy(guildHub.AccessPolicy);
    }

    protected override void OnCreate() => m_button.Clicked += Open;

    private void Open()
    {
        var info = Node.FindInParents<GuildScreen>()!.InfoTab;
        info.GuildId = m_guildId;
        info.SetEnabled(byRefresh: false);
    }
}
