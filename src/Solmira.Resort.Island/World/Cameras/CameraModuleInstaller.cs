using Solmira.Common.UI.Raycasting;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.World.Cameras;

/// <summary>Adds the one camera that shows the city.</summary>
internal sealed class CameraModuleInstaller : IInstaller
{
    private const float START_SIZE = 10;

    /// <summary>Nothing is drawn where the sea is this deep.</summary>
    private static readonly Color s_deepSea = Color.Hex(0x1586D2);
    private static readonly Vector2 s_start = new(-30.8f, -2.5f);
    private static readonly Rect s_bounds = new(-68, -28, 116, 62);

    private readonly float[] m_zooms = [4, 5, 6, 8, 11];
    private readonly float[] m_moveSpeed = [2, 1.2f, 0.7f, 0.4f, 0.2f];
    private readonly float[] m_zoomSpeed = [2, 1.2f, 0.7f, 0.4f, 0.2f];

    public void InstallBindings(Container container)
    {
        var camera = new Camera
        {
            Size = START_SIZE,
            IsZoomable = true,
            Background = s_deepSea,
        };
        var input = new InputHelper();
        var touchCamera = new TouchCamera { m_inputHelper = input, m_bounds = s_bounds };
        var rig = new Node("MainCamera") { LocalPosition = s_start };
        container
            .Resolve<Scene>()
            .Add(
                rig.With(camera, new FennickPhysics2DRaycaster(), input, touchCamera),
                CameraBlurController.Template()
            );
        container.BindInstance(camera);
        container.BindInstance(input);
        container.BindInstance(touchCamera);
        container.Bind<BalloonZoomManager>();
        container.Bind<CameraManager>().WithArguments(m_zooms, m_moveSpeed, m_zoomSpeed);
    }
}
