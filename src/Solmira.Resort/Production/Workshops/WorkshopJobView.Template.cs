using Solmira.Common.UI.Raycasting;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Production.Workshops;

internal sealed partial class WorkshopJobView
{
    /// <summary>Fills half a shelf of the rack. Only the icon takes the pointer, which is how a card is locked.</summary>
    public static Node Template(Color color)
    {
        var canvas = new Canvas();
        var drag = new DragNContinue { Canvas = canvas };
        var packet = Kit.Stack(
                Kit.Picture(WorkshopAssets.FOLDER + "packet", out var paper),
                Kit.Picture(WorkshopAssets.FOLDER + "label"),
                Kit.Icon(out var icon, 96).Named("Input"),
                Kit.Caption(out var needed).Pinned(Anchor.TopLeft, 26, -28),
                Kit.Icon(out var product, 58).Pinned(Anchor.BottomRight, -16, 34),
                Kit.Icon("lock", 52).Pinned(Anchor.BottomRight, -22, 34).Out(out var padlock)
            )
            .Named("Packet")
            .Pinned(Anchor.Center)
            .With(canvas, drag);
        var tag = Kit.Tag(out var stock).Anchored(Anchor.Bottom, 0, -3);
        var card = Kit.Stack(Kit.Stack(packet).Sized(140).Pinned(Anchor.Top, 0, -66), tag)
            .Named("Card")
            .Sized(160, 166);
        var tooltip = new TooltipRequirementShower { DragNDrop = drag };
        var view = new WorkshopJobView
        {
            m_itemView = ItemView.Template(new CellFace(card, icon, stock) { Tag = tag.Get<Image>() }).Get<ItemView>(),
            m_packet = paper,
            m_packetColor = color,
            m_productIcon = product,
            m_padlock = padlock,
            m_lockedJobMaterial = new Look { Grey = 1, Black = Theme.Stone.Shade },
            m_TooltipRequirementShower = tooltip,
            m_clickDragSound = new("play_ui_click_drag"),
            DragNContinue = drag,
            QuantityText = needed,
        };
        return card.With(tooltip, new PaleWhileLocked(), view);
    }
}
