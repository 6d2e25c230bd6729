using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Screens;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Friends.Profile;

/// <summary>The manager's office: portrait, name, levels and logbook of the player, or of the one whom they visit.</summary>
internal sealed partial class ProfileScreen : UIScreen<ProfileScreenController>
{
    internal required Image m_profileImage;
    internal required Node m_avatarNotification;
    internal required Label m_nickname;
    internal required Label m_guildName;
    internal required PlayerLevels m_levels;
    internal required LevelBar m_playerBar;
    internal required LevelBar m_resortBar;
    internal required Button m_changeAvatarButton;
    internal required Button m_editNameButton;
    internal required Button m_guildButton;
    internal required ProfileScreenTabButton[] m_tabButtons;
    internal required ProfileScreenTabContainer[] m_tabContainers;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    public void ShowEditNameScreen() => m_screenManager.GetScreen<ChangeNickNameScreen>().Show(new(ShowNames));

    public void ShowGuildScreen()
    {
        if (!m_guildManager.IsFeatureUnlocked)
            return;
        Hide();
        m_screenManager.GetScreen<GuildScreen>().Show();
    }

    public void ShowChangeAvatar() => m_screenManager.GetScreen<ChangeAvatarScreen>().Show(new());

    public void SelectTab(ProfileScreenTabButton tabButton)
    {
        foreach (var button in m_tabButtons)
            button.SetUnselected();
        foreach (var container in m_tabContainers)
            container.SetDisabled();
        tabButton.SetSelected();
        m_tabContainers.Last(container => container.TabType == tabButton.TabType).SetEnabled();
    }

    public void UpdateAvatarNotification() => m_avatarNotification.SetActive(m_avatarManager.HasNotification());

    protected override void OnInit()
    {
        m_changeAvatarButton.Clicked += ShowChangeAvatar;
        m_editNameButton.Clicked += ShowEditNameScreen;
        m_guildButton.Clicked += ShowGuildScreen;
        foreach (var tab in m_tabButtons)
            tab.Button.Clicked += () => SelectTab(tab);
        SelectTab(m_tabButtons[0]);
    }

    protected override void OnBeforeShow()
    {
        foreach (var button in (Button[])[m_changeAvatarButton, m_editNameButton, m_guildButton])
            button.Node.SetActive(!m_friendMode.IsFriendMode);
        m_guildButton.AllowIf(
            m_guildManager.IsFeatureUnlocked,
            "greyed.guilds",
            m_levelUpManager.GetLevelOfFeature(FeatureKeys.GUILD)
        );
        ShowNames();
        ShowLevels();
        foreach (var statistics in m_tabContainers.OfType<StatisticsTabContainer>())
            statistics.UpdateStatistics();
        OnRefresh();
        UpdateAvatarNotification();
    }

    protected override void OnRefresh() =>
        m_profileImage.Sprite = m_assetService.GetAvatarSprite(m_avatarManager.PlayerAvatarKey);

    private void ShowNames()
    {
        if (m_friendMode.IsFriendMode)
            Controller.SetFriendPlayerData();
        else
            Controller.SetPlayerData();
        var noGuild = m_friendMode.IsFriendMode ? "other_player_has_no_guild" : "no_guild_available";
        m_nickname.Text = Controller.PlayerName is not "" and var name ? name : m_i18N.Get("player.default_name");
        m_guildName.Text = Controller.GuildName is not "" and var guild
            ? guild
            : m_i18N.Get($"profile.screen.{noGuild}");
    }

    private void ShowLevels()
    {
        var (level, resortLevel) = (m_levelUpManager.ShownLevel(Controller.PlayerLevel), Controller.ResortLevel);
        m_levels.Show(level, resortLevel);
        m_playerBar.Show(
            Controller.CurrentPlayerLevelXp,
            m_levelUpManager.GetLevelExperience(level, LevelType.PlayerLevel),
            CaptionOf("profile.level", level, LevelType.PlayerLevel)
        );

        // The level is the one that was saved, while the appeal is counted anew from what stands there.
        var (appeal, needed) = (
            Controller.CurrentResortLevelXp,
            m_levelUpManager.GetLevelExperience(resortLevel, LevelType.ResortLevel)
        );
        m_resortBar.Show(
            Math.Clamp(appeal, 0, needed),
            needed,
            CaptionOf("profile.rank", resortLevel, LevelType.ResortLevel)
        );
    }

    /// <summary>From the last level on, a full bar brings only its gift again.</summary>
    private string CaptionOf(string key, int level, LevelType type) =>
        m_i18N.Get(level < m_levelUpManager.GetMaxLevel(type) ? key : $"{key}.last");

    internal sealed record LevelBar(ProgressBar Bar, Label Text, Label Caption)
    {
        public void Show(int held, int needed, string caption)
        {
            Bar.Jump((float)held / needed);
            Text.Text = $"{held:N0} / {needed:N0}";
            Caption.Text = caption;
        }
    }
}
