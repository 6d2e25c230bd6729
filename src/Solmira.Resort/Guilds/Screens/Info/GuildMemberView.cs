using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Guilds.Screens.Info;

/// <summary>A member or a join request, with what the leader can do about it.</summary>
internal sealed partial class GuildMemberView : Component
{
    private const string TEXTS = "screen.guild.guild_info.";

    internal required Label m_playerLevelText;
    internal required Label m_playerNameText;
    internal required Label m_playerIdText;
    internal required GuildTag m_role;
    internal required Image m_playerAvatarIcon;
    internal required ResortLevelBadge m_resortLevelBadge;
    internal required Button m_memberButton;
    internal required Button m_transferButton;
    internal required Button m_leaveButton;
    internal required Button m_acceptButton;
    internal required Button m_declineButton;
    internal required Node m_actionContainer;
    internal required Node m_requestContainer;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private Action m_updateMembersQuantity = null!;
    private Action? m_onMemberViewClick;
    private string m_guildId = "";

    public GuildMember Member { get; private set; } = null!;

    private GuildScreen Screen => field ??= Node.FindInParents<GuildScreen>()!;

    public void SetInfo(
        GuildMember guildMember,
        Action updateMembersQuantity,
        string guildId,
        Action? onMemberViewClick
    )
    {
        (Member, m_guildId) = (guildMember, guildId);
        (m_updateMembersQuantity, m_onMemberViewClick) = (updateMembersQuantity, onMemberViewClick);
        Draw();
    }

    // The row may show somebody else by the time that a question or a request is answered.
    protected override void OnCreate()
    {
        m_acceptButton.Clicked += () => Accept(Member);
        m_declineButton.Clicked += () => Decline(Member);
        m_transferButton.Clicked += () => AskFirst("want_to_transfer_guild", Transfer, Member);
        m_leaveButton.Clicked += () => AskFirst("want_to_expel_guild", Expel, Member);
        m_memberButton.Clicked += () => m_onMemberViewClick?.Invoke();
    }

    private void Draw()
    {
        var isOwn = Member.PlayerId == LocalPlayer.Id;
        m_playerNameText.Text = isOwn ? m_i18N.Get("word.you") : m_i18N.NameOf(Member.Nickname);
        m_playerNameText.Embolden(isOwn);
        m_playerIdText.Text = Member.PlayerId;
        m_playerIdText.Node.SetActive(BuildInfo.IsDebugBuild);
        m_playerLevelText.Text = Member.PlayerLevel < 1 ? "-" : $"{m_levelUpManager.ShownLevel(Member.PlayerLevel)}";
        m_playerAvatarIcon.Sprite = m_assetService.GetMemberSprite(Member.PlayerId, Member, m_avatarManager);
        m_resortLevelBadge.SetRequiredBadgeData(
            isOwn ? m_resortLevelManager.CurrentLevel : Math.Max(1, Member.ResortLevel)
        );

        var isLed = m_guildManager.PlayerIsLeader && m_guildId == m_guildManager.PlayerGuildId;
        m_role.ShowRole(Member.IsLeader);
        m_role.Node.SetActive(!Member.IsRequest);
        m_requestContainer.SetActive(Member.IsRequest);
        m_actionContainer.SetActive(isLed && Member is { IsLeader: false, IsRequest: false });
    }

    private void AskFirst(string question, Action<GuildMember> act, GuildMember member) =>
        Screen.AskFirst($"{TEXTS}{question}_title", $"{TEXTS}{question}_description", () => act(member));

    private void Accept(GuildMember member)
    {
        m_requestContainer.SetActive(false);
        m_guildManager.AcceptGuildJoinRequest(
            () =>
            {
                m_signalBus.Fire(GuildNews.Joined(member.PlayerId, member.Nickname));
                m_updateMembersQuantity();
                Draw();
            },
            () => Fail(Accept, member),
            m_guildManager.PlayerGuild!,
            member.PlayerId
        );
    }

    private void Decline(GuildMember member)
    {
        HideIfShowing(member);
        m_guildManager.DeclineGuildJoinRequest(
            () => Fail(Decline, member),
            m_guildManager.PlayerGuild!,
            member.PlayerId
        );
    }

    private void Transfer(GuildMember member)
    {
        Screen.ShowInternalLoading();
        m_guildManager.TransferGuild(
            () =>
            {
                m_signalBus.Fire(GuildNews.HandedOver(member));
                m_guildManager.NeedUpdate = true;
                Screen.PlayerIsMemberToGuild(autoSelectingTab: false, refreshTab: true);
            },
            () => Fail(Transfer, member),
            member.PlayerId
        );
    }

    private void Expel(GuildMember member)
    {
        HideIfShowing(member);
        m_guildManager.LeaveGuild(
            () =>
            {
                m_signalBus.Fire(GuildNews.Left(member.PlayerId, member.Nickname));
                m_updateMembersQuantity();
            },
            () => Fail(Expel, member),
            member.PlayerId
        );
    }

    private void HideIfShowing(GuildMember member)
    {
        if (Member.PlayerId == member.PlayerId)
            Node.SetActive(false);
    }

    private void Fail(Action<GuildMember> retry, GuildMember member)
    {
        // Nobody has come or gone, and a request that cannot be accepted can still be declined.
        Screen.UpdateTabs(autoSelectingTab: false, refreshTab: true);
        Screen.ShowFailure(() => retry(member), closesScreen: false);
    }
}
