using Solmira.Common.UI.Dragging;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Production.Factories;

internal sealed partial class JobView
{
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
                Kit.Stack(
                        Kit.Icon("lock", 54).Pinned(Anchor.BottomRight, -36, 70),
                        Kit.Tag(out var level).Pinned(Anchor.Bottom, 0, 22)
                    )
                    .Fill()
                    .Out(out var padlock)
            )
            .With(
                tooltip,
                new JobView
                {
                    DragNDrop = drag,
                    ItemView = product,
                    m_card = card,
                    m_lockedJobMaterial = new Look { Grey = 0.45f, Black = Theme.Night.Base },
                    m_lock = padlock,
                    m_levelText = level,
                    m_tooltipRequirementShower = tooltip,
                }
            );
    }
}
