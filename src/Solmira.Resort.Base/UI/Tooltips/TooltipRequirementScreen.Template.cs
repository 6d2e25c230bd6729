using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.UI.Tooltips;

internal sealed partial class TooltipRequirementScreen
{
    private const float CELL_SIZE = 108;
    private static readonly TextStyle s_factStyle = Theme.Subheading with { Size = 30 };

    public static Node Template()
    {
        var ingredients = new CellList<ItemView>(() => ResortKit.Item(out _, CELL_SIZE));
        var tokens = new CellList<ItemRewardView>(() => ItemRewardView.Template(CellFace.Line(50)));
        var group = new CanvasGroup();
        var bubble = Kit.Bubble(
                Kit.Heading(out var title),
                Kit.Column(
                        Kit.Row(
                            Kit.Row().Named("Ingredients").With(ingredients),
                            Kit.Row(
                                    Kit.Icon("arrow-right", 52).Tinted(Theme.Reward.Base),
                                    ResortKit.Item(out var product, CELL_SIZE)
                                )
                                .Out(out var productRow)
                        ),
                        Kit.Text(Theme.Note, out var makers).Named("Makers"),
                        Kit.Row(
                                Fact("clock", out var duration),
                                Fact("resort/icons/storage", out var stock),
                                Kit.Row().Named("Tokens").With(tokens)
                            )
                            .Gap(32)
                    )
                    .Gap(Theme.SMALL_GAP)
                    .Out(out var job),
                Kit.Row(Kit.Icon("lock", 72), Kit.Body(out var lockText).AtMost(320)).Hidden().Out(out var locked),
                BubblePoint.Template(out var point)
            )
            .Gap(Theme.SMALL_GAP)
            .AtLeast(320)
            .Pinned(Anchor.Center)
            .With(group);
        return Kit.Screen(bubble)
            .With(
                new Canvas { SortingLayer = SortingLayers.TOOLTIP },
                new CanvasGroup { BlocksPointer = false },
                new TooltipRequirementScreen
                {
                    m_bubble = bubble,
                    m_containerCanvasGroup = group,
                    m_point = point,
                    m_titleText = title,
                    m_jobContainer = job,
                    m_durationText = duration,
                    m_quantityInStoreText = stock,
                    m_itemViews = ingredients,
                    m_makersText = makers,
                    m_eventItems = tokens,
                    m_productContainer = productRow,
                    m_producedItem = product,
                    m_updateBuildingContainer = locked,
                    m_lockItemText = lockText,
                    ShouldShowWorld = true,
                    PlayOpenScreenSoundAutomatically = false,
                }
            );
    }

    private static Node Fact(string icon, out Label text) =>
        Kit.Row(Kit.Icon(icon, 46), Kit.Text(s_factStyle, out text)).Gap(8);
}
