using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels.Celebrations;

namespace Solmira.Resort.Levels;

// Opens the level-up screen for each waiting player level, when no other screen is in the way.
internal sealed partial class LevelUpManager
{
    /// <summary>For the bar to be seen filling up.</summary>
    private const float BAR_SECONDS = 1.2f;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialService m_tutorialService = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly LevelScreenHold m_hold = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    /// <summary>Set while the start of the game shows its own screens in turn.</summary>
    public bool IsLockByLoading { get; set; }

    public void Init()
    {
        if (m_friendMode.IsFriendMode)
            return;
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(CheckByOnScreenAfterHideSignal);
        m_signalBus.Subscribe<OnPlayerLevelUpSignal>(ShowLevelUpScreenAfterBar);
        m_signalBus.Subscribe<OnCompleteTutorialSignal>(ShowLevelUpScreen);
        m_hold.Ended += CheckByOnScreenAfterHideSignal;
    }

    public void ShowLevelUpScreen()
    {
        if (
            !m_playerManager.LevelsToCollectRewardsQueue.TryPeek(out var level)
            || m_hold.IsHeld
            || m_lootBoxService.IsGiving
            || m_screenManager.IsShown<LevelUpScreen>()
        )
            return;
        if (m_tutorialService.IsScreenLocked(LockShowScreenTypes.LevelUp))
            Log.Warning("[LevelUpManager][ShowLevelUpScreen] LevelUp screen can't be shown now, because its locked");
        else
            m_screenManager.GetScreen<LevelUpScreen>().Show(new(level, GetLevelRewards(level, LevelType.PlayerLevel)));
    }

    private void CheckByOnScreenAfterHideSignal()
    {
        if (!IsLockByLoading && m_screenManager.ScreenStackCount == 0)
            ShowLevelUpScreen();
    }

    private void ShowLevelUpScreenAfterBar()
    {
        if (m_screenManager.ScreenStackCount == 0 && !m_hold.IsHeld)
            m_hold.HoldFor(BAR_SECONDS);
    }
}
