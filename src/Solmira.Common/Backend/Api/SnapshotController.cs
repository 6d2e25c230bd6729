using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>Stored copies of saves: backups, and the cities of characters.</summary>
public sealed class SnapshotController
{
    public void CreateSnapshot(
        string description,
        Action<CreateSnapshot.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new CreateSnapshot.Request(description), onSuccess, onFailure);

    public void GetSnapshot(
        int snapshotKey,
        string? snapshotEnvironment,
        Action<GetSnapshotPersistence.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetSnapshotPersistence.Request(snapshotKey, snapshotEnvironment), onSuccess, onFailure);

    public void LoadSnapshot(
        int snapshotKey,
        string? snapshotEnvironment,
        Action<LoadSnapshot.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new LoadSnapshot.Request(snapshotKey, snapshotEnvironment), onSuccess, onFailure);
}
