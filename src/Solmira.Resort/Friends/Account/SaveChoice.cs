using Corvane.SDK;
using Solmira.Common.Accounts;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Friends.Account;

/// <summary>Opens the choice between two saves when it is asked for, or as soon as the city has loaded.</summary>
internal sealed class SaveChoice(SignalBus signalBus, Container container) : IInitializable, IOnLoadComplete
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    private OnShowMigrateScreenSignal? m_waiting;
    private bool m_isLoaded;

    public void Initialize() => signalBus.Subscribe<OnShowMigrateScreenSignal>(Offer);

    public void OnLoadComplete()
    {
        m_isLoaded = true;
        if (m_waiting is { } conflict)
            Offer(conflict);
    }

    private void Offer(OnShowMigrateScreenSignal conflict)
    {
        m_waiting = m_isLoaded ? null : conflict;
        if (!m_isLoaded)
            return;
        var local = new PlayerPersistenceData(
            CorvaneSDK.Player.Player,
            m_playerManager.CurrentLevel,
            m_resortLevelManager.CurrentLevel
        );
        var controller = new MigrationScreenController(
            conflict.UserID,
            local,
            conflict.CloudPersistence,
            conflict.Platform,
            conflict.OnMigrateFinish
        );
        container.Inject(controller);
        m_screenManager.GetScreen<MigrationScreen>().Show(controller);
    }
}
