using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Levels.Ranks;

/// <summary>Every rank with its range of appeal, and how far the resort has come.</summary>
internal sealed partial class ResortLevelScreen : UIScreen<IScreenController>
{
    internal required List<(Image Tag, Label Text)> m_tiers;
    internal required List<ResortLevelTierView> m_tierViews;

    /// <summary>For the current tier's text, and for the others'.</summary>
    internal required Color[] m_colors;
    internal required Label m_rankTierText;
    internal required Label m_currentAppealText;
    internal required ResortLevelBadge m_leftBadge;
    internal required ResortLevelBadge m_rightBadge;
    internal required ProgressBar m_progressBar;

    /// <summary>The appeal at which the bar is empty, and that at which it is full.</summary>
    internal required Node m_barEnds;
    internal required Label m_barStartText;
    internal required Label m_barEndText;
    internal required Node m_maxLevelObject;

    /// <summary>From the last rank on, the bar stays full, but more appeal still brings gifts.</summary>
    internal required Label m_nextGiftText;
    internal required List<Node> m_helpLines;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    // That of the last rank for every level above the table.
    private LevelBadge m_badge = null!;
    private int m_tierIndex;

    private int CurrentLevel => m_resortLevelManager.CurrentLevel;
    private int Appeal => AppealToReach(CurrentLevel) + m_resortLevelManager.CurrentAppealXp;

    protected override void OnInit()
    {
        foreach (var (index, line) in m_helpLines.Index())
        {
            var key = $"screen.resort_level.info_{index + 1}";
            line.Saying(m_i18N.Get(key)).SetActive(m_i18N.Has(key));
        }
    }

    protected override void OnBeforeShow()
    {
        UpdateScreenInfo();
        foreach (var (index, (tag, text)) in m_tiers.Index())
        {
            tag.Sprite = m_assetService.GetResortTierTagBackground(index == m_tierIndex);
            text.TextColor = m_colors[index == m_tierIndex ? 0 : 1];
        }
        UpdateBadges();
        UpdateBar();
    }

    private void UpdateScreenInfo()
    {
        m_badge = m_resortLevelManager.GetLevelBadgeData(CurrentLevel);
        var lowest = 0;
        foreach (var (index, (rank, badges)) in m_resortLevelManager.LevelBadgesByRanks.Index())
        {
            var tier = badges.IndexOf(m_badge);
            if (tier >= 0)
                m_tierIndex = tier;
            if (index == m_tierViews.Count)
                return;
            m_tierViews[index].SetActive(tier >= 0);
            var highest = AppealToReach(badges[^1].Level + 1);
            var hasOutgrown = tier >= 0 && Appeal > highest;
            m_tierViews[index].SetInfo(rank, hasOutgrown ? $"{lowest:N0}+" : $"{lowest:N0} ~ {highest:N0}");
            lowest = highest + 1;
        }
    }

    private void UpdateBadges()
    {
        var isMax = m_resortLevelManager.IsMaxLevel;
        var left = isMax ? m_badge.Level - 1 : m_badge.Level;
        m_rankTierText.Text =
            $"{m_i18N.GetOrDefault($"word.{m_badge.BadgeType}", m_badge.BadgeType)} {m_badge.RomanNumber}";
        m_leftBadge.SetRequiredBadgeData(left);
        m_rightBadge.SetRequiredBadgeData(left + 1);
        m_currentAppealText.Text = isMax ? $"{Appeal:N0}" : $"{Appeal:N0}/{AppealToReach(CurrentLevel + 1):N0}";
    }

    private void UpdateBar()
    {
        var isMax = m_resortLevelManager.IsMaxLevel;
        var total = m_levelUpManager.GetLevelExperience(CurrentLevel, LevelType.ResortLevel);
        var held = Math.Max(0, m_resortLevelManager.CurrentAppealXp);
        m_maxLevelObject.SetActive(isMax);
        m_barEnds.SetActive(!isMax);
        m_barStartText.Text = $"{AppealToReach(CurrentLevel):N0}";
        m_barEndText.Text = $"{AppealToReach(CurrentLevel + 1):N0}";
        m_nextGiftText.Node.SetActive(isMax);
        m_nextGiftText.Text = m_i18N.Get("screen.resort_level.next_gift", $"{held:N0}", $"{total:N0}");
        m_progressBar.Jump(isMax ? 1 : (float)held / total);
    }

    private int AppealToReach(int level) => m_levelUpManager.GetPastLevelsTotalXp(level, LevelType.ResortLevel);
}
