using Corvane.SDK;
using Solmira.Common.Debugging;

namespace Solmira.Game.Cheats;

// Copies of the save that the backend keeps.
internal sealed partial class SROptions
{
    private const string SNAPSHOT = "Snapshot";

    public enum Environment
    {
        dev,
        staging,
        live,
    }

    [Option(SNAPSHOT)]
    public int SnapshotId { get; set; }

    [Option(SNAPSHOT)]
    public Environment SnapshotEnvironment { get; set; }

    [Option(SNAPSHOT)]
    public void Create() =>
        Saver?.ExecuteServerSaveLogic(
            "CreateSnapshot",
            _ =>
                CorvaneSDK.SnapshotController.CreateSnapshot(
                    "",
                    response =>
                    {
                        SnapshotId = int.Parse(response.SnapshotKey);
                        PropertyChanged?.Invoke(this, new(nameof(SnapshotId)));
                    },
                    LogFailure
                )
        );

    [Option(SNAPSHOT)]
    public void Load() =>
        CorvaneSDK.SnapshotController.LoadSnapshot(
            SnapshotId,
            $"{SnapshotEnvironment}",
            response =>
            {
                if (response.IsLoaded)
                    ClearCache();
                else
                    Log.Error("[LoadSnapshot]: fail");
            },
            LogFailure
        );
}
