/*
 * Builds a canvas that holds a caption and the build's version. The component sits on the canvas's
 * own node, so when Eval switches that node off, the whole label goes with it.
 */
namespace Solmira.Common.Debugging;

internal sealed partial class DebugOnlyObject
{
    private static readonly TextStyle s_style = Theme.Small with { Size = 20 };

    /// <summary>Names the build along the top edge, above all HUDs.</summary>
    public static Node Template() =>
        Kit.Canvas(
                SortingLayers.FEEDBACK,
                0,
                Kit.Row(Kit.Text(s_style, "tester.label"), Kit.Verbatim(s_style, BuildInfo.Version))
                    .Gap(Theme.SMALL_GAP)
                    .Tall(Theme.MARGIN)
                    .Anchored(Anchor.TopLeft, 50, 0)
            )
            .Named("DebugLabel")
            .With(new DebugOnlyObject());
}
