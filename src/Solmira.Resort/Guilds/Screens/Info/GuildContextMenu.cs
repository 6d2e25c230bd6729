namespace Solmira.Resort.Guilds.Screens.Info;

/// <summary>The bubble on a member's row, from which their resort is visited. A click beside it closes it.</summary>
internal sealed class GuildContextMenu : Component, IDismissible
{
    internal required Node m_contextMenu;
    internal required Button m_visitButton;
    internal required Button m_catcher;

    [Inject]
    private readonly IVisits m_visits = null!;

    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private string m_playerId = "";

    bool IDismissible.CanBeDismissed => Node.IsActive;

    public static Node Template(out GuildContextMenu menu) =>
        Kit.Screen(
                new Node("Outside").With(new PointerArea(), new Button()).Out(out Button catcher).Fill(-4000),
                Kit.Bubble(
                        Kit.SmallButton(
                                ButtonStyle.Primary,
                                out var visit,
                                Kit.Icon("resort", 48),
                                Kit.Caption("screen.guild.guild_info.visit")
                            )
                            .Named("Visit"),
                        Kit.BubbleArrow(Anchor.Left)
                    )
                    .Solid()
                    .Pinned(Anchor.Center)
                    .Out(out var bubble)
            )
            .Named("Menu")
            .Hidden()
            .With(
                menu = new GuildContextMenu
                {
                    m_contextMenu = bubble,
                    m_visitButton = visit,
                    m_catcher = catcher,
                }
            );

    public void Show(string playerId, Vector2 worldPosition)
    {
        m_playerId = playerId;
        Node.SetActive(true);
        Layout.Rebuild(Node);
        m_contextMenu.Position = worldPosition;
        m_screenManager.NoteDismissible(this);
    }

    public void Close() => Node.SetActive(false);

    void IDismissible.Dismiss() => Close();

    protected override void OnCreate()
    {
        m_visitButton.Clicked += Visit;
        m_catcher.Clicked += Close;
    }

    private void Visit()
    {
        var playerId = m_playerId;
        if (playerId != "" && !m_visits.IsFriendMode)
            m_saver.ExecuteServerSaveLogic("LoadFriendMode", _ => m_visits.LoadGameAsFriendMode(playerId));
    }
}
