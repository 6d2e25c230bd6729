using static Solmira.Campaign.Battle.Feedback.Views.Motifs;

namespace Solmira.Campaign.Battle.Feedback.Views;

/// <summary>The views of a unit's coming, growing and going.</summary>
internal static class UnitViews
{
    public static Dictionary<string, VFXRecipe> All() =>
        new()
        {
            ["placeAlly"] = new(
                Ripple(Blue, 180),
                Beam(Ice, 110, 0.4f).In(Depth.Behind),
                Dust(White, 70),
                Twinkles(Ice, 4)
            )
            {
                FitsUnit = true,
            },
            ["placeEnemy"] = new(Ripple(Red, 180), Dust(Lilac, 70), Smoke(Lilac, 4, 50).At(0, 10)) { FitsUnit = true },
            ["merge"] = new(
                Rays(Gold, 300, 0.8f).At(0, CHEST + 10),
                Ripple(Gold, 220, 0.5f),
                Beam(Cream, 130, 0.5f),
                Chevrons(Gold, 5, isRising: true).Over(0.35f),
                new Spray("star", 9, 42).Tossed(640).Living(0.8f).Tumbling().At(0, CHEST)
            ),
            ["death"] = new(
                Dust(White, 66).After(0.35f),
                Smoke(White, 5, 56).At(0, 4).After(0.4f),
                new Shape("ghost", 56)
                    .For(0.8f)
                    .Popping()
                    .Moving(10, 110)
                    .Turning(12, -10)
                    .At(0, 20)
                    .After(0.45f)
                    .In(Depth.Sky)
            )
            {
                Parent = ParentType.Node,
            },
            ["Summon"] = new(
                Rune(Lime, 180, 0.8f),
                Beam(Lime, 110, 0.5f).In(Depth.Behind),
                new Spray("leaf", 9, 36).Tossed(560).Living(0.7f).Tumbling().At(0, CHEST)
            ),
        };
}
