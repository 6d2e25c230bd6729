/*
 * Builds the node tree of the barn: tabs, shelves, gauge, the host with a speech bubble, and the
 * counter with the upgrade button. Shelves, Gauge and Counter each build one part and hand out the
 * nodes that change later; Template puts them together and gives them to the StorageScreen
 * component. StorageArt names the pictures, which the crates and the sale pop-up use too. The size
 * of the shelves follows from the size of a crate.
 */
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Buildings.Storages;

internal sealed partial class StorageScreen
{
    /// <summary>
    /// Sets both the number of grid columns and the width of the shelves, so the two cannot drift
    /// apart. The barn picture does not grow with it.
    /// </summary>
    private const int COLUMNS = 6;
    /// <summary>
    /// Only the height of the window. Further rows are reached by scrolling.
    /// </summary>
    private const int ROWS_IN_VIEW = 3;

    public static Node Template()
    {
        // The host, the bubble and the counter are anchored to the barn's bottom right corner and
        // the column to its top left. Their offsets belong to the barn picture and have to be
        // checked when that changes.
        var barn = Kit.Stack(
                Kit.Picture(StorageArt.BARN),
                Kit.Column(
                        ResortKit.TabRow(),
                        Shelves(out var scroll, out var grid, out var empty),
                        Gauge(out var bar, out var used, out var broom)
                    )
                    .Gap(22)
                    .Anchored(Anchor.TopLeft, 172, 182),
                ResortKit.Host("cappy", out var host, 440, facesLeft: true).Anchored(Anchor.BottomRight, 105, 225),
                Kit.Bubble(Kit.Body(out var subtitle).Wide(320), Kit.BubbleArrow())
                    .Anchored(Anchor.BottomRight, 157, 672),
                Counter(out var upgrade, out var upgradeText, out var enlargement).Anchored(Anchor.BottomRight, 100, 40)
            )
            .Named("Barn");
        // The component is made last, since it needs the parts that the calls above hand out. Its
        // fields are required, so a new one that is not set here fails to compile.
        return ResortKit
            .Place(
                Kit.Title("screen.storage.title"),
                barn,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.storage)
            )
            .With(
                new StorageScreen
                {
                    m_storageText = used,
                    m_spaceSlider = bar,
                    m_emptyStorageText = empty,
                    m_upgradeButton = upgrade,
                    m_upgradeText = upgradeText,
                    m_subtitle = subtitle,
                    m_scrollView = scroll,
                    m_grid = grid,
                    m_host = host,
                    m_enlargement = enlargement,
                    m_broom = broom,
                    ShouldShowWorld = true,
                }
            );
    }

    // The boards are one tiled picture behind the crates, so they scroll along and are there when nothing stands on them.
    private static Node Shelves(out ScrollView scroll, out Node grid, out Node empty)
    {
        // With crates of 160 by 190 this gives 6 × 160 = 960 by 3 × 190 = 570.
        var size = StorageItem.Size * new Vector2(COLUMNS, ROWS_IN_VIEW);
        var boards = new Node("Boards").With(new Image { Sprite = Art.Get(StorageArt.SHELF), Mode = ImageMode.Tile });
        // The width is fixed but the height is only a minimum. With few crates the grid still
        // fills the window, and with a fourth row it grows to 760 and scrolls. Without a gap the
        // crates keep step with the tiled boards.
        grid = Kit.Grid(COLUMNS).Gap(0).Aligned(Align.Start).Wide(size.X).AtLeast(height: size.Y);
        // The boards fill the same stack as the grid and reach 24 beyond it on the left and right,
        // so they grow with the rows.
        var window = Kit.Scroll(
            Axis.Vertical,
            out scroll,
            Kit.Stack(boards.Fill(Edges.Symmetric(-24, 0)), grid),
            thumbColor: Theme.Paper.Base
        );
        // The caption stands in the outer stack, not in the scrolled content, so it stays in the
        // middle of the window. The extra 48 of width is room for the boards' 24 on either side:
        // 960 + 48 = 1008.
        return Kit.Stack(
                window,
                ResortKit.TabPanels(),
                Kit.Pill(Kit.Caption("screen.storage.empty")).Pinned(Anchor.Center, 0, 10).Out(out empty)
            )
            .Named("Shelves")
            .Sized(size.X + 48, size.Y);
    }

    /// <summary>
    /// The caption is the bar's sibling, not its child. UpdateTexts hides the bar for a storage
    /// without a limit, and the caption has to stay to say so.
    /// </summary>
    private static Node Gauge(out ProgressBar bar, out Label used, out Node broom) =>
        Kit.Row(
                Kit.Icon("resort/icons/storage", 76),
                Kit.Stack(
                    Kit.Bar(ButtonStyle.Primary, out bar, 54).AlignedSelf(Align.Center).Wide(720),
                    Kit.Caption(out used)
                ),
                ClearItemsButton.Template().Anchored(Anchor.Right).Out(out broom)
            )
            .Named("Gauge")
            .Padded(new Edges(Right: 90))
            .Stretched()
            .Tall(84);

    // While the other storage is enlarged, the notice stands above the button.
    private static Node Counter(out Button upgrade, out Label text, out EnlargementNotice enlargement) =>
        Kit.Stack(
                Kit.Picture(StorageArt.COUNTER),
                Kit.Column(
                        EnlargementNotice.Template(out enlargement),
                        Kit.SmallButton(
                                ButtonStyle.Secondary,
                                out upgrade,
                                Kit.Icon("upgrade", 50),
                                Kit.Caption(out text)
                            )
                            .Named("Upgrade")
                            .AtLeast(320, 90)
                            .AtMost(400)
                    )
                    .Gap(8)
                    .Tall(166)
                    .Anchored(Anchor.Bottom, 0, 18)
            )
            .Named("Counter");
}

/// <summary>The pictures of the barn.</summary>
internal static class StorageArt
{
    /// <summary>
    /// A constant, so that the paths below are constants as well.
    /// </summary>
    private const string FOLDER = "resort/places/storage/";

    public const string BARN = FOLDER + "barn";
    public const string SHELF = FOLDER + "shelf";
    public const string COUNTER = FOLDER + "counter";
    /// <summary>
    /// The crate is cut into back and front because StorageItem puts the icon between the two,
    /// where it seems to stand inside.
    /// </summary>
    public const string CRATE_BACK = FOLDER + "crate-back";
    public const string CRATE_FRONT = FOLDER + "crate-front";
    public const string SCALES = FOLDER + "scales";
}
