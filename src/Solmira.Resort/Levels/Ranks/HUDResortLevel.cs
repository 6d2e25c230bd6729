using Solmira.Resort.Economy.Levels;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Levels.Ranks;

/// <summary>The resort's badge, and the bar of appeal that leads to the next.</summary>
internal sealed class HUDResortLevel : HUDWidget
{
    private const float TWEEN_SECONDS = 0.4f;

    internal required Button m_button;
    internal required ProgressBar m_progressBar;
    internal required Node m_maxText;
    internal required Label m_standingText;
    internal required Node m_badge;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private int m_nextLevelXp;
    private bool m_isTweenActive;

    public static Node Template(out HUDResortLevel widget)
    {
        var badge = ResortLevelBadge.Template(out _, 88, follows: true).Pinned(Anchor.Left, 50, 0);
        var max = Kit.Text(Theme.Small, "hud.max").Hidden();
        var bar = Kit.Bar(ButtonStyle.Magic, out var progress, 38, max, Kit.Text(Theme.Small, out var standing))
            .Padded(new Edges(Left: 8))
            .Wide(204)
            .AlignedSelf(Align.Center);
        progress.Fill.Sprite = Art.Get("resort/hud/bar-appeal");
        return Kit.Tappable(out var button, Kit.Row(bar, badge).Padded(new Edges(Left: 76)).Tall(84))
            .AsWidget(
                "AppealBar",
                widget = new HUDResortLevel
                {
                    m_button = button,
                    m_progressBar = progress,
                    m_maxText = max,
                    m_standingText = standing,
                    m_badge = badge,
                }
            );
    }

    public override void Visible()
    {
        base.Visible();
        UpdateText(isLevelUp: false);
    }

    /// <param name="isLevelUp">Fills the bar first, and then lets it sink to the share of the new level.</param>
    public void UpdateText(bool isLevelUp)
    {
        if (!IsWired)
            return;
        var isMax = m_resortLevelManager.IsMaxLevel;
        var held = Math.Clamp(m_resortLevelManager.CurrentAppealXp, 0, m_nextLevelXp);
        m_maxText.SetActive(isMax);
        m_standingText.Text = isMax ? "" : $"{held:N0}/{m_nextLevelXp:N0}";
        var target = isMax || isLevelUp ? 1 : (float)held / m_nextLevelXp;
        if (isLevelUp || target != m_progressBar.Value)
            DoBarTween(m_progressBar.Value, target);
    }

    public void CheckForRewards(bool isLevelUp)
    {
        m_isTweenActive = false;
        if (isLevelUp)
            Refresh();
    }

    protected override void Wire()
    {
        Refresh();
        Listen<OnAppealXpAddedSignal>(m_badge.Bump);
        m_button.Clicked += ShowResortLevel;
    }

    // What is asked for while the bar moves is dropped, and made up for at the end.
    private void DoBarTween(float from, float to)
    {
        if (m_isTweenActive)
            return;
        m_isTweenActive = true;
        this.KillTweens();
        Tween.Value(from, to, TWEEN_SECONDS, m_progressBar.Jump).For(this).OnComplete(Arrive);

        void Arrive()
        {
            m_progressBar.Jump(to);
            m_isTweenActive = false;
            Refresh();
        }
    }

    private void Refresh()
    {
        UpdateParams();
        UpdateText(isLevelUp: false);
    }

    private void UpdateParams() =>
        m_nextLevelXp = m_levelUpManager.GetLevelExperience(m_resortLevelManager.CurrentLevel, LevelType.ResortLevel);

    private void ShowResortLevel() => m_screenManager.GetScreen<ResortLevelScreen>().Show();
}
