using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.Levels;
using Solmira.Resort.UI;

namespace Solmira.Resort.Guilds.Screens.Info;

/// <summary>A guild and its people: the player's own, to run or leave, or one from the search, to join.</summary>
internal sealed partial class GuildInfoTabContainer : GuildScreenTabContainer
{
    private const string REQUEST_SENT = "floating_text.requisition_sent";
    private const string TEXTS = "screen.guild.guild_info.";

    /// <summary>From the middle of a row to beside its name.</summary>
    private const float MENU_OFFSET = 210;

    internal required Node m_mainContainer;
    internal required GuildBanner m_banner;
    internal required Label m_nameText;
    internal required Label m_descriptionText;
    internal required GuildTag m_requiredLevel;
    internal required GuildTag m_membersQuantity;
    internal required GuildTag m_type;
    internal required Button m_editButton;
    internal required Button m_leaveButton;
    internal required Button m_joinButton;
    internal required Button m_backButton;
    internal required Node m_guildMemberContainer;
    internal required ScrollView m_scroll;
    internal required GuildContextMenu m_contextMenu;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly List<GuildMemberView> m_guildMemberViews = [];
    private Guild m_guild = null!;

    public override GuildScreenTabType TabType => GuildScreenTabType.GUILD_INFO;

    /// <summary>The guild to show, set before the panel is enabled; empty for the player's own.</summary>
    public string GuildId { get; set; } = "";

    private bool IsPlayerGuild => GuildId == m_guildManager.PlayerGuildId;
    private bool IsFull => m_guild.MemberCount >= m_settings.GuildCapacity;
    private bool IsAbovePlayer => m_playerManager.CurrentLevel < m_guild.MinLevel;

    /// <summary>The key of the reason why the player cannot join; null if there is none.</summary>
    private string? Refusal =>
        IsAbovePlayer ? "floating_text.min_level"
        : IsFull ? "floating_text.guild_full"
        : null;

    public override void SetEnabled(bool byRefresh)
    {
        base.SetEnabled(byRefresh);
        var isTab = byRefresh || GuildId == "" || Screen.CurrentTabButton?.TabType == TabType;
        if (isTab)
            GuildId = m_guildManager.PlayerGuildId;
        m_backButton.Node.SetActive(!isTab);
        m_contextMenu.Close();
        if (IsPlayerGuild && m_guildManager is { PlayerGuild: { } held, NeedUpdate: false })
            Show(held);
        else
            Fetch();
        m_signalBus.Fire(new OnSetNotificationStateByTypeSignal(TabType, false));
    }

    public override void SetDisabled()
    {
        base.SetDisabled();
        GuildId = "";
        m_mainContainer.SetActive(false);
        m_guildMemberViews.HideAll();
        m_scroll.ScrollToStart();
    }

    public void UpdateMembersQuantity() =>
        m_membersQuantity.Show($"{m_guild.MemberCount} / {m_settings.GuildCapacity}", !IsPlayerGuild && IsFull);

    protected override void OnCreate()
    {
        m_editButton.Clicked += Edit;
        m_leaveButton.Clicked += () => AskToLeave("want_to_leave_guild_description", SayFarewell);
        m_joinButton.Clicked += Join;
        m_backButton.Clicked += SetDisabled;
    }

    private void Fetch()
    {
        Screen.ShowInternalLoading();
        m_guildManager.GetGuild(GuildId, Show, () => Screen.ShowFailure(Fetch));
    }

    private void Show(Guild guild)
    {
        if (IsDestroyed)
            return;
        Screen.HideInternalLoading();
        if (guild.Id != GuildId)
            return;
        m_guildManager.WasNewJoinRequest = false;
        m_guild = guild;
        (m_nameText.Text, m_descriptionText.Text) = (guild.Name, guild.Description);
        m_banner.Show(guild.Id);
        m_requiredLevel.Show($"Lv {guild.MinLevel}", !IsPlayerGuild && IsAbovePlayer);
        m_type.ShowPolicy(guild.AccessPolicy);
        UpdateMembersQuantity();
        m_editButton.Node.SetActive(IsPlayerGuild && m_guildManager.PlayerIsLeader);
        m_leaveButton.Node.SetActive(IsPlayerGuild);
        m_joinButton.Node.SetActive(!IsPlayerGuild);
        m_joinButton.AllowIf(Refusal is null, Refusal ?? REQUEST_SENT);
        m_mainContainer.SetActive(true);
        m_guildMemberViews.Show(
            guild.GuildMembers,
            () => m_guildMemberContainer.Spawn<GuildMemberView>(GuildMemberView.Template()),
            (row, member) => row.SetInfo(member, UpdateMembersQuantity, guild.Id, () => OpenMenu(row, member))
        );
    }

    private void OpenMenu(GuildMemberView row, GuildMember member)
    {
        if (m_settings.IsGuildVisitingEnabled && member.PlayerId != LocalPlayer.Id)
            m_contextMenu.Show(member.PlayerId, row.Node.ToWorld(new(MENU_OFFSET, 0)));
    }

    private void Edit()
    {
        Screen.CreateTab.Guild = m_guild;
        Screen.CreateTab.SetEnabled(byRefresh: false);
    }

    private void Join()
    {
        var guild = m_guild;
        if (Refusal is { } refusal)
            m_announcer.Refuse(refusal);
        else if (m_guildManager.PlayerGuildId == "")
            Enter(guild);
        else
            AskToLeave("want_to_leave_to_enter_another_description", () => Enter(guild));
    }

    private void Enter(Guild guild)
    {
        Screen.ShowInternalLoading();
        m_guildManager.JoinGuild(
            () =>
            {
                Screen.HideInternalLoading();
                if (m_guildManager.PlayerGuildId == "")
                    AwaitAnswer();
                else
                    Screen.UpdateTabs(autoSelectingTab: true, refreshTab: false);
            },
            () => Screen.ShowFailure(Join),
            guild
        );
    }

    // Nobody tells of a refusal, so whoever looks at the guild anew may ask again.
    private void AwaitAnswer()
    {
        m_joinButton.AllowIf(false, REQUEST_SENT);
        m_announcer.Say(REQUEST_SENT);
    }

    private void AskToLeave(string question, Action then)
    {
        var led = m_guildManager.PlayerIsLeader ? m_guildManager.PlayerGuild : null;
        if (led is { MemberCount: > 1 })
        {
            const string HAND_OVER = TEXTS + "you_need_to_pass_the_lead_first_";
            Screen.ShowDialog(new(null, null, HAND_OVER + "title", HAND_OVER + "description", "button.ok"));
            return;
        }
        Screen.AskFirst(
            TEXTS + "want_to_leave_guild_title",
            TEXTS + question,
            () =>
            {
                if (led is not null)
                    m_signalBus.Fire(new OnDeleteGuildSignal(led));
                Leave(then);
            }
        );
    }

    private void Leave(Action then)
    {
        Screen.ShowInternalLoading();
        m_guildManager.LeaveGuild(
            () =>
            {
                // First, since it ends the waiting, and who goes on to join another guild waits again.
                Screen.UpdateTabs(autoSelectingTab: false, refreshTab: false);
                then();
            },
            () => Screen.ShowFailure(() => Leave(then)),
            LocalPlayer.Id
        );
    }

    private void SayFarewell()
    {
        m_signalBus.Fire(GuildNews.Left(LocalPlayer.Id, LocalPlayer.Nickname));
        Screen.UpdateTabs(autoSelectingTab: true, refreshTab: false);
    }
}
