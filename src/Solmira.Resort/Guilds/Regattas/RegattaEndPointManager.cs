using Corvane.Models.Enums;

namespace Solmira.Resort.Guilds.Regattas;

/// <summary>The parts of the regatta's screen, each of which can wait for the backend.</summary>
internal enum RegattaScreenTabType
{
    TASKS,
    RACE,
    STATISTICS,
    SCREEN,
}

/// <summary>Hears of a failed request, and how to send it again.</summary>
internal delegate void RequestError(CorvaneError error, Action retryRequest);

/// <summary>
/// The regatta's one way to the backend. A request covers a part of the screen while it runs, and its answer reaches the
/// <see cref="RegattaManager"/> before the caller.
/// </summary>
internal sealed partial class RegattaEndPointManager : IDisposable
{
    private const int MAX_RETRY_COUNT = 3;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    private readonly Dictionary<RegattaScreenTabType, int> m_requestsCount = [];
    private int m_retryCount;
    private bool m_isDisposed;

    /// <summary>False after three retries, until any request succeeds.</summary>
    public bool CanRetry => m_retryCount < MAX_RETRY_COUNT;
    public string GuildID => m_guildManager.PlayerGuildId;

    /// <summary>The fetched race, or until there is one, the joined race.</summary>
    public int RegattaID => m_regattaManager.RegattaDTO?.Id ?? m_persistence.LastPlayedRegattaID;

    public void Dispose() => m_isDisposed = true;

    private void Send<T>(
        Action<Action<T>, Action<CorvaneError>> request,
        Action<T>? onSuccess,
        RequestError? onError,
        RegattaScreenTabType tab,
        Action<T>? update = null
    )
    {
        ShowWaitScreen(tab);
        request(Succeed, Fail);

        void Succeed(T answer)
        {
            if (m_isDisposed)
                return;
            m_retryCount = 0;
            HideWaitScreen(tab);
            update?.Invoke(answer);
            onSuccess?.Invoke(answer);
        }

        void Fail(CorvaneError error)
        {
            if (m_isDisposed)
                return;
            HideWaitScreen(tab);

            // The board of a race that has just ended takes no more changes, and its end speaks for itself.
            if (tab == RegattaScreenTabType.TASKS && m_regattaManager.IsJoinedRaceOver)
                return;
            if (error.Message == nameof(ErrorCode.PLAYER_NOT_IN_GUILD))
                m_regattaManager.LeaveClub();
            else
                onError?.Invoke(error, Retry);
            Log.Error(error.Message);
        }

        void Retry()
        {
            m_retryCount++;
            Send(request, onSuccess, onError, tab, update);
        }
    }

    private void ShowWaitScreen(RegattaScreenTabType tab)
    {
        m_requestsCount[tab] = m_requestsCount.GetValueOrDefault(tab) + 1;
        m_regattaManager.GetLoadingViewByTabType(tab).Show();
    }

    private void HideWaitScreen(RegattaScreenTabType tab)
    {
        if (--m_requestsCount[tab] <= 0)
            m_regattaManager.GetLoadingViewByTabType(tab).Hide();
    }
}
