using Solmira.Resort.Loading;

namespace Solmira.Resort.World.Cameras;

internal enum CameraZoom
{
    Pot,
    Fixable,
    Near,
    Medium,
    Far,
}

internal enum CameraTweenSpeed
{
    VerySlow,
    Slow,
    Medium,
    Fast,
    VeryFast,
}

/// <summary>Moves, zooms, locks and switches the city's cameras for the rest of the game.</summary>
/// <param name="zooms">Camera sizes by <see cref="CameraZoom"/>.</param>
/// <param name="moveSpeeds">Seconds by <see cref="CameraTweenSpeed"/>.</param>
/// <param name="zoomSpeeds">Seconds by <see cref="CameraTweenSpeed"/>.</param>
internal sealed class CameraManager(float[] zooms, float[] moveSpeeds, float[] zoomSpeeds)
    : IOnLoadComplete,
        IOnFriendLoadComplete
{
    /// <summary>In world units a second.</summary>
    private const float SPEED_DIRECTION = 7.5f;

    [Inject]
    private readonly TouchCamera m_touchCamera = null!;

    [Inject]
    private readonly Camera m_mainCamera = null!;

    [Inject(Optional = true)]
    private readonly RuinsCamera? m_ruinsCamera = null;

    private Camera? m_activeCamera;

    public Camera MainCamera => m_mainCamera;

    /// <summary>The one that shows the world now.</summary>
    public Camera ActiveCamera => m_activeCamera ?? m_mainCamera;

    public void OnLoadComplete()
    {
        SetActiveCamera(m_mainCamera);
        EnableMovement();
    }

    public void SetActiveCamera(Camera? camera) => m_activeCamera = camera;

    public bool IsTweening() => m_touchCamera.IsMoving;

    public void DisableMovement() => m_touchCamera.DisableMovement();

    public void EnableMovement() => m_touchCamera.EnableMovement();

    public void SetCameraLocked() => m_touchCamera.SetLocked();

    public void SetCameraUnlocked() => m_touchCamera.SetUnlocked();

    /// <summary>One frame's worth of scrolling.</summary>
    public void MoveCameraWithDirection(Vector2 direction) =>
        m_touchCamera.MoveCameraWithDirection(direction * SPEED_DIRECTION * Time.Delta);

    public void MoveCamera(
        Vector2 worldPosition,
        CameraTweenSpeed speed = CameraTweenSpeed.Medium,
        bool continousMoviment = false,
        Ease ease = Ease.InOutQuad,
        Action? onFinish = null
    ) => m_touchCamera.MoveCamera(worldPosition, continousMoviment, GetMovementSpeed(speed), ease, onFinish);

    public void Zoom(
        CameraZoom zoom,
        CameraTweenSpeed speed = CameraTweenSpeed.Medium,
        Ease ease = Ease.InOutQuad,
        Action? onFinish = null,
        float delay = 0
    ) => m_touchCamera.Zoom(GetCameraZoom(zoom), GetZoomSpeed(speed), ease, onFinish, delay);

    /// <summary>The zoom begins when the move is half done, and <paramref name="onFinish"/> runs when the zoom ends.</summary>
    public void MoveAndZoom(
        Vector2 worldPosition,
        CameraZoom zoom,
        Action? onFinish = null,
        CameraTweenSpeed moveSpeed = CameraTweenSpeed.Medium,
        CameraTweenSpeed zoomSpeed = CameraTweenSpeed.Medium,
        Ease ease = Ease.InOutQuad,
        Ease easeZoom = Ease.InOutQuad
    )
    {
        MoveCamera(worldPosition, moveSpeed, ease: ease);
        Zoom(zoom, zoomSpeed, easeZoom, onFinish, GetMovementSpeed(moveSpeed) / 2);
    }

    public float GetMovementSpeed(CameraTweenSpeed speed) => GetCameraSpeed(speed, isZoom: false);

    public float GetZoomSpeed(CameraTweenSpeed speed) => GetCameraSpeed(speed, isZoom: true);

    public float GetCameraZoom(CameraZoom zoom) => Read(zooms, (int)zoom, "{CameraManager} [GetCameraZoom]", "zoom", 8);

    public float GetCameraSpeed(CameraTweenSpeed speed, bool isZoom) =>
        Read(isZoom ? zoomSpeeds : moveSpeeds, (int)speed, "{CameraManager}", "speed", isZoom ? 1 : 10);

    public float GetTweenDuration(CameraTweenSpeed speed, bool isZoom) =>
        (isZoom ? zoomSpeeds : moveSpeeds)[(int)speed];

    public void SetAllCamerasActive(bool isActive) => m_mainCamera.Node.SetActive(isActive);

    /// <summary>Shows the ruins through their own camera in place of the map, or the map again.</summary>
    public void ShowRuins(bool isInRuins)
    {
        m_ruinsCamera?.MyCamera.Node.SetActive(isInRuins);
        m_mainCamera.Node.SetActive(!isInRuins);
        SetActiveCamera(isInRuins ? m_ruinsCamera?.MyCamera : m_mainCamera);
    }

    private static float Read(float[] table, int index, string reader, string kind, float fallback)
    {
        if (index >= 0 && index < table.Length)
            return table[index];
        Log.Error(table.Length == 0 ? $"{reader} - {kind} array is empty" : $"{reader} - index is out of range");
        return table.FirstOrDefault(fallback);
    }
}
