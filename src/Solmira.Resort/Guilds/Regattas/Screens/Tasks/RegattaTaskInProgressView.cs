using Corvane.Models.Entities;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.UI;

namespace Solmira.Resort.Guilds.Regattas.Screens.Tasks;

/// <summary>A taken task: the player's own with its time left, and another's with who has it.</summary>
internal sealed class RegattaTaskInProgressView : RegattaBaseTaskView
{
    internal required Node m_currentPlayerInfosContainer;
    internal required Node m_otherPlayerInfosContainer;
    internal required Countdown m_timer;
    internal required Image m_playerAvatarImage;
    internal required Label m_playerName;
    internal required Label m_playerLevel;
    internal required ResortLevelBadge m_resortLevelBadge;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public static Node Template()
    {
        var own = Kit.Plate(Theme.Secondary.Shade, ResortKit.Clock(out var timer, Theme.Small)).Padded(10, 2);
        var other = Kit.Stack(
            RegattaArt.Picture("card-member"),
            Kit.Avatar(out var avatar, 112).Pinned(Anchor.Top, 0, -88),
            LevelSign.Template(out var level, 58).Pinned(Anchor.Top, -54, -124),
            ResortLevelBadge.Template(out var badge, 58).Pinned(Anchor.Top, 54, -124),
            Kit.PlayerText(Theme.Subheading, out var name).Sized(156, 40).Shrinking().Pinned(Anchor.Bottom, 0, 42)
        );
        return new RegattaTaskInProgressView
        {
            m_currentPlayerInfosContainer = own,
            m_otherPlayerInfosContainer = other,
            m_timer = timer,
            m_playerAvatarImage = avatar,
            m_playerName = name,
            m_playerLevel = level,
            m_resortLevelBadge = badge,
        }.Card("card", own.Pinned(Anchor.Top, 0, -22), other);
    }

    public override void Setup(RegattaTask task)
    {
        base.Setup(task);
        var isKnown = Content.Data is not null;
        m_currentPlayerInfosContainer.SetActive(isKnown && Content.IsOwn);
        m_otherPlayerInfosContainer.SetActive(isKnown && !Content.IsOwn);
        if (Content.IsOwn)
            m_timer.Run(m_regattaManager.InRace(task.ExpirationDate));
        else if (m_guildManager.GetGuildMember(task.PlayerId) is { } member)
            ShowMember(member);
        else
            Node.SetActive(false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_timer.Finished += () => Board.RequestTasks();
    }

    private void ShowMember(GuildMember member)
    {
        m_playerAvatarImage.Sprite = m_assetService.GetAvatarSprite(member.AvatarKey ?? "");
        m_playerName.Text = member.Nickname;
        m_playerLevel.Text = $"{m_levelUpManager.ShownLevel(member.PlayerLevel)}";
        m_resortLevelBadge.SetRequiredBadgeData(Math.Max(1, member.ResortLevel));
    }
}
