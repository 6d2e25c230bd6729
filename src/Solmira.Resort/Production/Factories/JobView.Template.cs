using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Raycasting;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Production.Factories;

internal sealed partial class JobView
{
    private const string STOCK_ICON = "resort/icons/storage";

    public static readonly Vector2 Size = new(168, 196);

    private static Node Template()
    {
        var canvas = new Canvas();
        var drag = new DragNDrop
        {
            Canvas = canvas,
            OnHitThresholdX = -1,
            OnHitThresholdY = -1,
        };
        var tooltip = new TooltipRequirementShower { DragNDrop = drag };
        return Kit.Stack(
                Kit.Picture(FactoryRoom.ART + "card", out var card),
                Kit.Stack(JobItemView.Product(out var product, 124))
                    .Named("Handle")
                    .Sized(Size.X, Size.Y)
                    .Pinned(Anchor.Center)
                    .Solid()
                    .With(canvas, drag),
                Kit.Row(Kit.Icon(STOCK_ICON, 32), Kit.Text(Theme.Small, out var stockText))
                    .Named("Stock")
                    .Gap(4)
                    .On("kit/tag")
                    .Padded(14, 0)
                    .Tall(40)
                    .Pinned(Anchor.Bottom, 0, 22)
                    .Out(out var stock),
                Kit.Stack(
                        Kit.Icon("lock", 54).Pinned(Anchor.BottomRight, -36, 70),
                        Kit.Tag(out var level).Pinned(Anchor.Bottom, 0, 22)
                    )
                    .Fill()
                    .Out(out var padlock)
            )
            .With(
                tooltip,
                new PaleWhileLocked(),
                new JobView
                {
                    DragNDrop = drag,
                    ItemView = product,
                    m_card = card,
                    m_lockedJobMaterial = new Look { Grey = 0.45f, Black = Theme.Night.Base },
                    m_lock = padlock,
                    m_levelText = level,
                    m_stock = stock,
                    m_stockText = stockText,
                    m_tooltipRequirementShower = tooltip,
                }
            );
    }
}
