using Solmira.Common.Core.Animation;
using static Solmira.Campaign.Battle.Views.Motifs;
using static Solmira.Campaign.Battle.Views.VFXPiece;

namespace Solmira.Campaign.Battle.Views;

/// <summary>
/// The flourishes that go with a unit's skill clips, by its prefab key and the clip's name. They show who casts and
/// what; the effects' own views show whom it reaches.
/// </summary>
internal static class SkillViews
{
    /// <summary>About when the clip of a special skill strikes.</summary>
    private const float SPECIAL_STRIKE = 0.5f;

    /// <summary>Shortly before the clip of an ultimate ends and its effects land.</summary>
    private const float ULTIMATE_STRIKE = 1.05f;

    /// <summary>The same, when the clip is hurried.</summary>
    private const float HURRIED_STRIKE = 0.3f;

    public static Dictionary<string, VFXRecipe> All() =>
        new([
            .. Glof(),
            .. Fenna(),
            .. Pemba(),
            .. Marlo(),
            .. Arcila(),
            .. Skulk(),
            .. Oru(),
            .. Solenne(),
            .. Enemies(),
            .. Bosses(),
        ]);

    private static KeyValuePair<string, VFXRecipe>[] Glof() =>
        [
            Special("Glof", Blue, Ring(Blue, 200).At(0, CHEST), Emblem("shield", 58).At(58, CHEST - 20)),
            Ultimate(
                "Glof",
                Orange,
                Crest("spire", 250).At(0, FEET),
                new Spray("pebble", 10, 30).Within(260, 60).Rising(170).Over(0.7f).Tumbling().At(0, FEET),
                new Tremor(14, 0.4f),
                Scar("crack", 3 * CELL, 1.2f),
                Ripple(Sand, 3.6f * CELL),
                Around(6, CELL, 0.8f * CELL, Sprout("spire", 76, 0.7f).At(0, FEET)),
                Rubble(10, 760)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Fenna() =>
        [
            Special("Fenna", Lagoon, Ring(Ice, 130).At(70, CHEST), Gusts(Ice, 3)),
            Ultimate(
                "Fenna",
                Lagoon,
                Crest("gale", 390).Aimed().At(0, CHEST + 10),
                new Spray("leaf", 14, 34).Within(320, 130).Heading(0, 320, 10).Over(0.8f).Tumbling().At(-60, CHEST),
                new Shape("gale", 470).For(0.5f).Moving(760, 0, Ease.InQuad).Aimed().At(60, CHEST + 4).In(Depth.Sky),
                Gusts(White, 5)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Pemba() =>
        [
            Special("Pemba", Pink, Emblem("flower", 70).Turning(0, 90).At(0, HEAD - 20), Petals(6, 420)),
            Ultimate(
                "Pemba",
                Pink,
                Crest("flower", 330).At(0, CHEST + 10),
                Around(
                    8,
                    150,
                    90,
                    new Shape("flower", 62).For(1.1f).Popping().Turning(0, 120).At(0, FEET).In(Depth.Behind),
                    stagger: 0.09f
                ),
                Ripple(Lime, 3.6f * CELL, 0.6f),
                Petals(22, 1200)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Marlo() =>
        [
            Special("Marlo", Lagoon, Sprout("wave", 130, 0.45f).Moving(50, 0).At(-90, FEET), Drops(6)),
            Ultimate(
                "Marlo",
                Lagoon,
                Crest("wave", 330).At(-20, FEET - 6),
                Group(
                    new Shape("swirl", 260)
                        .For(ULTIMATE_STRIKE)
                        .Popping()
                        .Turning(0, -700)
                        .Flat()
                        .At(0, FEET)
                        .Colored(Lagoon),
                    new Spray("bubble", 12, 34).Within(190, 50).Rising(220).Over(0.8f).Colored(Ice)
                ),
                Ripple(Lagoon, 3.4f * CELL),
                Around(6, 0.8f * CELL, 0.6f * CELL, Sprout("wave", 110, 0.55f).At(0, FEET).In(Depth.Behind)),
                Drops(14),
                new Shape("streak", 240).For(0.3f).Moving(110, 0).At(70, CHEST)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Arcila() =>
        [
            Special(
                "Arcila",
                Violet,
                Emblem("sight", 96).Turning(90, 0).At(70, CHEST + 30).Colored(Lilac),
                Twinkles(Lilac, 6)
            ),
            Ultimate(
                "Arcila",
                Violet,
                Crest("star", 330).At(0, CHEST + 14),
                Around(
                    7,
                    140,
                    130,
                    new Shape("star", 50).For(0.7f).Popping().Turning(0, 140).At(0, CHEST + 20),
                    stagger: 0.08f
                ),
                Ring(Lilac, 380).At(0, CHEST),
                new Spray("star", 26, 84) { EndScale = 1 }
                    .Within(800, 260)
                    .Heading(-62, 1200)
                    .Over(0.45f)
                    .Living(0.45f)
                    .Tumbling()
                    .At(260, 400)
                    .In(Depth.Sky)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Skulk() =>
        [
            Special("Skulk", Violet, Smoke(Soot, 9, 76).At(0, CHEST - 10)),
            Ultimate(
                "Skulk",
                Violet,
                Crest("moon", 330).At(0, CHEST + 24),
                Smoke(Soot, 12, 60).Over(0.8f).In(Depth.Behind),
                Slash(Lilac, 220, 35).At(30, CHEST),
                Slash(White, 220, -55).At(30, CHEST).After(0.1f),
                Emblem("sight", 90).Turning(90, 0).At(0, HEAD + 20).After(0.15f).Colored(Lilac),
                Chevrons(Gold, 6, isRising: true).Over(0.4f)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Oru() =>
        [
            Special("Oru", Lime, Ring(Lime, 180).At(0, CHEST), Twinkles(Lime, 5)),
            Ultimate(
                "Oru",
                Lime,
                Crest("breath", 350).At(0, CHEST + 34),
                Group(
                    Many(
                        3,
                        index =>
                            new Shape("swirl", 170 + 50 * index) { Squash = 0.35f }
                                .For(1)
                                .Popping()
                                .Turning(0, -800)
                                .Moving(0, 30)
                                .At(0, 50 * index - 20)
                                .After(0.1f * index)
                                .Colored(Lime)
                                .In(Depth.Behind)
                    ),
                    new Spray("leaf", 12, 36).Within(220, 60).Rising(300).Over(0.9f).Tumbling()
                ),
                Ripple(Lime, 5 * CELL, 0.55f),
                new Spray("gust", 8, 130) { EndScale = 1 }
                    .Bursting(2400)
                    .Pointed()
                    .At(0, CHEST)
                    .In(Depth.Ground)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Solenne() =>
        [
            Special("Solenne", Gold, Rays(Gold, 240, 0.5f).At(0, CHEST), Emblem("sun", 76).Turning(0, 90).At(0, HEAD)),
            Ultimate(
                "Solenne",
                Gold,
                Crest("sun", 350).At(0, CHEST + 20),
                Twinkles(Cream, 8).Within(260, 160).Over(0.8f),
                Row(2, CELL, 0.08f, Beam(Gold, 120, 0.5f)),
                Row(2, -CELL, 0.08f, Beam(Gold, 120, 0.5f)),
                Sparks(Cream, 12, 1100).At(0, CHEST)
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Enemies() =>
        [
            Special("Slinger", Orange, Sparks(Orange, 5, 420).At(40, CHEST + 20)),
            Special("Tusker", Sand, Dust(Sand, 80)),
            Ultimate(
                "Tusker",
                Red,
                Twinkles(Red, 9).Within(200, 120).Over(0.8f),
                Dust(Sand, 80).After(0.4f),
                Row(2, -CELL, 0.08f, Group(Dust(Sand, 80), Rubble(4, 560)))
            ),
            Special(
                "Drummer",
                Red,
                Many(2, beat => Ripple(Red, 3 * CELL).After(beat * 0.18f)),
                Chevrons(Red, 8, isRising: true).Within(320, 180).Over(0.3f)
            ),
            Special("Mender", Venom, Smoke(Venom, 5, 50).At(0, HEAD - 30)),
            Special("Hexer", Violet, Emblem("skull", 56).At(50, HEAD - 30).Colored(Lilac)),
            Ultimate(
                "Hexer",
                Violet,
                Twinkles(Violet, 9).Within(200, 120).Over(0.8f),
                Smoke(Violet, 8, 48).Over(0.8f).In(Depth.Behind),
                Ring(Violet, 260).At(0, CHEST),
                Emblem("skull", 90).At(0, HEAD).Colored(Lilac)
            ),
            Special(
                "Bomber",
                Red,
                new Tremor(7),
                Scar("scorch", 2.4f * CELL, 1.1f),
                Ripple(Orange, 3.2f * CELL),
                Explosion(260).At(0, 0).In(Depth.Ground),
                Around(8, 0.8f * CELL, 0.66f * CELL, Sprout("flame", 52, 0.45f).Moving(0, 16).At(0, FEET))
            ),
        ];

    private static KeyValuePair<string, VFXRecipe>[] Bosses() =>
        [
            Special("BossKlak", Gold, Ring(Gold, 280).At(0, CHEST + 20), Emblem("shell", 96).At(0, HEAD + 20)),
            Ultimate(
                "BossKlak",
                Lagoon,
                Twinkles(Lagoon, 9).Within(200, 120).Over(0.8f),
                new Spray("bubble", 18, 44).Within(260, 60).Rising(260).Over(0.9f).Living(0.7f).Colored(Ice),
                new Tremor(12),
                Ripple(Lagoon, 4 * CELL),
                Sprout("wave", 250, 0.6f).Moving(200, 0).At(50, FEET - 10),
                Drops(14)
            ),
            Special(
                "BossCindermaw",
                Orange,
                new Tremor(10),
                Ripple(Orange, 5 * CELL, 0.5f),
                Around(8, CELL, 0.82f * CELL, Sprout("flame", 64, 0.5f).Moving(0, 20)),
                Around(14, 2 * CELL, 1.64f * CELL, Sprout("flame", 72, 0.55f).Moving(0, 20).After(0.14f))
            ),
            Ultimate(
                "BossCindermaw",
                Red,
                Twinkles(Red, 9).Within(200, 120).Over(0.8f),
                Group(
                    Flames(22, 70).Within(260, 70).Over(1).In(Depth.Behind),
                    Emblem("skull", 100, 1).At(0, 2 * HEAD).After(0.2f).Colored(Red)
                ),
                Many(3, roar => Ring(Red, 420).At(40, CHEST + 50).After(roar * 0.1f)),
                new Spray("flame", 14, 76).Heading(0, 800, 20).Over(0.3f).At(90, CHEST + 40)
            ),
        ];

    /// <summary>A ring closes on the caster, and then the skill strikes.</summary>
    private static KeyValuePair<string, VFXRecipe> Special(string prefabKey, Color color, params VFXPiece[] strike) =>
        new(
            $"{prefabKey}_{UnitClips.SPECIAL_SKILL}",
            new VFXRecipe(Gathering(color, 190, SPECIAL_STRIKE).Flat().At(0, FEET), Group(strike).After(SPECIAL_STRIKE))
        );

    /// <summary>
    /// Power gathers over a rune while the caster winds up, and then the skill strikes. Behind a hero stands a crest, by
    /// which it is known at a glance.
    /// </summary>
    private static KeyValuePair<string, VFXRecipe> Ultimate(
        string prefabKey,
        Color color,
        VFXPiece crest,
        VFXPiece windUp,
        params VFXPiece[] strike
    ) =>
        new(
            $"{prefabKey}_{UnitClips.ULTIMATE_SKILL}",
            new VFXRecipe(
                Rune(color, 240, 1.35f),
                Gathering(color, 340, 0.45f).At(0, CHEST + 10).In(Depth.Behind),
                crest,
                windUp,
                Group(strike).After(ULTIMATE_STRIKE)
            )
            {
                WindUp = ULTIMATE_STRIKE - HURRIED_STRIKE,
            }
        );

    /// <summary>A picture as large as a boss, which springs up behind the caster.</summary>
    private static Shape Crest(string picture, float width) =>
        new Shape(picture, width)
            .For(1.1f)
            .Popping(share: 0.2f)
            .Turning(-6, 4)
            .Fading(0, 0.5f)
            .In(Depth.Behind)
            .After(0.3f);

    private static Spray Gusts(Color color, int count) =>
        new Spray("gust", count, 120) { EndScale = 1 }
            .Within(60, 110)
            .Heading(0, 900)
            .Over(0.2f)
            .Living(0.4f)
            .At(70, CHEST)
            .Colored(color);

    private static Spray Petals(int count, float speed) =>
        new Spray("petal", count, 36).Bursting(speed).Living(0.8f).Tumbling().At(0, CHEST + 20);

    private static Spray Drops(int count) =>
        new Spray("drop", count, 36).Tossed(580).Living(0.6f).Pointed().At(0, CHEST);
}
