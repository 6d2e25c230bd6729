using Corvane.SDK;
using Solmira.Resort.Friends.Statistics;
using Solmira.Resort.Guilds;

namespace Solmira.Resort.Friends;

/// <summary>Fetches what a visited player's save does not tell: their counters, their name and their guild.</summary>
[LoadingGroup(GroupNames.FRIEND_LOAD)]
internal sealed class LoadFriendInfoLoadingOperation(
    FriendModeManager friendModeManager,
    StatisticsManager statisticsManager,
    IGuildPersistence guildPersistence,
    IGuildManager guildManager,
    ILocalDataSaver visitedSave
) : LoadingOperation
{
    private int m_unanswered;
    private bool m_hasFailed;

    public override float Progress => 0;
    public override string FailTitle => Texts.Get("loading_operation.friend_info_loading_fail.title");
    public override string FailDescription => Texts.Get("loading_operation.friend_loading_fail.description");

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        if (friendModeManager.FriendPlayerId is not "" and var playerId)
        {
            RequestStatistics(playerId);
            RequestNickname(playerId);
            RequestGuild();
            yield return Wait.Until(() => m_unanswered == 0);
        }
        else
            statisticsManager.LoadFriendStatistics(visitedSave);
        if (m_hasFailed)
            Fail();
        else
            Succeed();
    }

    private void RequestStatistics(string playerId)
    {
        m_unanswered++;
        var types = Enum.GetValues<StatisticType>();
        CorvaneSDK.AttributesController.GetManyAttributesByPlayers(
            answer =>
            {
                statisticsManager.LoadFriendStatistics(answer.Attributes, types);
                m_unanswered--;
            },
            OnFailure,
            [playerId],
            types.Select(StatisticsManager.AttributeOf)
        );
    }

    private void RequestNickname(string playerId)
    {
        m_unanswered++;
        CorvaneSDK.Player.GetPlayersNickname(
            [playerId],
            answer =>
            {
                if (friendModeManager.FriendPlayerId == playerId)
                    friendModeManager.SetFriendName(
                        answer.PlayersNicknameDto.FirstOrDefault()?.Nickname is { Length: > 0 } name
                            ? name
                            : Texts.Get("player.default_name")
                    );
                m_unanswered--;
            },
            OnFailure
        );
    }

    private void RequestGuild()
    {
        if (string.IsNullOrEmpty(guildPersistence.GuildId))
            return;
        m_unanswered++;
        guildManager.LoadFriendGuild(() => m_unanswered--, CountFailure);
    }

    private void OnFailure(CorvaneError error)
    {
        Log.Info($"[{nameof(LoadFriendInfoLoadingOperation)}] {error.Message}");
        CountFailure();
    }

    private void CountFailure() => (m_hasFailed, m_unanswered) = (true, m_unanswered - 1);
}
