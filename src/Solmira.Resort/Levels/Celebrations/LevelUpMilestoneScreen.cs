using Corvane.SDK;

namespace Solmira.Resort.Levels.Celebrations;

/// <summary>How far it is to the next level, and what that brings. Its controller holds the next level.</summary>
internal sealed partial class LevelUpMilestoneScreen : LevelUpScreenBase
{
    private const float XP_BAR_TWEEN_SPEED = 1.5f;
    private const string LEVEL_DESCRIPTION_FORMAT_KEY = "screen.level_up_milestone.level_description";
    private const string TOP_LEVEL_DESCRIPTION_KEY = "screen.level_up_milestone.top_level_description";

    internal required Label m_nicknameText;
    internal required Label m_currentLevelText;
    internal required Label m_nextLevelText;
    internal required Label m_xpAmountText;
    internal required ProgressBar m_xpBar;
    internal required Label m_levelDescriptionText;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    private Tween? m_filling;

    protected override void OnBeforeShow()
    {
        m_xpBar.Jump(0);
        base.OnBeforeShow();
    }

    protected override void OnRefresh()
    {
        base.OnRefresh();
        UpdateLevelTexts();
    }

    protected override void LoadRewardViews()
    {
        LoadUnlockedShopItemsByPlayerLevel();
        LoadUnlockedJobs(isResortLevel: false);
        LoadUnlockedCargoShip();
        LoadRewards();
    }

    private void UpdateLevelTexts()
    {
        var (level, last) = (m_playerManager.ShownLevel, m_levelUpManager.MaxPlayerLevel);
        m_nicknameText.Text = CorvaneSDK.Player.Player?.Nickname ?? "";
        m_nicknameText.Node.SetActive(m_nicknameText.Text != "");
        m_currentLevelText.Text = $"{level}";
        m_nextLevelText.Text = $"{Math.Min(level + 1, last)}";
        m_xpAmountText.Text = m_playerManager.WriteXp();
        m_levelDescriptionText.Text =
            level < last ? m_i18N.Get(LEVEL_DESCRIPTION_FORMAT_KEY, level + 1) : m_i18N.Get(TOP_LEVEL_DESCRIPTION_KEY);

        var share = m_playerManager.LevelShare;
        m_filling?.Kill();
        m_filling = Tween
            .Value(m_xpBar.Value, share, MathF.Abs(share - m_xpBar.Value) / XP_BAR_TWEEN_SPEED, m_xpBar.Jump)
            .Ease(Ease.InSine)
            .For(this);
    }
}
