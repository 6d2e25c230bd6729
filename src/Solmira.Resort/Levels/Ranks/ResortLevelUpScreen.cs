using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Celebrations;

namespace Solmira.Resort.Levels.Ranks;

/// <summary>Awards the resort its next badge, and names the rank once the medal shows it.</summary>
internal sealed partial class ResortLevelUpScreen : LevelUpScreenBase
{
    private const float SWAP_SECONDS = 1.4f;

    internal required Button m_okButton;
    internal required Label m_resortLevelText;
    internal required ResortLevelBadge m_leftBadge;
    internal required ResortLevelBadge m_rightBadge;
    internal required ResortLevelBadge m_upperBadge;
    internal required Node m_newRank;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    private Routine? m_badgeSwap;

    public override bool TakeBackKey()
    {
        m_okButton.Click();
        return true;
    }

    protected override void OnInit() => m_okButton.Clicked += OnOkClicked;

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        m_leftBadge.SetRequiredBadgeData(Controller.Level - 1);
        m_rightBadge.SetRequiredBadgeData(Controller.Level);
        m_upperBadge.SetRequiredBadgeData(Controller.Level - 1);

        // Levels go on past the last rank.
        var rank = m_rightBadge.BadgeName();
        m_resortLevelText.Text =
            rank == m_leftBadge.BadgeName() ? m_i18N.Get("screen.resort_level_up.past_the_last", rank) : rank;
        m_newRank.KillTweens();
        m_newRank.LocalScale = Vector2.Zero;
        m_badgeSwap?.Stop();
        m_badgeSwap = Coroutiner.DoCoroutine(ChangeResortLevelSprite());
    }

    protected override void LoadRewardViews()
    {
        LoadUnlockedShopItemsByResortLevel();
        LoadUnlockedJobs(isResortLevel: true);
        LoadUnlockedCargoShip();
        LoadUnlockedNeighborhoods();
        LoadRewards();
        Coroutiner.DoCoroutine(DelayMoveScroll());
    }

    private IEnumerator<Wait> ChangeResortLevelSprite()
    {
        yield return Wait.Seconds(SWAP_SECONDS);
        m_upperBadge.SetRequiredBadgeData(Controller.Level);
        m_upperBadge.Node.TweenScale(1, 0.5f).From(1.5f).Ease(Ease.OutBack);
        m_newRank.TweenScale(1, 0.3f).From(0).Ease(Ease.OutBack);
        m_badgeSwap = null;
    }

    private void OnOkClicked()
    {
        Hide();
        m_resortLevelManager.CollectRewards(m_okButton.Node.CenterOnWorld());
    }
}
