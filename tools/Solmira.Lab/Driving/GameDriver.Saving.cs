using Corvane.SDK;

namespace Solmira.Lab.Driving;

// These need a game that is loaded.
public sealed partial class GameDriver
{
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
}
