namespace Solmira.Resort.World.Cameras;

/// <summary>Nothing calls this yet.</summary>
/// <param name="EnableCamera">False freezes the world behind a screen, true brings it back.</param>
internal sealed record OnCameraDataSignal(bool EnableCamera);

/// <summary>Replaces the world by a blurred still of it, on request.</summary>
internal sealed class CameraBlurController : Component
{
    private const float BLUR = 6;

    internal required Image m_rawImage;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    public static Node Template()
    {
        var still = new Image();
        var picture = new Node("Still").Fill().With(still);
        picture.SetActive(false);
        return new Node(nameof(CameraBlurController))
            .With(new Canvas { SortingLayer = SortingLayers.OVER_ALL }, new CameraBlurController { m_rawImage = still })
            .Add(picture);
    }

    protected override void OnCreate() => Listen<OnCameraDataSignal>(OnCameraData);

    private void OnCameraData(OnCameraDataSignal signal)
    {
        if (!signal.EnableCamera)
            Log.Guard(this, static controller => controller.Capture());
        m_rawImage.Node.SetActive(!signal.EnableCamera);
        m_cameraManager.ActiveCamera.Node.SetActive(signal.EnableCamera);
    }

    private void Capture()
    {
        var screen = Runtime.Current.ScreenSize;
        var size = new Int2((int)screen.X / 2, (int)screen.Y / 2);
        m_rawImage.Sprite = Runtime.Current.Get<Renderer>().Capture(m_cameraManager.ActiveCamera, size, BLUR);
    }
}
