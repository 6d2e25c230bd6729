namespace Solmira.Game.Hud;

/// <summary>A part of the HUD that screens show and hide.</summary>
internal interface IHUD
{
    Node TargetTransform { get; }
    CanvasGroup CanvasGroup { get; }
    bool IsVisible { get; }

    void Visible();

    void Invisible();
}

/// <summary>A HUD widget stays active while it is hidden, but leaves its container's layout so that the gap closes.</summary>
internal abstract class HUDBase : Component, IHUD
{
    private bool? m_isPlacedByHand;

    public Node TargetTransform => Node;
    public CanvasGroup CanvasGroup => field ??= Node.Get<CanvasGroup>();
    public bool IsVisible => CanvasGroup.Alpha == 1;

    public virtual void Visible() => SetShown(true);

    public virtual void Invisible() => SetShown(false);

    private void SetShown(bool isShown)
    {
        (CanvasGroup.Alpha, CanvasGroup.Interactable, CanvasGroup.BlocksPointer) = (isShown ? 1 : 0, isShown, isShown);
        var layoutItem = Node.Get<LayoutItem>();
        m_isPlacedByHand ??= layoutItem.IgnoreLayout;
        layoutItem.IgnoreLayout = m_isPlacedByHand.Value || !isShown;
    }
}
