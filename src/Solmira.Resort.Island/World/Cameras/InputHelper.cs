namespace Solmira.Resort.World.Cameras;

/// <summary>
/// Shows the mouse as fingers, so that one gesture code serves both: the left button is one finger, and the wheel, the
/// right button and the middle button are two.
/// </summary>
internal sealed class InputHelper : Component
{
    // How fast the fingers catch up with the wheel, so that a notch glides. They arrive before the gesture ends.
    private const float WHEEL_SMOOTHING = 22;

    private readonly float m_thresholdWheel = 0.2f;
    private readonly float m_maxDistanceBetweenFingers = 1;
    private readonly float m_minDistanceBetweenFingers = 0.1f;
    private readonly float m_maxInputsLerpZoomIn = 160;
    private readonly float m_maxInputsLerpZoomOut = 20;
    private readonly float m_increaseQuantityStep = 2;
    private readonly float m_distanceBetweenFingersMiddleClick = 20;

    private float m_timeWithoutWheel;
    private float m_quantityOfInputsAccessed;
    private float m_shownQuantity;
    private Vector2 m_initialMousePosition;
    private bool m_isScrollUp;
    private bool m_isOnWheel;
    private (Source Source, int Count) m_gesture;
    private bool m_hasBegunOverInterface;

    private enum Source
    {
        Pointer,
        Fingers,
        MiddleButton,
        RightButton,
        Wheel,
    }

    public int TouchCount =>
        CurrentSource switch
        {
            Source.Fingers => Fingers.Count,
            Source.Pointer => Pointer.IsDown ? 1 : 0,
            _ => 2,
        };

    /// <summary>Whether this frame's fingers are others than those of the last.</summary>
    public bool IsNewGesture { get; private set; }

    /// <summary>Whether a finger of the gesture began on the interface. A balloon is part of the map.</summary>
    public bool IsOnInterface =>
        CurrentSource switch
        {
            Source.Fingers => Fingers.Any(finger => IsOnScreen(finger.PressHit?.Node)),
            Source.Pointer => IsOnScreen(Input.LastEvent(PointerEvent.PRIMARY)?.PressHit?.Node),
            _ => m_hasBegunOverInterface,
        };

    public float MouseScrollWhell => Mouse.Wheel;
    public bool HasMouseWheel => MouseScrollWhell != 0;
    public bool IsMouseScrollUp => MouseScrollWhell < 0;
    public Vector2 MousePosition => Pointer.Position;
    public bool IsTouch => Fingers.Count > 0;
    public bool IsRightMouseClicked => Mouse.IsHeld(MouseButton.Right);
    public bool IsMiddleMouseClicked => Mouse.IsHeld(MouseButton.Middle);
    public Vector2 CenterPosition => Runtime.Current.ScreenSize / 2;

    private static InputSystem Input => Runtime.Current.Get<InputSystem>();
    private static ListView<PointerEvent> Fingers => Input.Fingers;

    private Source CurrentSource =>
        IsTouch ? Source.Fingers
        : IsMiddleMouseClicked ? Source.MiddleButton
        : IsRightMouseClicked ? Source.RightButton
        : m_isOnWheel ? Source.Wheel
        : Source.Pointer;

    /// <summary>Of finger 0 or 1, in screen pixels.</summary>
    public Vector2 GetTouchPosition(int index)
    {
        var side = index == 0 ? -Vector2.UnitX : Vector2.UnitX;
        return CurrentSource switch
        {
            Source.Fingers => Fingers[index].Position,
            Source.MiddleButton => CenterPosition with
            {
                Y = MousePosition.Y,
            }
                + side * m_distanceBetweenFingersMiddleClick,
            Source.RightButton when index == 0 => CenterPosition,
            Source.Wheel => m_initialMousePosition + side * WheelDistance() / 2,
            _ => MousePosition,
        };
    }

    protected override void OnUpdate()
    {
        var hasWheelBegun = FollowWheel();
        var gesture = (CurrentSource, TouchCount);
        IsNewGesture = hasWheelBegun || gesture != m_gesture;
        m_gesture = gesture;

        if (IsNewGesture)
            m_hasBegunOverInterface = IsOnScreen(Pointer.Over);
    }

    protected override void OnLateUpdate()
    {
        if (HasMouseWheel)
        {
            // By the notch, since a touchpad reports a sliver of one in every frame.
            m_quantityOfInputsAccessed += m_increaseQuantityStep * MathF.Abs(MouseScrollWhell);
            m_timeWithoutWheel = 0;
        }
        var lag = MathF.Exp(-WHEEL_SMOOTHING * Time.UnscaledDelta);
        m_shownQuantity = float.Lerp(m_quantityOfInputsAccessed, m_shownQuantity, lag);
    }

    private static bool IsOnScreen(Node? hit) => hit is not null && Canvas.CameraOf(hit) is null;

    /// <returns>Whether a wheel gesture begins.</returns>
    private bool FollowWheel()
    {
        if (!HasMouseWheel)
        {
            m_timeWithoutWheel += Time.UnscaledDelta;
            m_isOnWheel &= m_timeWithoutWheel < m_thresholdWheel;
            return false;
        }
        if (m_isOnWheel && m_isScrollUp == IsMouseScrollUp)
            return false;
        (m_initialMousePosition, m_isOnWheel, m_isScrollUp) = (MousePosition, true, IsMouseScrollUp);
        m_quantityOfInputsAccessed = m_shownQuantity = 0;
        return true;
    }

    private float WheelDistance()
    {
        var (from, to, limit) = m_isScrollUp
            ? (m_maxDistanceBetweenFingers, m_minDistanceBetweenFingers, m_maxInputsLerpZoomOut)
            : (m_minDistanceBetweenFingers, m_maxDistanceBetweenFingers, m_maxInputsLerpZoomIn);
        return float.Lerp(from, to, MathX.Clamp01(m_shownQuantity / limit));
    }
}
