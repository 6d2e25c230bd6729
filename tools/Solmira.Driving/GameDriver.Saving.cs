using Corvane.SDK;

namespace Solmira.Driving;

// These need a game that is loaded.
public sealed partial class GameDriver
{
    private const double SECONDS_BETWEEN_RECORD_CHECKS = 1;

    private RecordWatch? m_recordWatch;
    private double m_nextRecordCheck;
    private string? m_recordFault;

    /// <summary>Whether records are checked every game second, or only as their scene ends. The check makes garbage.</summary>
    public bool WatchesRecords { get; set; } = true;

    public ScheduledSaver Saver => Resolve<ScheduledSaver>();

    /// <summary>Whether the backend has accepted all that the device has saved.</summary>
    public bool IsSynced => Saver.PersistenceKeysToDirtyForServer.Count == 0;

    public string PlayerId
    {
        get
        {
            Game.Runtime.MakeCurrent();
            return CorvaneSDK.Player.Player!.PlayerId;
        }
    }

    private void WatchRecords()
    {
        if (m_recordWatch is null ? !HasSceneLoaded : !WatchesRecords || Time.UnscaledNow < m_nextRecordCheck)
            return;
        m_recordWatch ??= new RecordWatch(Runtime.Scenes.Active);
        m_nextRecordCheck = Time.UnscaledNow + SECONDS_BETWEEN_RECORD_CHECKS;
        m_recordFault ??= m_recordWatch.Look();
    }

    private void EndRecordWatch()
    {
        m_game?.Runtime.MakeCurrent();
        m_recordFault ??= m_recordWatch?.Look();
        m_recordWatch = null;
    }

    private void CheckRecords()
    {
        var fault = m_recordFault;
        m_recordFault = null;
        if (fault is not null && !ToleratesErrors)
            throw new DriverException(fault);
    }
}
