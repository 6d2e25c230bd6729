namespace Solmira.Resort.World.Pointing;

/// <summary>The city's handler: it drops clicks that have slid, and in edit mode all receivers but those made for it.</summary>
internal sealed class DefaultClickHandler : ClickHandler
{
    private const float LONGEST_SLIDE = 50;

    protected override bool ShouldReceiveEvent(object receiver) =>
        m_editMode is not { IsInEditMode: true } || receiver is IAllowReceiverOnEditMode;

    protected override bool ShouldDispatchOnPointerClick(
        Node? objectClicked,
        Vector2 originPosition,
        Vector2 actualPosition
    ) => m_editMode is null || Vector2.Distance(originPosition, actualPosition) <= LONGEST_SLIDE;
}
