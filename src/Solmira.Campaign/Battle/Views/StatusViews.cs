using static Solmira.Campaign.Battle.Views.Motifs;

namespace Solmira.Campaign.Battle.Views;

/// <summary>The views that stay on a unit while an effect lasts. Each has its own part of the figure, so they add up.</summary>
internal static class StatusViews
{
    // Chevrons and snowflakes go by behind the figure, so that none crosses its face.
    public static Dictionary<string, VFXRecipe> All() =>
        new()
        {
            ["Shield"] = Lasting(Held("dome", 164).Pulsing(0.025f).At(0, 46).Colored(Ice.WithAlpha(0.7f))),
            ["Invincible"] = Lasting(
                Held("rays", 240).Spinning(50).At(0, 46).Colored(Gold).In(Depth.Behind),
                Held("dome", 178).Pulsing(0.035f).At(0, 46).Colored(Gold),
                Twinkles(Cream, 5).Endless()
            ),
            ["Stun"] = Lasting(
                Held("swirl", 96).Spinning(-400).At(0, HEAD - 8).Colored(Cream) with
                {
                    Squash = 0.35f,
                },
                Held("star", 34).Spinning(200).At(0, HEAD - 6).Circling(3, 46, 13)
            ),
            ["Guard"] = Lasting(Held("shell", 30).At(0, FEET + 16).Circling(3, 62, 16)),
            ["Haste"] = Lasting(
                Held("swirl", 140).Spinning(-520).Flat().At(0, FEET).Colored(Lime),
                Chevrons(Lime, 3, isRising: true).Endless().In(Depth.Behind)
            ),
            ["Slow"] = Lasting(
                Held("ring", 116).Pulsing(0.06f).Flat().At(0, FEET).Colored(Blue),
                Chevrons(Blue, 2, isRising: false).Endless().In(Depth.Behind)
            ),
            ["Frost"] = Lasting(
                Held("ice", 62).At(-34, FEET - 6),
                Held("ice", 50).At(36, FEET - 8),
                new Spray("snowflake", 2, 28)
                    .Within(110, 40)
                    .Heading(270, 60, 20)
                    .Living(1)
                    .Tumbling()
                    .At(0, 90)
                    .Endless()
                    .In(Depth.Behind)
            ),
        };

    private static Shape Held(string picture, float width) =>
        new Shape(picture, width).For(VFXRecipe.LASTING_SECONDS).Popping(share: 0.5f).Fading(0, 0.5f);

    private static VFXRecipe Lasting(params VFXPiece[] pieces) => new(pieces) { IsLasting = true, FitsUnit = true };
}
