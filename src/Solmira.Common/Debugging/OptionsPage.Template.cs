/*
 * Lays out the options as one scrolling list, with the group of pinned cells first and hidden
 * while it is empty. Add puts a Group into the list for each category of a source, and Pin fills
 * the pinned grid with cells of its own. The pinned group has a plain header and no
 * CategoryCollapse, so it can't be folded and a search passes it by.
 */
namespace Solmira.Common.Debugging;

internal sealed partial class OptionsPage
{
    private const int COLUMNS = 3;

    public static Node Template()
    {
        var pinnedCells = CellGrid([]);
        var pinned = Kit.Column(Header(Kit.Text(Theme.Caption, "tester.pinned")), pinnedCells)
            .Named("Pinned")
            .Stretched()
            .Hidden();
        var list = Kit.Column(pinned).Gap(Theme.SMALL_GAP).Stretched();
        return Kit.Scroll(Axis.Vertical, out _, list)
            .With(
                new OptionsPage
                {
                    m_list = list,
                    m_pinnedGroup = pinned,
                    m_pinnedCells = pinnedCells,
                }
            );
    }

    /// <summary>
    /// The header must stay the first child: CategoryCollapse skips one child and hides the rest.
    /// Its label must hold the bare category, which becomes the key of the stored choice. Picking
    /// is passed as a function because it can change after the group is built.
    /// </summary>
    private static Node Group(string category, Node[] cells, Func<bool> isPicking) =>
        Kit.Column(
                Kit.Tappable(out var header, Header(Kit.Verbatim(Theme.Caption, category).Out(out Label name)))
                    .Stretched(),
                CellGrid(cells)
            )
            .Named(category)
            .Gap(Theme.SMALL_GAP)
            .Stretched()
            .With(
                new CategoryCollapse
                {
                    m_headerText = name,
                    m_header = header,
                    m_isPicking = isPicking,
                }
            );

    private static Node Header(Node text) =>
        Kit.Row(text).Named("Header").On("kit/panel-flat").Justified(Align.Start).Padded(24, 0).Tall(64).Stretched();

    private static Node CellGrid(Node[] cells) =>
        Kit.Grid(COLUMNS, cells).Gap(Theme.SMALL_GAP).Aligned(Align.Stretch).Padded(new Edges(Bottom: 14)).Stretched();
}
