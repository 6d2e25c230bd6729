using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Hud.Notices;

/// <summary>Shows what waits when the resort has loaded, one screen after another: first the levels, then the gifts.</summary>
internal sealed class UIScreenOrderToShowInBeginGame : IOnLoadComplete
{
    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private List<Turn> m_uiScreenToShow = [];

    public void OnLoadComplete()
    {
        m_uiScreenToShow =
        [
            new(() => m_playerManager.LevelsToCollectRewardsQueue.Count, m_levelUpManager.ShowLevelUpScreen),
            new(() => m_lootBoxService.LootBoxQueue.Count, m_lootBoxService.ShowLootBoxScreen),
        ];
        SetRunning(true);
        ShowScreen();
    }

    private void ShowScreen()
    {
        // A turn with nothing waiting keeps its place, since a level may pay a gift.
        if (m_uiScreenToShow.Find(turn => turn.Waiting() > 0) is { } next)
        {
            if (next.Waiting() == 1)
                m_uiScreenToShow.Remove(next);
            next.Show();
        }
        if (m_uiScreenToShow.TrueForAll(turn => turn.Waiting() == 0))
            SetRunning(false);
    }

    private void SetRunning(bool isRunning)
    {
        m_levelUpManager.IsLockByLoading = m_lootBoxService.IsLockByLoading = isRunning;
        m_signalBus.Unsubscribe<OnScreenAfterHideSignal>(ShowScreen);
        if (isRunning)
            m_signalBus.Subscribe<OnScreenAfterHideSignal>(ShowScreen);
    }

    /// <summary>A kind of screen, and how many times it is still to be shown.</summary>
    private sealed record Turn(Func<int> Waiting, Action Show);
}
