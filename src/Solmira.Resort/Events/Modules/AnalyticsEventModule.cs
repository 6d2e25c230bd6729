using Newtonsoft.Json;
using Solmira.Resort.Events.Modules.Leaderboards;

namespace Solmira.Resort.Events.Modules;

[StoredAs("AnalyticsEventModuleData")]
internal sealed class AnalyticsEventModuleData
    : BaseEventModuleData<AnalyticsEventModule, AnalyticsEventModulePersistence>;

[StoredAs("AnalyticsEventModulePersistence")]
internal sealed class AnalyticsEventModulePersistence : BaseEventModulePersistence
{
    [JsonProperty("send_join_event")]
    public bool SendJoinEvent { get; private set; }

    [JsonProperty("send_finish_event")]
    public bool SendFinishEvent { get; private set; }

    public void SetSendJoinEvent()
    {
        SendJoinEvent = true;
        MakeDirty();
    }

    public void SetSendFinishEvent()
    {
        SendFinishEvent = true;
        MakeDirty();
    }
}

/// <summary>Tells, once each, of the first opening of an event and of its closing after the end.</summary>
internal sealed class AnalyticsEventModule(
    string instanceId,
    AnalyticsEventModuleData data,
    AnalyticsEventModulePersistence persistence
) : BaseEventModule<AnalyticsEventModuleData, AnalyticsEventModulePersistence>(instanceId, data, persistence)
{
    private const int NONE = -1;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public override void OnHUDInteraction()
    {
        if (Persistence.SendJoinEvent)
            return;
        Persistence.SetSendJoinEvent();
        m_signalBus.Fire(Standing(isJoin: true));
    }

    public override void OnEventFinished()
    {
        if (Persistence.SendFinishEvent || !Persistence.SendJoinEvent)
            return;
        Persistence.SetSendFinishEvent();
        if (Event.GetModules<LeaderboardEventModule>() is [var leaderboard, ..])
            Coroutiner.DoCoroutine(FireEventFinished(leaderboard, Standing(isJoin: false)));
        else
            m_signalBus.Fire(Standing(isJoin: false));
    }

    private IEnumerator<Wait> FireEventFinished(
        LeaderboardEventModule leaderboard,
        OnSendAnalyticsEventModuleSignal standing
    )
    {
        yield return Wait.Until(() => leaderboard.FinishedEvent);
        m_signalBus.Fire(
            standing with
            {
                Progress = Math.Max(standing.Progress, leaderboard.Progress),
                LeaderboardRank = leaderboard.OwnRank,
            }
        );
    }

    private OnSendAnalyticsEventModuleSignal Standing(bool isJoin)
    {
        var milestones = Event.GetModules<MilestonesEventModule>().FirstOrDefault();
        return new(
            isJoin,
            Event.Data.Id,
            Event.InstanceId,
            milestones?.Progress ?? NONE,
            milestones?.MilestoneGuidDoneQuantity ?? NONE,
            milestones?.MilestonesGroups.Count ?? NONE,
            LeaderboardRank: NONE
        );
    }
}
