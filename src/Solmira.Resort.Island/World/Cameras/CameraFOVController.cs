namespace Solmira.Resort.World.Cameras;

/// <summary>
/// Picks a camera's field of view, in degrees, by the shape that the window has at the start. Nothing calls this yet.
/// </summary>
internal sealed class CameraFOVController : Component
{
    private const float ASPECT_4X3 = 1.334f;
    private const float ASPECT_3X2 = 1.501f;
    private const float ASPECT_16X10 = 1.601f;
    private const float ASPECT_16X9 = 1.778f;
    private const float ASPECT_18X9 = 2.01f;

    // From so far away, a field of view of 60 degrees shows about what a camera does by default.
    private const float DISTANCE = 10;

    internal required Camera m_camera;
    internal required float m_fovAspect_4x3;
    internal required float m_fovAspect_3x2;
    internal required float m_fovAspect_16x10;
    internal required float m_fovAspect_16x9;
    internal required float m_fovAspect_18x9;
    internal required float m_fovAspect_21x9;

    public float FieldOfView(float aspect) =>
        aspect switch
        {
            <= ASPECT_4X3 => m_fovAspect_4x3,
            <= ASPECT_3X2 => m_fovAspect_3x2,
            <= ASPECT_16X10 => m_fovAspect_16x10,
            <= ASPECT_16X9 => m_fovAspect_16x9,
            <= ASPECT_18X9 => m_fovAspect_18x9,
            _ => m_fovAspect_21x9,
        };

    protected override void OnStart()
    {
        var screen = Runtime.Current.ScreenSize;
        m_camera.Size = DISTANCE * MathF.Tan(float.DegreesToRadians(FieldOfView(screen.X / screen.Y)) / 2);
    }
}
