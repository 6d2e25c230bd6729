namespace Solmira.Common.UI.Dragging;

/// <summary>A screen that may open in the middle of a drag without ending it, such as a tooltip.</summary>
public interface IOpensOverDrag;

/// <summary>
/// Lets its node, on a canvas or in the world, be dragged under the pointer, one object at a time. It reports the drag
/// to its listeners, hands what lies under the drop to <see cref="Hit"/>, and glides back.
/// </summary>
public class DragNDrop
    : Component,
        IPointerDownHandler,
        IPointerUpHandler,
        IBeginDragHandler,
        IDragHandler,
        IEndDragHandler
{
    public const float INITIAL_SPOT_ANIMATION_TIME = 0.3f;

    /// <summary>The local position to glide back to: where the first drag began, unless a subclass says otherwise.</summary>
    protected Vector2 m_initialPosition;
    protected bool m_initialPositionSet;
    protected bool m_canDrag = true;

    [Inject]
    protected readonly SignalBus m_signalBus = null!;

    private Action<PointerEvent>? m_onPointerDownCallbacks;
    private Action<PointerEvent>? m_onPointerUpCallbacks;
    private Action<PointerEvent>? m_onStartDragCallbacks;
    private Action<PointerEvent>? m_onFinishDragCallbacks;
    private Action<PointerEvent>? m_onDraggingIgnoreCanDrag;
    private Action<PointerEvent, List<Node>>? m_onDragging;
    private Action<OnScreenBeforeShowSignal>? m_onBeforeShowCallbacks;
    private bool m_needToAnimateToInitialSpot = true;
    private float m_initialSpotAnimationTime;
    private Vector2 m_startDragPosition;
    private string m_oldSortingLayerName = "";
    private Tween? m_glide;

    /// <summary>The one object that owns the pointer.</summary>
    public static DragNDrop? ActiveDrag
    {
        get => Runtime.Current.Get<Owner>().Drag is { IsDestroyed: false } drag ? drag : null;
        protected set => Runtime.Current.Get<Owner>().Drag = value;
    }

    public bool IsDragging { get; protected set; }

    /// <summary>The element's own canvas, which is lifted over all others during a drag.</summary>
    public Canvas? Canvas { get; init; }

    /// <summary>Gets the nodes under the pointer, front to back, after a drag that went beyond all three thresholds.</summary>
    public Action<List<Node>>? Hit { get; set; }
    public float OnHitThresholdDistance { get; set; }
    public float OnHitThresholdX { get; set; }
    public float OnHitThresholdY { get; set; }

    public void AddPointerDownCallback(Action<PointerEvent> callback) =>
        AddOnce(ref m_onPointerDownCallbacks, callback);

    public void RemovePointerDownCallback(Action<PointerEvent> callback) => m_onPointerDownCallbacks -= callback;

    public void AddPointerUpCallback(Action<PointerEvent> callback) => AddOnce(ref m_onPointerUpCallbacks, callback);

    public void RemovePointerUpCallback(Action<PointerEvent> callback) => m_onPointerUpCallbacks -= callback;

    public void AddOnStartDragCallback(Action<PointerEvent> callback) => AddOnce(ref m_onStartDragCallbacks, callback);

    public void AddOnFinishDragCallback(Action<PointerEvent> callback) =>
        AddOnce(ref m_onFinishDragCallbacks, callback);

    public void RemoveOnFinishDragCallback(Action<PointerEvent> callback) => m_onFinishDragCallbacks -= callback;

    public void AddOnDraggingCallback(Action<PointerEvent, List<Node>> callback) => AddOnce(ref m_onDragging, callback);

    /// <summary>Hears every move, also while <see cref="SetDragEnabled"/> keeps the node still.</summary>
    public void AddOnDraggingCallbackAlwaysEnabled(Action<PointerEvent> callback) =>
        AddOnce(ref m_onDraggingIgnoreCanDrag, callback);

    public void AddOnBeforeShowCallback(Action<OnScreenBeforeShowSignal> callback) =>
        AddOnce(ref m_onBeforeShowCallbacks, callback);

    public void RemoveOnBeforeShowCallback(Action<OnScreenBeforeShowSignal> callback) =>
        m_onBeforeShowCallbacks -= callback;

    /// <summary>Forgets all listeners but those of the moves.</summary>
    public void ClearDragCallbacks()
    {
        m_onPointerDownCallbacks = m_onPointerUpCallbacks = m_onStartDragCallbacks = m_onFinishDragCallbacks = null;
        m_onBeforeShowCallbacks = null;
    }

    public void SetDragEnabled(bool canDrag) => m_canDrag = canDrag;

    public void SetNeedToAnimateToInitialSpot(bool glidesBack) => m_needToAnimateToInitialSpot = glidesBack;

    /// <summary>Holds until the next drag begins.</summary>
    public void ForceInitialSpotAnimationInstant() => m_initialSpotAnimationTime = 0;

    /// <summary>The world position under a screen point, in the space that the node lives in.</summary>
    public Vector2 GetTransformPosition(Vector2 screenPoint) => Canvas.ScreenToWorld(Node, screenPoint);

    public void AnimateToInitialSpot()
    {
        m_glide?.Kill();
        m_glide = Node.TweenLocalPosition(m_initialPosition, m_initialSpotAnimationTime)
            .Ease(Ease.OutQuad)
            .OnComplete(SetInitialPosition);
    }

    /// <summary>Puts the node back at once.</summary>
    public virtual void SetInitialPosition()
    {
        m_glide?.Kill();
        IsDragging = false;
        Node.LocalPosition = m_initialPosition;
        SetCanvasLayer(false, m_oldSortingLayerName);
    }

    public virtual void CancelDrag() => PutBack();

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        ActiveDrag ??= this;
        m_onPointerDownCallbacks?.Invoke(pointer);
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (ActiveDrag != this || !m_canDrag)
            return;

        // A glide that is still under way would end this drag when it arrives.
        m_glide?.Kill();
        m_initialSpotAnimationTime = INITIAL_SPOT_ANIMATION_TIME;
        IsDragging = true;
        if (!m_initialPositionSet)
            (m_initialPosition, m_initialPositionSet) = (Node.LocalPosition, true);
        m_onStartDragCallbacks?.Invoke(pointer);
        SetCanvasLayer(true, SortingLayers.DRAGGABLES);
        m_startDragPosition = Node.LocalPosition;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (ActiveDrag != this)
            return;
        m_onDraggingIgnoreCanDrag?.Invoke(pointer);
        if (!m_canDrag)
            return;
        Node.Position = GetTransformPosition(pointer.Position);
        m_onDragging?.Invoke(pointer, Pointer.NodesAt(pointer.Position));
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        if (!IsDragging)
            LetGo();
        if (m_needToAnimateToInitialSpot)
            AnimateToInitialSpot();
        m_onPointerUpCallbacks?.Invoke(pointer);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (ActiveDrag != this)
            return;
        IsDragging = false;
        try
        {
            var moved = Vector2.Abs(Node.LocalPosition - m_startDragPosition);
            if (moved.Length() > OnHitThresholdDistance && moved.X > OnHitThresholdX && moved.Y > OnHitThresholdY)
                Hit?.Invoke(Pointer.NodesAt(pointer.Position));
            NotifyDragFinished(pointer);
        }
        finally
        {
            ActiveDrag = null;
        }
    }

    protected virtual void OnFocusLost() => PutBack();

    protected void NotifyDragFinished(PointerEvent pointer) => m_onFinishDragCallbacks?.Invoke(pointer);

    protected override void OnCreate() => m_oldSortingLayerName = Canvas?.SortingLayer ?? "";

    protected override void OnEnable() => m_signalBus.Subscribe<OnScreenBeforeShowSignal>(OnScreenBeforeShow);

    protected override void OnDisable()
    {
        PutBack();
        m_signalBus.Unsubscribe<OnScreenBeforeShowSignal>(OnScreenBeforeShow);
    }

    protected sealed override void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            OnFocusLost();
    }

    private void OnScreenBeforeShow(OnScreenBeforeShowSignal signal)
    {
        if (signal.Screen is IOpensOverDrag)
            return;
        PutBack();
        m_onBeforeShowCallbacks?.Invoke(signal);
    }

    private void PutBack()
    {
        SetInitialPosition();
        LetGo();
    }

    private void LetGo()
    {
        if (ActiveDrag == this)
            ActiveDrag = null;
    }

    private void SetCanvasLayer(bool overrideSorting, string layer)
    {
        if (Canvas is { } canvas)
            (canvas.OverrideSorting, canvas.SortingLayer) = (overrideSorting, layer);
    }

    private static void AddOnce<T>(ref T? callbacks, T callback)
        where T : Delegate
    {
        if (callbacks?.GetInvocationList().Contains(callback) != true)
            callbacks = (T)Delegate.Combine(callbacks, callback);
    }

    private sealed class Owner
    {
        public DragNDrop? Drag { get; set; }
    }
}
