namespace Solmira.Common.UI.Dragging;

/// <summary>
/// Drags a pair of scissors beside the pointer. Listeners added later see the blade's tip as the pointer.
/// Nothing calls this yet.
/// </summary>
internal sealed class DragNDropHarvest : DragNDrop
{
    internal required Node m_scissorBlade;
    internal required ScissorAnimation m_scissorAnimation;

    /// <summary>From the pointer to the scissors, in screen pixels.</summary>
    public Vector2 Offset { get; init; }

    public Vector2 AddOffset(Vector2 point) => point + Offset;

    protected override void OnCreate()
    {
        base.OnCreate();
        AddOnStartDragCallback(_ => m_scissorAnimation.OpenScissor(false));
        AddOnFinishDragCallback(_ => m_scissorAnimation.OpenScissor(true));
        AddOnDraggingCallback((pointer, _) => Follow(pointer));
    }

    private void Follow(PointerEvent pointer)
    {
        Node.Position = GetTransformPosition(AddOffset(pointer.Position));
        pointer.Position = Canvas.WorldToScreen(m_scissorBlade, m_scissorBlade.Position);
    }
}

/// <summary>Swings the moving blade of a pair of scissors. Nothing calls this yet.</summary>
internal sealed class ScissorAnimation(float timeOfAnimation) : Component
{
    public void OpenScissor(bool withCallBack) => Swing(-30, withCallBack ? () => CloseScissor(false) : null);

    public void CloseScissor(bool withCallBack) => Swing(0, withCallBack ? () => OpenScissor(false) : null);

    private void Swing(float degrees, Action? then) => Node.TweenRotation(degrees, timeOfAnimation).OnComplete(then);
}
