using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Figure;
using static Solmira.Campaign.Battle.Views.Motifs;
using static Solmira.Campaign.Battle.Views.VFXPiece;

namespace Solmira.Campaign.Battle.Views;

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
                Smoke(White, 4, 50).At(0, 4).After(0.4f).In(Depth.Behind),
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
            [BossFall.FALL_VFX_KEY] = new(
                new Tremor(18, 0.5f),
                new Shape("flash", 420).For(0.25f).Growing(0.3f).At(0, CHEST + 30).In(Depth.Behind),
                Many(
                    5,
                    blast =>
                        Explosion(170 + 12 * blast, 0.5f)
                            .Fading(0, 0.4f)
                            .At(blast % 2 * 124 - 62, CHEST + 44 - blast * 21 % 58)
                            .After(0.05f + blast * 0.16f)
                            .In(blast % 2 == 0 ? Depth.Behind : Depth.Sky)
                )
            )
            {
                Parent = ParentType.Node,
            },
            [BossFall.LANDING_VFX_KEY] = new(
                new Tremor(26, 0.7f),
                Scar("crack", 3 * CELL, 2.4f),
                Ripple(Gold, 6 * CELL, 0.7f),
                Dust(Sand, 150),
                Rubble(14, 900),
                new Spray("star", 16, 50).Tossed(900).Living(1).Tumbling().At(0, CHEST).In(Depth.Sky),
                Smoke(Soot, 8, 96).At(0, 30).After(0.1f).In(Depth.Behind),
                new Shape("ghost", 92)
                    .For(2.2f)
                    .Popping()
                    .Moving(0, 190)
                    .Turning(14, -12)
                    .At(0, HEAD)
                    .After(0.35f)
                    .In(Depth.Sky)
            )
            {
                Parent = ParentType.Node,
            },
            [BattleUnitView.FRIGHT_VFX_KEY] = new(
                new Shape("alarm", 44).For(1.1f).Popping(0.2f, 0, 0.2f).Turning(10, -6).At(0, HEAD - 6).In(Depth.Sky)
            )
            {
                FitsUnit = true,
            },
            ["Summon"] = new(
                Rune(Lime, 180, 0.8f),
                Beam(Lime, 110, 0.5f).In(Depth.Behind),
                new Spray("leaf", 9, 36).Tossed(560).Living(0.7f).Tumbling().At(0, CHEST)
            ),
        };
}
