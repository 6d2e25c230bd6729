using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.World.Cameras;

/// <summary>Lets one finger pan the map and two zoom it, keeps the view inside its bounds, and runs the camera's tweens.</summary>
internal sealed class TouchCamera : Component
{
    private const string AUDIO_VOLUME_WHEN_ZOOMING_KEY = "CameraZoom";
    private const float LONGEST_STEP = 5;

    internal required InputHelper m_inputHelper;

    /// <summary>What the view stays inside.</summary>
    internal required Rect m_bounds;

    [Inject]
    private readonly Camera m_camera = null!;

    [Inject]
    private readonly BalloonZoomManager m_bZoomManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private readonly float m_minumunHoldingZoom = 3;
    private readonly float m_maximumHoldingZoom = 14;
    private readonly float m_holdingZoomClampDuration = 0.35f;
    private readonly Vector2[] m_oldTouchPositions = new Vector2[2];
    private float m_oldTouchDistance;
    private bool m_tutorialLock;
    private Tween? m_zoomTween;
    private Tween? m_moveTween;
    private Tween? m_clampTween;

    /// <summary>The closest size at rest. Fingers may hold the camera beyond it.</summary>
    public float MinimumZoom => 4;

    /// <summary>The farthest size at rest. Fingers may hold the camera beyond it.</summary>
    public float MaximumZoom => 12;

    /// <summary>Whether a <see cref="MoveCamera"/> is under way.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>Whether one finger pans.</summary>
    public bool CanMove { get; private set; }

    public void SetLocked() => m_tutorialLock = true;

    public void SetUnlocked() => m_tutorialLock = false;

    /// <summary>Allows panning with one finger.</summary>
    public void EnableMovement() => CanMove = true;

    public void DisableMovement() => CanMove = false;

    public void MoveCameraWithDirection(Vector2 direction) => Node.Position += direction;

    /// <param name="continuousMoviment">Leaves an earlier move running, instead of ending it where it is.</param>
    public void MoveCamera(
        Vector2 worldPosition,
        bool continuousMoviment,
        float duration,
        Ease ease,
        Action? finishedCallback = null
    )
    {
        if (!continuousMoviment)
            m_moveTween?.CutShort();
        IsMoving = true;
        m_moveTween = Node.TweenPosition(worldPosition, duration)
            .Ease(ease)
            .OnComplete(() => IsMoving = false)
            .OnComplete(finishedCallback);
    }

    public void Zoom(float zoom, float duration, Ease ease, Action? finishedCallback = null, float delay = 0)
    {
        m_zoomTween?.CutShort();
        m_zoomTween = Tween
            .To(() => m_camera.Size, SetSize, zoom, duration)
            .For(this)
            .Ease(ease)
            .Delay(delay)
            .OnComplete(finishedCallback);
    }

    /// <summary>Eases back into the resting range.</summary>
    public void ClampZoom()
    {
        var target = Math.Clamp(m_camera.Size, MinimumZoom, MaximumZoom);
        if (target == m_camera.Size || m_zoomTween is { IsAlive: true })
            return;
        Zoom(target, m_holdingZoomClampDuration, Ease.OutCubic);
        m_clampTween = m_zoomTween;
    }

    protected override void OnCreate()
    {
        Listen<OnTutorialLockSignal>(SetLocked);
        Listen<OnTutorialUnlockSignal>(SetUnlocked);
    }

    protected override void OnUpdate()
    {
        var fingers = Math.Min(m_inputHelper.TouchCount, 2);
        var (shift, distance) = (TrackFingers(fingers), fingers == 2 ? FingerDistance() : 0);
        var isFollowed = !m_tutorialLock && !m_inputHelper.IsNewGesture && !m_inputHelper.IsOnInterface;
        if (isFollowed && fingers == 2)
            Pinch(distance);
        else if (fingers != 2 || m_tutorialLock)
            ClampZoom();
        if (isFollowed && (fingers == 2 || CanMove))
            Pan(shift);
        m_oldTouchDistance = distance;
    }

    // Where the view is larger than the bounds, the right and the top edge win.
    protected override void OnLateUpdate()
    {
        var half = m_camera.View.Size / 2;
        Node.Position = Vector2.Min(Vector2.Max(Node.Position, m_bounds.Min + half), m_bounds.Max - half);
    }

    /// <returns>The sum of the ways back to where the fingers were a frame ago.</returns>
    private Vector2 TrackFingers(int fingers)
    {
        var shift = Vector2.Zero;
        for (var i = 0; i < fingers; i++)
        {
            var position = m_inputHelper.GetTouchPosition(i);
            shift += m_oldTouchPositions[i] - position;
            m_oldTouchPositions[i] = position;
        }
        return shift;
    }

    private float FingerDistance() =>
        ((m_inputHelper.GetTouchPosition(0) - m_inputHelper.GetTouchPosition(1)) / Runtime.Current.ScreenSize).Length();

    private void Pan(Vector2 screenDelta)
    {
        var delta = screenDelta / m_camera.PixelsPerUnit;
        var isJump = MathF.Max(MathF.Abs(delta.X), MathF.Abs(delta.Y)) > LONGEST_STEP;
        Node.Position += isJump ? Vector2.Normalize(delta) : delta;
    }

    private void Pinch(float distance)
    {
        m_audioManager.SetRTPCVolume(AUDIO_VOLUME_WHEN_ZOOMING_KEY, m_camera.Size);
        if (distance == 0 || m_oldTouchDistance == 0)
            return;

        // The ease back would overwrite a notch that is turned while it runs.
        m_clampTween?.Kill();
        SetSize(Math.Clamp(m_camera.Size * m_oldTouchDistance / distance, m_minumunHoldingZoom, m_maximumHoldingZoom));
    }

    private void SetSize(float size)
    {
        m_camera.Size = size;
        m_bZoomManager.ExecuteZoom();
    }
}
