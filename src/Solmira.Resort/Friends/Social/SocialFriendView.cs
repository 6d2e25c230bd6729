using Corvane.Models.DTO;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Friends.Social;

/// <summary>The postcard of a friend, or of the resort that belongs to no player.</summary>
internal sealed class SocialFriendView : SocialCardView
{
    private const string CURRENT_LEVEL = "current_level";
    private const string CURRENT_RESORT_LEVEL = "current_resort_level";
    private const string AVATAR_ID = "avatar_id";

    public static readonly string[] SOCIAL_FRIEND_ATTRIBUTES = [CURRENT_LEVEL, CURRENT_RESORT_LEVEL, AVATAR_ID];

    internal required Image m_avatar;
    internal required Label m_name;
    internal required Label m_guildName;
    internal required PlayerLevels m_levels;

    /// <summary>What the card shows in each tab.</summary>
    internal required Dictionary<SocialTabType, Node> m_contents;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly FriendModeManager m_friendModeManager = null!;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private string m_friendId = "";

    public required bool IsNpc { get; init; }
    public required Button VisitFriendButton { get; init; }

    /// <summary>For a card that shows a request.</summary>
    public Button? DeclineButton { get; init; }

    public int NpcFriendSnapshotId => m_settings.Get("", "npc_friend_snapshot", 1476);

    public static Node Template(bool isNpc)
    {
        var content = Kit.Column(
            Kit.PlayerText(Theme.Heading, out var name).Wide(330),
            Kit.PlayerText(Theme.Subheading with { Size = 22 }, out var guild).Sized(330, 30),
            Kit.Row(
                    Kit.Avatar(out var avatar, 140),
                    Kit.Column(
                            PlayerLevels.Template(out var levels, 74).Out(out var emblems),
                            Kit.SmallButton(ButtonStyle.Primary, "screen.social.card.visit", out var visit)
                                .Named("Visit")
                        )
                        .Gap(0)
                )
                .Gap(16)
        );
        emblems.SetActive(!isNpc);
        return Postcard(isNpc ? "card-cousin" : "card", content.Gap(0).Padded(new Edges(Bottom: 18)))
            .Named(isNpc ? "NpcCard" : "FriendCard")
            .With(
                new SocialFriendView
                {
                    m_avatar = avatar,
                    m_name = name,
                    m_guildName = guild,
                    m_levels = levels,
                    m_contents = new() { [SocialTabType.MyFriends] = visit.Node },
                    IsNpc = isNpc,
                    VisitFriendButton = visit,
                }
            );
    }

    public void SetFriend(PlayerDTO player)
    {
        m_friendId = player.PlayerId;
        m_name.Text = player.Nickname ?? "";
        m_guildName.Text = player.Guild?.Name ?? "";
        m_levels.Show(m_levelUpManager.ShownLevel(Attribute(CURRENT_LEVEL) ?? 1), Attribute(CURRENT_RESORT_LEVEL) ?? 1);
        var avatar = Attribute(AVATAR_ID) is { } id ? m_avatarManager.GetProfileDataById(id) : null;
        m_avatar.Sprite = m_assetService.GetAvatarSprite(avatar?.Key ?? "");

        int? Attribute(string name) => (int?)player.Attributes.Find(attribute => attribute.Name == name)?.Value;
    }

    public override void SetState(SocialTabType tab)
    {
        base.SetState(tab);
        foreach (var (shownIn, content) in m_contents)
            content.SetActive(shownIn == tab);
    }

    public void VisitFriend()
    {
        if (IsNpc)
            m_friendModeManager.LoadGameAsFriendMode(
                "",
                NpcFriendSnapshotId,
                m_settings.Get("", "npc_friend_snapshot_env", "live")
            );
        else if (m_friendId != "" && !m_friendModeManager.IsFriendMode)
            m_friendModeManager.LoadGameAsFriendMode(m_friendId);
    }

    protected override void OnCreate()
    {
        VisitFriendButton.Clicked += VisitFriend;
        DeclineButton?.Clicked += () => Node.SetActive(false);
        if (!IsNpc)
            return;
        m_name.Text = m_i18N.Get("screen.social.card.npc.name");
        m_guildName.Text = m_i18N.Get("screen.social.card.npc.description");
        m_avatar.Sprite = m_assetService.GetAvatarSprite("avatar_teapot");
    }
}
