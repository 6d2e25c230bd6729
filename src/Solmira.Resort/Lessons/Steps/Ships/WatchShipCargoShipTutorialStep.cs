using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>Shows the harbour from afar, waits for the ship, and then looks at the office from nearby.</summary>
internal abstract class WatchShipCargoShipTutorialStep(float waitTime, Vector2 zoomOutOffset) : CargoShipTutorialStep
{
    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    protected override void OnStart()
    {
        if (Office is { } office)
            Fly(office.CenterBuildingView() + zoomOutOffset, CameraZoom.Medium);
        else
            m_cameraManager.Zoom(CameraZoom.Medium, CameraTweenSpeed.VerySlow, Ease.OutSine);
        Run(Coroutiner.DoWaitForSeconds(LookCloser, waitTime));
    }

    private void LookCloser()
    {
        if (Office is { } office)
            Fly(office.CenterBuildingView(), CameraZoom.Near, IfStillRunning(CompleteStep));
        else
            CompleteStep();
    }

    private void Fly(Vector2 target, CameraZoom zoom, Action? onFinish = null) =>
        m_cameraManager.MoveAndZoom(target, zoom, onFinish, CameraTweenSpeed.VerySlow, CameraTweenSpeed.VerySlow);
}

internal sealed class WatchShipArriveCargoShipTutorialStep(Vector2 zoomOutOffset = default, float waitShip = 2)
    : WatchShipCargoShipTutorialStep(waitShip, zoomOutOffset);

/// <summary>Opens the harbour's screen again afterwards.</summary>
internal sealed class WatchShipDepartCargoShipTutorialStep(Vector2 zoomOutOffset = default, float waitTime = 2)
    : WatchShipCargoShipTutorialStep(waitTime, zoomOutOffset)
{
    protected override void OnComplete() => OpenHarbour();
}
