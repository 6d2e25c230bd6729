using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.UI.Cells;

/// <summary>Outlines, in the event's colour, the picture of what can be had only during the running event.</summary>
internal sealed class EventOutline
{
    public const string MATERIAL = "UI_OUTLINE_MATERIAL";

    [Inject(MATERIAL)]
    private readonly Look m_uiOutlineMaterial = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    /// <param name="plain">The look of a picture that gets no outline.</param>
    public void Apply(Image icon, IItem? item, Look? plain = null) =>
        Apply(
            icon,
            m_eventManager.IsEventExclusiveItemAndTheEventIsRunning(item)
                ? m_eventManager.GetEventOutlineColor(item!)
                : null,
            plain
        );

    public void Apply(Image icon, IShopItem item, Look? plain = null) =>
        Apply(
            icon,
            m_eventManager.IsEventShopItemAndTheEventIsRunning(item) ? m_eventManager.GetEventOutlineColor(item) : null,
            plain
        );

    private void Apply(Image icon, Color? outline, Look? plain)
    {
        icon.Look = outline is null ? plain : m_uiOutlineMaterial;
        if (outline is { } color)
            icon.OwnLook.SetColor("_OutlineColor", color);
    }
}
