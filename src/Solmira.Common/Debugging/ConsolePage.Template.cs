/*
 * Lays out the console as two scrolling halves, the list of lines and the text of the chosen one.
 * Template leaves the list empty; OnUpdate fills it with a Row for each entry found and hooks up
 * the taps.
 */
namespace Solmira.Common.Debugging;

internal sealed partial class ConsolePage
{
    /// <summary>
    /// In characters, without the ellipsis: a line of 57 shows its first 56 and "…".
    /// </summary>
    private const int LONGEST_ROW = 56;

    public static Node Template()
    {
        var list = Kit.Column().Gap(4).Stretched();
        var details = Kit.Column(
                Kit.PlayerText(Theme.Note with { Color = Theme.Ink }, out var text).LeftAligned().AtMost().Stretched()
            )
            .Stretched();
        return Kit.Row(
                Kit.Scroll(Axis.Vertical, out _, list).Flex(),
                Kit.Inset(Kit.Scroll(Axis.Vertical, out _, details).Flex()).Flex()
            )
            .Aligned(Align.Stretch)
            .Stretched()
            .With(new ConsolePage { m_list = list, m_details = text });
    }

    private static Node Row(ConsoleEntry entry)
    {
        // A row is one line high, so a message's line breaks become spaces. The details still show
        // them.
        var line = entry.Message.ReplaceLineEndings(" ");
        // Both "Error" and "Exception" end in the last case.
        var color = entry.Type switch
        {
            "Log" => Theme.Paper.Light,
            "Warning" => Theme.Reward.Light,
            _ => Theme.Danger.Light,
        };
        var text = Kit.PlayerText(Theme.Note with { Color = Theme.Ink }, out var label).LeftAligned().AtMost().Flex();
        (label.Wrap, label.Text) = (false, line.Length > LONGEST_ROW ? line[..LONGEST_ROW] + "…" : line);
        return Kit.Tappable(out _, Kit.Plate(color, text).Named("Entry").With(new Mask())).Stretched();
    }
}
