using Solmira.Common.Services.HelpDesk;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Guilds.Screens.Create;
using Solmira.Resort.Guilds.Screens.Info;
using Solmira.Resort.Guilds.Screens.Talk;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Screens;

/// <summary>The guild house. At every opening it asks which guild the player is in, and offers the tabs that fit.</summary>
internal sealed partial class GuildScreen : UIScreen<IScreenController>
{
    internal required GuildBanner m_banner;
    internal required InternalLoadingView m_internalLoadingView;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogFactory = null!;

    [Inject]
    private readonly HUDGuild m_hudGuild = null!;

    [Inject]
    private readonly HelpshiftCustomManager m_helpDesk = null!;

    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    private List<GuildScreenTabContainer> m_tabContainers = [];
    private List<GuildScreenTabButton> m_tabButtons = [];

    /// <summary>Null until the first answer of this showing.</summary>
    public GuildScreenTabButton? CurrentTabButton { get; private set; }
    public CreateGuildTabContainer CreateTab =>
        (CreateGuildTabContainer)GetTabContainerByType(GuildScreenTabType.CREATE);
    public GuildInfoTabContainer InfoTab => (GuildInfoTabContainer)GetTabContainerByType(GuildScreenTabType.GUILD_INFO);
    public GuildChatTabContainer ChatTab => (GuildChatTabContainer)GetTabContainerByType(GuildScreenTabType.CHAT);

    public GuildScreenTabContainer GetTabContainerByType(GuildScreenTabType type) =>
        m_tabContainers.First(panel => panel.TabType == type);

    public GuildScreenTabButton GetTabButtonByType(GuildScreenTabType type) =>
        m_tabButtons.First(button => button.TabType == type);

    public void PlayerIsMemberToGuild(bool autoSelectingTab, bool refreshTab)
    {
        m_guildManager.PlayerIsMemberToGuild(
            guild =>
            {
                // A stale guild is left for the information panel to fetch.
                if (guild is null || m_guildManager is { PlayerGuild: not null, NeedUpdate: true })
                    UpdateTabs(autoSelectingTab, refreshTab);
                else
                    m_guildManager.GetGuild(guild.Id!, _ => UpdateTabs(autoSelectingTab, refreshTab), Fail);
            },
            Fail
        );

        void Fail() => ShowFailure(() => PlayerIsMemberToGuild(autoSelectingTab, refreshTab));
    }

    public void UpdateTabs(bool autoSelectingTab, bool refreshTab)
    {
        if (!IsShown())
            return;
        HideInternalLoading();
        m_banner.Show(m_guildManager.PlayerGuildId);
        var hasGuild = m_guildManager.PlayerGuildId != "";
        GetTabButtonByType(GuildScreenTabType.CREATE).Node.SetActive(!hasGuild);
        GetTabButtonByType(GuildScreenTabType.GUILD_INFO).Node.SetActive(hasGuild);
        GetTabButtonByType(GuildScreenTabType.CHAT).Node.SetActive(hasGuild);

        // Whoever is expelled loses the tab that they are on.
        if (autoSelectingTab || CurrentTabButton is not { Node.IsActiveSelf: true })
            SelectTab(GetTabButtonByType(hasGuild ? GuildScreenTabType.CHAT : GuildScreenTabType.CREATE));
        else if (refreshTab)
            GetTabContainerByType(CurrentTabButton.TabType).SetEnabled(byRefresh: true);
    }

    public void SelectTab(GuildScreenTabButton button)
    {
        m_tabButtons.ForEach(other => other.SetUnselected());
        (CurrentTabButton = button).SetSelected();
        foreach (var other in m_tabContainers.Where(panel => panel.TabType != button.TabType))
            other.SetDisabled();
        GetTabContainerByType(button.TabType).SetEnabled(byRefresh: false);
    }

    public override bool TakeBackKey()
    {
        var page = m_tabContainers.Find(panel => panel.Node.IsActiveSelf && panel.TabType != CurrentTabButton?.TabType);
        page?.SetDisabled();
        return page is not null || base.TakeBackKey();
    }

    public void ShowInternalLoading() => m_internalLoadingView.Show();

    public void HideInternalLoading() => m_internalLoadingView.Hide();

    public void SetNotificationState(GuildScreenTabType type, bool state) =>
        GetTabButtonByType(type).SetNotificationState(state);

    /// <summary>Offers to try a failed request again.</summary>
    /// <param name="closesScreen">Whether dismissing the offer also leaves the house.</param>
    public void ShowFailure(
        Action retry,
        string description = "screen.guild.guild_info.error_description",
        string title = "screen.guild.create_guild.erro_title",
        bool closesScreen = true
    )
    {
        if (!IsShown())
            return;
        HideInternalLoading();
        ShowDialog(
            new(retry, m_helpDesk.ShowHelpshiftFAQ, title, description, "button.retry", "button.support")
            {
                OffersHelp = true,
                OnUIScreenCloseButtonCallback = closesScreen ? Hide : null,
            }
        );
    }

    /// <summary>Before something that cannot be taken back.</summary>
    public void AskFirst(string title, string description, Action onConfirm) =>
        ShowDialog(
            new(onConfirm, () => { }, title, description, "button.confirm", "button.cancel") { IsDangerous = true }
        );

    public void ShowDialog(GenericScreenData data) =>
        m_screenManager.GetScreen<GenericScreen>().Show(m_dialogFactory.Create(data));

    protected override void OnInit()
    {
        Listen<OnSetNotificationStateByTypeSignal>(OnSetNotificationState);
        m_tabContainers = Node.FindAll<GuildScreenTabContainer>(includeInactive: true);
        m_tabButtons = Node.FindAll<GuildScreenTabButton>(includeInactive: true);
        foreach (var tab in m_tabButtons)
            tab.Button.Clicked += () => SelectTab(tab);
    }

    protected override void OnBeforeShow()
    {
        // The backend admits to a guild by the level in the last save that it has had.
        m_saver.ExecuteServerSaveLogic(nameof(GuildScreen), null);
        m_banner.Show(m_guildManager.PlayerGuildId);
        ShowInternalLoading();
        PlayerIsMemberToGuild(autoSelectingTab: true, refreshTab: false);
    }

    protected override void OnAfterHide()
    {
        // Without a tab the chat was not seen, and keeps its marker.
        if (CurrentTabButton is not null)
            m_tabContainers.ForEach(panel => panel.SetDisabled());
        CurrentTabButton = null;
        m_hudGuild.SetNotificationState(m_tabButtons.Exists(tab => tab.NotificationState));
    }

    private void OnSetNotificationState(OnSetNotificationStateByTypeSignal signal)
    {
        SetNotificationState(signal.GuildScreenTabType, signal.State);
        m_hudGuild.SetNotificationState(signal.State);
    }
}
