/*
 * Lays out the tester's window: a title, a row with tabs, search and the pin switch, and below it
 * the two pages. Both pages are built at once and handed to the component, which shows one at a
 * time. Their equal height keeps the dialog's size the same when the tab changes.
 */
namespace Solmira.Common.Debugging;

internal sealed partial class DebugWindow
{
    private const float WIDTH = 1760;
    private const float PAGE_HEIGHT = 690;

    /// <summary>
    /// The parts come out through out variables while the tree is built. C# evaluates the receiver
    /// of With before its argument, so all of them are set when the component takes them.
    /// </summary>
    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(),
                Kit.Dialog(
                        Kit.Title("tester.title"),
                        Kit.CloseButton(out var close),
                        Kit.Row(
                                Kit.Tabs(out var tabs, "tester.options", "tester.console"),
                                Kit.Field(out var search, "tester.search").Named("Search").Flex(),
                                Kit.Row(Kit.Icon("star", 48), Kit.Toggle(out var pin).Named("Pinning"))
                                    .Gap(Theme.SMALL_GAP)
                                    .Out(out var pinning)
                            )
                            .Stretched(),
                        OptionsPage.Template().Tall(PAGE_HEIGHT).Out(out OptionsPage options),
                        ConsolePage.Template().Tall(PAGE_HEIGHT).Out(out ConsolePage console)
                    )
                    .Gap(Theme.SMALL_GAP)
                    .Wide(WIDTH)
            )
            .With(
                new DebugWindow
                {
                    Options = options,
                    CloseButton = close,
                    m_tabs = tabs,
                    m_search = search,
                    m_pinning = pinning,
                    m_pinToggle = pin,
                    m_console = console,
                }
            );
}
