namespace Solmira.Resort.UI.Help;

internal sealed partial class HelperScreen
{
    private const string ART = "resort/places/help/";

    public static Node Template()
    {
        Node[] steps = [.. Enumerable.Range(1, STEPS).Select(Step)];
        var school = Kit.Stack(
            Kit.Picture(ART + "school"),
            Kit.Row(steps).Gap(50).Aligned(Align.Start).Pinned(Anchor.Center, 125, -24),
            ResortKit.Host("quill", out _, 450).Pinned(Anchor.Center, -680, -232)
        );
        return ResortKit
            .Place(Kit.Title(out var title, ButtonStyle.Secondary), school)
            .With(
                new HelperScreen
                {
                    m_title = title,
                    m_steps = [.. steps.Select(step => step.Get<HelperStepView>())],
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Step(int number)
    {
        var sheet = Kit.Stack(
            Kit.Picture(ART + "sheet"),
            Kit.Icon(out var picture, 204).Pinned(Anchor.Center, -3, -8),
            Kit.Stack(Kit.Verbatim(Theme.Caption, $"{number}"))
                .On("kit/badge")
                .Sized(60)
                .Pinned(Anchor.TopLeft, 18, -30)
        );
        if (number > 1)
            sheet.Add(Kit.Icon("arrow-right", 84).Pinned(Anchor.Left, -68, 0));
        var text = Kit.Text(Theme.BodyOnDark with { Size = 32, Color = Color.White }, out var description);
        description.VerticalAlign = VerticalAlign.Top;
        return Kit.Column(sheet.Entering(2 * number), text.Shrinking().Sized(380, 190))
            .Named("Step")
            .Gap(28)
            .With(new HelperStepView(description, picture));
    }
}
