using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Levels.Celebrations;

/// <summary>Celebrates the oldest waiting player level, and pays it with its button.</summary>
internal sealed partial class LevelUpScreen : LevelUpScreenBase
{
    /// <summary>The first card springs up then.</summary>
    private const float DELAY_BEFORE_REWARDS_SOUND = 0.5f;
    private const float DELAY_BETWEEN_REWARDS_SOUND = 0.08f;

    private static readonly AudioEvent s_rewardSound = new("play_level_up_reward");

    internal required Label m_levelText;
    internal required Label m_titleText;
    internal required Label m_rewardsTitleText;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private Routine? m_rewardsSound;

    public required Button OkButton { get; init; }

    /// <summary>From the end of the opening until the screen has closed.</summary>
    public bool IsScreenReady { get; private set; }

    public void SetScreenReady() => IsScreenReady = true;

    public override bool TakeBackKey()
    {
        OkButton.Click();
        return true;
    }

    protected override void OnInit() => OkButton.Clicked += ClaimButton;

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        m_screenManager.HideAllScreens(this);
    }

    protected override void OnRefresh()
    {
        base.OnRefresh();
        UpdateTexts();
    }

    protected override void LoadRewardViews()
    {
        LoadUnlockedShopItemsByPlayerLevel();
        LoadUnlockedJobs(isResortLevel: false);
        LoadUnlockedCargoShip();
        LoadRewards();
        m_rewardsSound?.Stop();
        m_rewardsSound = Coroutiner.DoCoroutine(PlayRewardsSound(Controller.Rewards.Count));
        Coroutiner.DoCoroutine(DelayMoveScroll());
    }

    protected override void OnBeforeHide()
    {
        m_screenManager.ReShowAllScreens();
        m_rewardsSound?.Stop();
    }

    protected override void OnAfterHide()
    {
        IsScreenReady = false;
        m_signalBus.Fire(new OnLevelUpRewardsClaimedSignal(Controller.Level));
    }

    /// <summary>Nobody stays above the last level: whoever fills its bar is paid for it again.</summary>
    private void UpdateTexts()
    {
        var last = m_levelUpManager.MaxPlayerLevel;
        var isPastLast = Controller.Level > last;
        m_levelText.Text = $"{Math.Min(Controller.Level, last)}";
        m_titleText.Text = m_i18N.Get(isPastLast ? "word.toplevel" : "word.levelup");
        m_rewardsTitleText.Text = m_i18N.Get(isPastLast ? "word.rewards_again" : "word.rewards");
    }

    private void ClaimButton()
    {
        m_playerManager.RemoveLevelToCollectRewardsOfQueue();
        m_rewardService.ForceClaim(
            Controller.Rewards,
            new RewardClaimerInfo(Vector2.Zero, ActionType.Other, AnalyticsOrigin.LevelUp)
        );
        m_explosionService.DoRewardExplosion(Controller.Rewards, Node.CenterOnWorld());
        Hide();
    }

    private IEnumerator<Wait> PlayRewardsSound(int count)
    {
        yield return Wait.Seconds(DELAY_BEFORE_REWARDS_SOUND);
        for (var played = 0; played < count; played++)
        {
            yield return Wait.Seconds(DELAY_BETWEEN_REWARDS_SOUND);
            m_audioManager.PostEvent(s_rewardSound, Node);
        }
    }
}
