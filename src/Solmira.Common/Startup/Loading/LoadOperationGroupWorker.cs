namespace Solmira.Common.Startup.Loading;

/// <summary>Carries a group's routine across the scene switch that one of its steps may cause.</summary>
public sealed class LoadOperationGroupWorker(ILoadingOperationHandler handler) : Component
{
    public static void BeginOperation(ILoadingOperationHandler handler)
    {
        var worker = new LoadOperationGroupWorker(handler);
        new Node(nameof(LoadOperationGroupWorker)).With(worker).KeepAcrossScenes();
        worker.StartRoutine(handler.Begin());
    }

    protected override void OnUpdate()
    {
        if (handler.IsDone)
            Node.Destroy();
    }
}
