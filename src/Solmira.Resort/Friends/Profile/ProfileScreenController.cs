using Solmira.Resort.Guilds;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Friends.Profile;

/// <summary>Whose profile is shown. During a visit the scene's managers hold the host's levels and guild.</summary>
internal sealed class ProfileScreenController(string playerId) : IScreenController
{
    [Inject]
    private readonly FriendModeManager m_friendModeManager = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    public string PlayerId => playerId;
    public string PlayerName { get; private set; } = "";
    public string GuildName => m_guildManager.PlayerGuild?.Name ?? "";
    public int PlayerLevel => m_playerManager.CurrentLevel;
    public int CurrentPlayerLevelXp => m_playerManager.CurrentXp;
    public int ResortLevel => m_resortLevelManager.CurrentLevel;
    public int CurrentResortLevelXp => m_resortLevelManager.CurrentAppealXp;

    public void SetPlayerData() => PlayerName = LocalPlayer.Nickname;

    public void SetFriendPlayerData() => PlayerName = m_friendModeManager.FriendNickname;

    public sealed class Factory : TavishFactory<string, ProfileScreenController>
    {
        public void Open(string playerId) =>
            Container.Resolve<ScreenManager>().GetScreen<ProfileScreen>().Show(Create(playerId));
    }
}
