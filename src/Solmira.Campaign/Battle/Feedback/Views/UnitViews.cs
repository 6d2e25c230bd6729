using static Solmira.Campaign.Battle.Feedback.Views.Motifs;
using static Solmira.Campaign.Battle.Feedback.Views.VFXPiece;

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
                    .Moving(-14, 110)
                    .Turning(12, -10)
                    .At(-30, 20)
                    .After(0.55f)
                    .In(Depth.Sky)
            )
            {
                Parent = ParentType.Node,
            },
            ["bossDeath"] = new(
                new Tremor(18, 0.5f),
                Explosion(170).At(-60, CHEST + 40).In(Depth.Sky),
                Explosion(190).At(64, CHEST).After(0.16f).In(Depth.Sky),
                Explosion(150).At(-20, CHEST - 30).After(0.32f).In(Depth.Sky),
                Group(
                        new Tremor(26, 0.7f),
                        Scar("crack", 3 * CELL, 1.6f),
                        Ripple(Gold, 6 * CELL, 0.7f),
                        Explosion(290, 0.5f).At(0, CHEST + 30).In(Depth.Sky),
                        Rubble(14, 900),
                        new Spray("star", 16, 50).Tossed(900).Living(1).Tumbling().At(0, CHEST).In(Depth.Sky),
                        Smoke(Soot, 8, 96).At(0, 30).After(0.2f),
                        new Shape("ghost", 92)
                            .For(1.5f)
                            .Popping()
                            .Moving(0, 210)
                            .Turning(14, -12)
                            .At(0, HEAD)
                            .After(0.25f)
                            .In(Depth.Sky)
                    )
                    .After(0.5f)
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
