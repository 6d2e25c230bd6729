using static Solmira.Campaign.Battle.Views.Motifs;

namespace Solmira.Campaign.Battle.Views;

/// <summary>
/// The views of blows, heals and ticks. They come by the dozen, so the common ones are small and short, and none lies on a
/// face: a star flashes at the side that is struck, and what is larger stands behind the unit or over its head.
/// </summary>
internal static class HitViews
{
    public static Dictionary<string, VFXRecipe> All() =>
        new()
        {
            ["Hit"] = Damage(Bang(Cream, 64, 0.2f).At(34, CHEST - 8), Sparks(White, 3, 380).At(34, CHEST - 8)),
            ["Magic"] = Damage(
                Ring(Pink, 84, 0.26f).At(34, CHEST - 8),
                new Shape("glint", 54).For(0.24f).Popping().Turning(0, 45).At(34, CHEST - 8),
                new Spray("glint", 3, 24).Bursting(320).Living(0.35f).At(34, CHEST - 8).Colored(Pink)
            ),
            ["Pierce"] = Damage(
                new Shape("streak", 190).For(0.25f).Turned(180).Moving(-90, 0).At(30, CHEST).Colored(Ice),
                Bang(Lagoon, 62).At(34, CHEST - 14),
                Sparks(White, 5, 620).Heading(180, 620, 25).At(0, CHEST)
            ),
            ["Slam"] = Damage(
                Scar("crack", 140, 0.6f),
                Dust(Sand, 64),
                Bang(Orange, 62).At(36, CHEST - 16),
                Rubble(3, 460)
            ),
            ["Splash"] = Damage(
                Ripple(Lagoon, 170),
                Sprout("wave", 130, 0.5f).Moving(20, 0).At(-16, FEET).In(Depth.Behind),
                Bang(Lagoon, 66, 0.26f).At(34, CHEST - 14),
                new Spray("drop", 10, 38).Tossed(560).Living(0.6f).Pointed().At(0, CHEST)
            ),
            ["Sunstrike"] = Damage(
                Ripple(Gold, 160),
                Beam(Gold, 110, 0.45f).In(Depth.Behind),
                new Shape("sun", 62).For(0.4f).Popping().Turning(0, 70).At(0, HEAD + 22).In(Depth.Sky),
                Bang(Gold, 62).At(34, CHEST - 14)
            ),
            ["Starburst"] = Damage(
                Ring(Lilac, 170).At(0, CHEST).In(Depth.Behind),
                Bang(Pink, 66, 0.28f).At(34, CHEST - 14),
                new Spray("star", 7, 42).Bursting(560).Living(0.6f).Tumbling().At(0, CHEST)
            ),
            ["Blast"] = Damage(
                Smoke(Soot, 3, 48).At(0, CHEST).After(0.12f).In(Depth.Behind),
                Explosion(150).At(0, CHEST).In(Depth.Behind),
                Bang(Orange, 64).At(34, CHEST - 14),
                Sparks(Gold, 5, 560).At(0, CHEST)
            ),
            ["Bolt"] = Damage(
                Beam(Cream, 170, 0.35f).In(Depth.Behind),
                new Shape("lightning", 190).For(0.16f).Fading(0, 0.2f).Turned(3).At(0, FEET).In(Depth.Sky),
                new Shape("lightning", 170).For(0.22f).Turned(-5).At(0, FEET).After(0.17f).In(Depth.Sky),
                Sparks(Cream, 9, 900).At(0, FEET + 20).In(Depth.Sky),
                Bang(Gold, 70, 0.25f).At(34, CHEST - 14),
                OnBothSides(new Spray("zap", 6, 56).Rising(160).Over(0.45f).Living(0.2f).Pointed())
            ),
            ["Crit"] = With(
                FloatTextFeedbackType.Crit,
                Bang(Red, 78, 0.24f).At(38, CHEST - 12),
                Slash(Cream, 88, 200).At(38, CHEST - 12),
                Sparks(Gold, 6, 640).At(10, CHEST)
            ),
            ["Block"] = With(
                FloatTextFeedbackType.Block,
                Ring(Ice, 96, 0.25f).At(50, CHEST - 12),
                new Shape("shield", 46).For(0.3f).Popping(1.5f, 1.5f).Moving(-8, 0).At(56, CHEST - 14),
                Sparks(White, 4, 440).Heading(20, 440, 55).At(56, CHEST)
            ),
            ["Fireball"] = With(FloatTextFeedbackType.FireballSpell, OnBothSides(Flames(4, 46).Over(0.5f).After(0.1f))),
            ["Burn"] = With(FloatTextFeedbackType.Burn, OnBothSides(Flames(4, 42).Over(0.4f))),
            ["Poison"] = With(
                FloatTextFeedbackType.Poison,
                Ripple(Venom, 130, 0.45f),
                OnBothSides(
                    new Spray("bubble", 4, 26) { EndScale = 1.2f }
                        .Rising(70)
                        .Over(0.35f)
                        .Living(0.6f)
                        .Colored(Venom)
                )
            ),
            ["Heal"] = With(
                FloatTextFeedbackType.Heal,
                Ripple(Lime, 140, 0.45f),
                OnBothSides(
                    new Spray("plus", 3, 34) { EndScale = 0.8f }
                        .Rising(130)
                        .Over(0.25f)
                        .Living(0.6f)
                )
            ),
            ["Execute"] = new(
                new Shape("fangs", 190)
                    .For(0.5f)
                    .Popping(1.3f, 1.3f)
                    .Moving(0, -56, Ease.OutQuint)
                    .At(0, CHEST + 96)
                    .In(Depth.Sky),
                new Shape("fangs", 190)
                    .For(0.5f)
                    .Popping(1.3f, 1.3f)
                    .Turned(180)
                    .Moving(0, 56, Ease.OutQuint)
                    .At(0, CHEST - 76)
                    .In(Depth.Sky),
                Bang(Red, 190, 0.35f).At(0, CHEST).After(0.12f),
                Emblem("skull", 72).At(0, HEAD + 24).After(0.4f),
                new Tremor(8).After(0.12f)
            )
            {
                Parent = ParentType.Node,
            },
        };

    /// <summary>Rises beside the feet, clear of the face. Burns, poison and heals tick on for seconds.</summary>
    private static VFXPiece OnBothSides(Spray spray) =>
        VFXPiece.Many(2, side => (spray with { Place = new(side * 108 - 54, FEET + 16) }).Within(24, 24));

    private static VFXRecipe Damage(params VFXPiece[] pieces) => With(FloatTextFeedbackType.Damage, pieces);

    private static VFXRecipe With(FloatTextFeedbackType number, params VFXPiece[] pieces) =>
        new(pieces) { Number = number };
}
