using Solmira.Common.Tutorial;
using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Lessons.Steps.Cameras;

/// <summary>Flies to a place of the map, or to a thing on it, and waits for the camera.</summary>
internal sealed class MoveCameraTutorialStep(
    Vector2 worldPosition,
    CameraTweenSpeed speed,
    CameraZoom cameraZoom,
    MoveCameraTutorialStep.MovementType movementType = MoveCameraTutorialStep.MovementType.MoveAndZoom
) : TutorialStep
{
    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    internal enum MovementType
    {
        MoveAndZoom,
        Move,
        Zoom,
    }

    /// <summary>The name of a thing to fly to instead of the place.</summary>
    public string GameObjectName { get; init; } = "";
    public Ease MoveEase { get; init; } = Ease.InOutQuad;
    public Ease ZoomEase { get; init; } = Ease.InOutQuad;

    protected override void OnStart()
    {
        var (target, arrive) = (FindTarget(), IfStillRunning(CompleteStep));
        switch (movementType)
        {
            case MovementType.Zoom:
                m_cameraManager.Zoom(cameraZoom, speed, ZoomEase, arrive);
                break;
            case MovementType.Move:
                m_cameraManager.MoveCamera(target, speed, ease: MoveEase, onFinish: arrive);
                break;
            default:
                m_cameraManager.MoveAndZoom(target, cameraZoom, arrive, speed, speed, MoveEase, ZoomEase);
                break;
        }
    }

    private Vector2 FindTarget()
    {
        if (GameObjectName == "")
            return worldPosition;
        if (Runtime.Current.Scenes.FindByName(GameObjectName) is { } target)
            return target.Position;
        Log.Error("Cannot find gameobject with name: " + GameObjectName);
        return worldPosition;
    }
}
