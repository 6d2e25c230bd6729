using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Levels;

/// <summary>The player's level, and the bar of experience that leads to the next.</summary>
internal sealed class HUDPlayer : HUDWidget
{
    public const string HUDPLAYER_INSTACE_ID = "hud_player";

    /// <summary>Bars a second.</summary>
    private const float TWEEN_SPEED = 1.6f;
    private const float FULL_SECONDS = 0.4f;

    private static readonly AudioEvent s_xpBarSound = new("play_xp_bar");

    internal required Label m_level;
    internal required ProgressBar m_xpBar;
    internal required Label m_standingXpText;

    /// <summary>Lights the standing figures up after a gain.</summary>
    internal required Label m_currentXpText;
    internal required Button m_button;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    // It lags behind the player's level while the bar fills up.
    private int m_currentLevel;
    private int m_oldXp;
    private Tween? m_levelUpTweener;

    /// <summary>The plate with the level.</summary>
    public required Node Target { get; init; }

    /// <summary>A prize is paid at once, but told of and unpacked first.</summary>
    private bool IsUnpacking => m_lootBoxService.HasUnopenedExperience || m_screenManager.IsShown<LootBoxScreen>();

    public static Node Template(out HUDPlayer widget)
    {
        var sign = LevelSign.Template(out var level, 94).Pinned(Anchor.Left, 50, 3);
        var bar = Kit.Bar(
                ButtonStyle.Secondary,
                out var progress,
                46,
                Kit.Text(Theme.Small, out var standing),
                Kit.Text(Theme.Small with { Color = Theme.Reward.Base }, out var experience)
            )
            .Padded(new Edges(Left: 16, Right: 8))
            .Wide(250)
            .AlignedSelf(Align.Center);
        experience.Alpha = 0;
        return Kit.Tappable(out var button, Kit.Row(bar, sign).Padded(new Edges(Left: 80)).Tall(96))
            .AsWidget(
                "LevelBar",
                widget = new HUDPlayer
                {
                    m_level = level,
                    m_xpBar = progress,
                    m_standingXpText = standing,
                    m_currentXpText = experience,
                    m_button = button,
                    Target = sign,
                }
            );
    }

    public void UpdateXpBar()
    {
        if (m_levelUpTweener is { IsPlaying: true })
            return;
        var (xp, oldXp) = (m_playerManager.CurrentXp, m_oldXp);
        m_oldXp = xp;
        if (xp != oldXp)
            m_audioManager.PostEvent(s_xpBarSound);
        XpBarTween(m_playerManager.LevelShare, null, Ease.InSine);
        ShowAmountOfTextXpEffect(xp - oldXp);
    }

    public void ResetXpBar() => m_xpBar.Jump(0);

    public void DebugUpdatePlayerLevelText() => ShowStanding();

    /// <summary>Shows level and experience as they stand, without taking them for a gain.</summary>
    public void ShowStanding()
    {
        (m_currentLevel, m_oldXp) = (m_playerManager.CurrentLevel, m_playerManager.CurrentXp);
        UpdateXpBar();
        UpdateLevelText();
    }

    protected override void Wire()
    {
        ShowStanding();
        m_button.Clicked += ShowLevelMilestoneScreen;
    }

    protected override void OnLateUpdate()
    {
        if (!IsWired || m_levelUpTweener is { IsPlaying: true })
            return;
        var hasRisen = m_currentLevel < m_playerManager.CurrentLevel;
        if ((!hasRisen && m_oldXp == m_playerManager.CurrentXp) || IsUnpacking)
            return;
        if (hasRisen)
            LevelUpBarTween(m_xpBar.Value);
        else
            UpdateXpBar();
    }

    private static float GetTweenDuration(float from, float to) => MathF.Abs(to - from) / TWEEN_SPEED;

    private Tween XpBarTween(float to, Action? onComplete, Ease ease)
    {
        m_xpBar.KillTweens();
        return Tween
            .Value(m_xpBar.Value, to, GetTweenDuration(m_xpBar.Value, to), m_xpBar.Jump)
            .Ease(ease)
            .For(m_xpBar)
            .OnComplete(onComplete);
    }

    /// <summary>Fills the bar once for each level gained.</summary>
    private void LevelUpBarTween(float from)
    {
        var total = m_playerManager.GetLevelTotalXp(m_currentLevel);
        m_standingXpText.Text = m_currentXpText.Text = LevelKit.WriteXp(total, total);
        m_xpBar.Jump(from);
        m_levelUpTweener = XpBarTween(1, StayFull, Ease.InSine);

        void StayFull() => m_levelUpTweener = Tween.After(FULL_SECONDS, () => LevelUpStepComplete(from)).For(m_xpBar);
    }

    private void LevelUpStepComplete(float from)
    {
        m_levelUpTweener = null;
        // A player who was set back from above the table passes the same level again.
        m_currentLevel = Math.Min(m_currentLevel + 1, m_playerManager.CurrentLevel);
        ResetXpBar();
        UpdateLevelText();
        Target.Bump();
        if (m_currentLevel < m_playerManager.CurrentLevel)
            LevelUpBarTween(from);
        else
            UpdateXpBar();
    }

    private void ShowAmountOfTextXpEffect(float xpAmount)
    {
        m_standingXpText.Text = m_currentXpText.Text = m_playerManager.WriteXp();
        if (xpAmount <= 0)
            return;
        Target.Bump();
        m_currentXpText.KillTweens();
        m_currentXpText.Alpha = 0;
        m_currentXpText.TweenAlpha(1, 0.35f).Ease(Ease.InOutQuad).OnComplete(DisableXpTextEffect);
    }

    private void DisableXpTextEffect() => m_currentXpText.TweenAlpha(0, 0.5f).Delay(4).Ease(Ease.OutQuad);

    private void UpdateLevelText() => m_level.SetNumber(m_levelUpManager.ShownLevel(m_currentLevel));

    private void ShowLevelMilestoneScreen()
    {
        var next = m_playerManager.CurrentLevel + 1;
        m_screenManager
            .GetScreen<LevelUpMilestoneScreen>()
            .Show(new(next, m_levelUpManager.GetLevelRewards(next, LevelType.PlayerLevel)));
    }
}
