using static Solmira.Campaign.Battle.Views.Motifs;
using static Solmira.Campaign.Battle.Views.VFXPiece;

namespace Solmira.Campaign.Battle.Views;

/// <summary>The views of the player's spells: a warning, the impact at which the effects land, and what it leaves.</summary>
internal static class SpellViews
{
    private const float FIREBALL_FALL = 0.2f;
    private const float BOARD_WIDTH = 8.5f * CELL;
    private const float BOARD_HEIGHT = 4.6f * CELL;

    public static Dictionary<string, VFXRecipe> All() =>
        new()
        {
            ["fireballspell"] = new(Fireball()),
            ["healspell"] = new(Heal()),
            ["boltspell"] = new(Bolt()),
            ["shieldspell"] = new(Shield()) { CoversBoard = true },
            ["frostspell"] = new(Frost()) { CoversBoard = true },
            ["quakespell"] = new(Quake()) { CoversBoard = true },
        };

    /// <summary>It falls fast, so that those who were marked have not walked away.</summary>
    private static VFXPiece[] Fireball() =>
        [
            Rune(Orange, 3 * CELL, 0.45f).At(0, -FEET),
            new Shape("fireball", 380)
                .For(FIREBALL_FALL)
                .Turned(-56)
                .Growing(0.6f, 1, Ease.Linear)
                .At(0, 10)
                .Falling(-480, 710)
                .In(Depth.Sky),
            Landing(
                FIREBALL_FALL,
                new Tremor(16, 0.45f),
                Scar("scorch", 2.8f * CELL, 1.7f).At(0, -FEET),
                Ripple(Gold, 4 * CELL, 0.45f).At(0, -FEET),
                Around(6, 122, 100, Explosion(150, 0.42f).At(0, 10).After(0.07f).In(Depth.Sky), stagger: 0.015f),
                Explosion(330, 0.5f).At(0, 36).In(Depth.Sky),
                new Shape("flash", 380).For(0.14f).Growing(0.5f).At(0, 30).In(Depth.Sky),
                Sparks(Gold, 16, 1500).Living(0.55f).In(Depth.Sky),
                Smoke(Soot, 7, 84).At(0, 70).After(0.3f).In(Depth.Behind),
                Flames(10, 46).Within(330, 250).Over(0.6f).After(0.3f).In(Depth.Behind)
            ),
        ];

    /// <summary>Over before the healed hero has left the cell: time is slow at first.</summary>
    private static VFXPiece[] Heal() =>
        [
            Rune(Lime, 220, 0.45f),
            Beam(Lime, 190, 0.45f).In(Depth.Behind),
            Beam(White, 120, 0.35f).In(Depth.Behind),
            Landing(
                0.12f,
                Rays(White, 320, 0.35f).At(0, CHEST),
                Ring(Lime, 240, 0.3f).At(0, CHEST),
                Emblem("plus", 72, 0.4f).Circling(3, 92, 26).At(0, 0),
                new Spray("leaf", 8, 38).Bursting(900).Living(0.45f).Tumbling().At(0, CHEST),
                Twinkles(White, 8).Living(0.35f).Over(0.1f)
            ),
        ];

    /// <summary>The lightning itself falls on those whom it hits, wherever they have got to.</summary>
    private static VFXPiece[] Bolt() =>
        [Ripple(Gold, 150, 0.2f), Landing(0.15f, new Tremor(12), Scar("scorch", 170, 1.1f), Ripple(Gold, 250))];

    private static VFXPiece[] Shield() =>
        [
            Sign("shield", 240),
            Landing(
                0.2f,
                Ring(Blue, 900, 0.5f).Flat(0.6f),
                new Spray("shield", 10, 56).Bursting(1900).Living(0.6f).At(0, 60).In(Depth.Ground),
                Everywhere(new Spray("glint", 22, 44).Rising(140).Over(0.4f).Colored(Ice))
            ),
        ];

    private static VFXPiece[] Frost() =>
        [
            Sign("snowflake", 270).Turning(0, -60),
            Everywhere(
                new Spray("gust", 12, 210) { EndScale = 1 }
                    .Heading(-6, 1100)
                    .Over(0.6f)
                    .Living(0.45f)
                    .At(-220, 30)
                    .Colored(Ice.WithAlpha(0.6f))
            ),
            Everywhere(
                new Spray("snowflake", 50, 46).Heading(-25, 620, 12).Over(0.8f).Living(0.7f).Tumbling().At(-140, 90)
            ),
            Landing(
                0.25f,
                new Tremor(5),
                Ring(Ice, 900, 0.5f).Flat(0.6f),
                Around(
                    18,
                    BOARD_WIDTH * 0.46f,
                    BOARD_HEIGHT * 0.42f,
                    Sprout("ice", 130, 1).At(0, FEET).In(Depth.Ground),
                    stagger: 0.012f
                )
            ),
        ];

    private static VFXPiece[] Quake() =>
        [
            new Tremor(5, 0.25f),
            Ring(Sand, 900, 0.5f).Flat(0.6f),
            Landing(
                0.2f,
                new Tremor(22, 0.9f),
                Sweep(Group(Scar("crack", 250, 1.4f).At(0, -FEET), Sprout("spire", 112, 0.75f).In(Depth.Behind))),
                Everywhere(Smoke(Sand, 16, 80).Over(0.5f)),
                Everywhere(Rubble(30, 700).Over(0.5f).Living(0.7f))
            ),
        ];

    private static VFXPiece Landing(float time, params VFXPiece[] pieces) =>
        Group([new Impact(), .. pieces]).After(time);

    /// <summary>What the spell is: a flash on the ground, under everyone and gone before it hides the fight.</summary>
    private static Shape Sign(string picture, float width) =>
        new Shape(picture, width)
            .For(0.4f)
            .Popping(share: 0.3f)
            .Flat(0.82f)
            .Fading(0, 0.6f)
            .Colored(White.WithAlpha(0.45f));

    private static Spray Everywhere(Spray spray) => spray.Within(BOARD_WIDTH, BOARD_HEIGHT).In(Depth.Sky);

    /// <summary>Copies of a piece that cross the board from left to right, each column a little later.</summary>
    private static VFXPiece Sweep(VFXPiece piece)
    {
        const int COUNT = 12;
        float[] heights = [170, -120, 40, -230, 220, -40];
        return Many(
            COUNT,
            index => piece.At((index + 0.5f - COUNT / 2f) * 88, heights[index % heights.Length]).After(index * 0.03f)
        );
    }
}
