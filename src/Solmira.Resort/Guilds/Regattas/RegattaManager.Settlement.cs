using Corvane.Models.Entities;

namespace Solmira.Resort.Guilds.Regattas;

// The end of the joined race: the guild's place, and what it pays.
internal sealed partial class RegattaManager
{
    private Routine? m_endRoutine;

    /// <summary>What waits to be claimed. It is emptied and found anew whenever the end is scheduled.</summary>
    public IReadOnlyList<Reward> RegattaRewards { get; private set; } = [];
    public bool HasRewards => RegattaRewards.Count > 0;

    /// <summary>The guild has a place, and it pays nothing.</summary>
    public bool HasConsolationMessage { get; private set; }
    public int RewardPosition { get; private set; }

    /// <summary>Best first. Equal scores share a place, and the next score has the next: 1, 1, 2.</summary>
    public static IEnumerable<(int Place, RegattaGuild Guild)> Rank(IEnumerable<RegattaGuild> guilds) =>
        guilds
            .GroupBy(guild => guild.Score)
            .OrderByDescending(tied => tied.Key)
            .SelectMany((tied, index) => tied.Select(guild => (index + 1, guild)));

    /// <summary>Without a key, those of the fetched race.</summary>
    public List<Reward> GetRegattaLeaderboardRewards(int position, string dataKey = "") =>
        GetRegattaLeaderboardByKey(dataKey == "" ? RegattaDTO?.DataKey ?? "" : dataKey)
            .Where(bracket => bracket.StartRank <= position)
            .MaxBy(bracket => bracket.StartRank)
            ?.Rewards
        ?? [];

    public void ScheduleRegattaEnd(bool forceNow)
    {
        (RegattaRewards, HasConsolationMessage) = ([], false);
        m_endRoutine?.Stop();
        if (!m_persistence.HasJoined)
            return;
        if (!JoinedCurrentRegatta && m_persistence.LastPlayedRegattaEnd > RegattaDTO?.StartDate)
            m_persistence.Clear();
        else if (forceNow)
            Settle();
        else
            m_endRoutine = At(m_persistence.LastPlayedRegattaEnd, Settle);
    }

    /// <summary>Forgets the joined race, its rewards and all that was fetched.</summary>
    public void CloseRegatta()
    {
        m_persistence.Clear();
        ClearCachedRegatta();
        ScheduleRegattaEnd(forceNow: false);
        m_signalBus.Fire<OnRegattaClosedSignal>();
    }

    private List<RegattaLeaderboardData> GetRegattaLeaderboardByKey(string key)
    {
        var brackets = m_regattaLeaderboardData.FindAll(bracket => bracket.Key == key);
        OrWarn(brackets.FirstOrDefault(), "Leaderboard", key);
        return brackets;
    }

    private void Settle()
    {
        RegattaScreen.Hide();
        var regattaId = m_persistence.LastPlayedRegattaID;
        if (
            !JoinedWithCurrentGuild
            || JoinedGuildAfterRegattaStarts
            || regattaId == m_persistence.LastCollectedRegattaId
        )
        {
            CloseRegatta();
            return;
        }
        m_endPoints.RequestGetGroupByRegattaAndGuild(
            regattaId,
            m_guildManager.PlayerGuildId,
            answer => OnGetLastPlayedRegattaGroup(regattaId, answer.RegattaGroup?.Guilds ?? []),
            ShowError,
            RegattaScreenTabType.SCREEN
        );
    }

    private void OnGetLastPlayedRegattaGroup(int regattaId, List<RegattaGuild> guilds)
    {
        // The rewards may have been claimed while the answer was on its way.
        if (regattaId != m_persistence.LastPlayedRegattaID)
            ClearCachedRegatta();
        else if (m_persistence.LastPlayedRegattaDataKey is { Length: > 0 } key)
            CheckPlayerRewards(key, guilds);
        else
            m_endPoints.RequestGetRegattaByID(
                regattaId,
                answer => CheckPlayerRewards(answer.Regatta?.DataKey ?? "", guilds),
                ShowError,
                RegattaScreenTabType.SCREEN
            );
    }

    private void CheckPlayerRewards(string regattaDataKey, List<RegattaGuild> guilds)
    {
        RegattaScreen.Hide();
        var (place, own) = Rank(guilds).FirstOrDefault(entry => entry.Guild.GuildId == m_persistence.JoinedGuildID);
        if (own is null)
        {
            CloseRegatta();
            return;
        }
        RegattaRewards = GetRegattaLeaderboardRewards(place, regattaDataKey);
        (RewardPosition, HasConsolationMessage) = (place, !HasRewards);
        m_signalBus.Fire<OnRegattaRewardReadySignal>();
    }
}
