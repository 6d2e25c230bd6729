namespace Solmira.Common.UI.Screens;

/// <summary>Fits its node, a child of the root canvas, to the part of the screen that nothing covers.</summary>
public sealed class SafeAreaHelper : Component
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private Rect m_lastSafeArea;

    public bool CanFireSignal { get; init; } = true;

    public void Refresh()
    {
        var safeArea = Runtime.Current.Get<SafeArea>().Rect;
        if (safeArea == m_lastSafeArea || safeArea.IsEmpty)
            return;
        m_lastSafeArea = safeArea;
        Node.AnchorMin = safeArea.Min / Runtime.Current.ScreenSize;
        Node.AnchorMax = safeArea.Max / Runtime.Current.ScreenSize;
        if (CanFireSignal)
            m_signalBus.Fire<OnSafeAreaChangedSignal>();
    }

    public bool IsInsideSafeArea(Node other) =>
        new Rect(other.LocalPosition, other.Size).Overlaps(new Rect(Node.LocalPosition, Node.Size));

    protected override void OnCreate() => Refresh();

    protected override void OnUpdate() => Refresh();
}

/// <summary>Lets a backdrop inside the safe area cover the whole screen. Nothing calls this yet.</summary>
public sealed class IgnoreSafeArea : Component
{
    [Inject(ScreenModuleInstaller.CANVAS_ROOT)]
    private readonly Node m_canvasTransform = null!;

    protected override void OnCreate() => Listen<OnSafeAreaChangedSignal>(Cover);

    protected override void OnEnable() => Cover();

    private void Cover()
    {
        Node.AnchorMin = Node.AnchorMax = new Vector2(0.5f);
        Node.Size = m_canvasTransform.Size;
        Node.Position = m_canvasTransform.Position;
    }
}
