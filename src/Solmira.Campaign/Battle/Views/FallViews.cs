using Solmira.Campaign.Battle.Units;
using Solmira.Common.Core.Animation;
using static Solmira.Campaign.Battle.Views.Motifs;

namespace Solmira.Campaign.Battle.Views;

/// <summary>
/// What the fall of each boss sets free, once the fight goes on. How he falls is the same for all (<see cref="BossFall"/>).
/// </summary>
internal static class FallViews
{
    /// <summary>The game goes on after the moment that all bosses have.</summary>
    private const float RESUMED = BossFall.DELAY_SECONDS + 0.1f;

    public static Dictionary<string, VFXRecipe> All() =>
        new()
        {
            [$"BossKlak_{UnitClips.DIE}"] = new(
                new Spray("shell", 12, 52)
                    .Tossed(1000)
                    .Living(1.1f)
                    .Tumbling()
                    .At(0, CHEST)
                    .After(RESUMED)
                    .In(Depth.Sky)
            )
            {
                Parent = ParentType.Node,
            },
            [$"BossCindermaw_{UnitClips.DIE}"] = new(
                Smoke(Soot, 12, 110).At(0, HEAD).After(RESUMED + 0.1f),
                Ripple(Gold, 10 * CELL, 0.9f).After(RESUMED),
                new Shape("flash", 620).For(0.35f).Growing(0.2f).At(0, CHEST).After(RESUMED).In(Depth.Sky),
                new Ascent(1.2f, Sunstone()).At(0, CHEST).After(RESUMED)
            )
            {
                Parent = ParentType.Node,
            },
        };

    /// <summary>The stone, its light on the whole board, and the last embers. It shines until the finish screen opens.</summary>
    private static VFXPiece[] Sunstone() =>
        [
            Shining("rays", 1700, 12).Colored(Gold.WithAlpha(0.55f)).In(Depth.Ground),
            Shining("rays", 620, -30).Colored(Cream),
            Shining("sunstone", 270, 0).Pulsing(0.04f),
            new Spray("glint", 40, 54).Within(420, 320).Rising(60).Over(2).Living(0.8f).In(Depth.Sky),
            new Spray("flame", 70, 30).Within(1150, 560).At(0, -240).Rising(110).Over(2).Living(1).In(Depth.Sky),
        ];

    private static Shape Shining(string picture, float width, float spin) =>
        new Shape(picture, width).For(3.55f).Popping(share: 0.2f).Spinning(spin).Fading(0, 0.05f).In(Depth.Sky);

    /// <summary>Pieces that rise as one from the unit to a place over the board's middle.</summary>
    private sealed record Ascent(float Seconds, params VFXPiece[] Pieces) : VFXPiece
    {
        private static readonly Vector2 s_summit = BattleSpace.BoardCenter + BattleSpace.Pixels(0, 240);

        public override float End => Start + Pieces.Max(piece => piece.End);

        public override void AddTo(Node art, TimelinePlayer timeline)
        {
            var risen = new Node("Ascent");
            art.Add(risen);
            timeline.At(Start, Tween.Value(0, 1, Seconds, Rise).Ease(Ease.InOutQuad));
            foreach (var piece in Pieces)
                piece.After(Start).AddTo(risen, timeline);

            void Rise(float share) =>
                risen.Position = Vector2.Lerp(art.Position + BattleSpace.Pixels(Place.X, Place.Y), s_summit, share);
        }
    }
}
