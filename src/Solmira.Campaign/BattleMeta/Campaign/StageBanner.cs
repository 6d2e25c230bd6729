using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>A stage's scenery in a frame, with three of its enemies standing in it.</summary>
internal sealed class StageBanner : Component
{
    private const float FULL_HEIGHT = 228;

    internal required Image m_scenery;

    /// <summary>The one in the middle first.</summary>
    internal required UnitFigure[] m_enemies;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    public static Node Template(out StageBanner banner, float height = FULL_HEIGHT)
    {
        var scale = height / FULL_HEIGHT;
        var frame = Kit.Framed(
            Kit.Picture(out var scenery).Fill(),
            UnitFigure.Template(out var left, 0.62f * scale).Pinned(Anchor.Bottom, -128, 34 * scale),
            UnitFigure.Template(out var right, 0.62f * scale).Pinned(Anchor.Bottom, 128, 34 * scale),
            UnitFigure.Template(out var middle, 0.85f * scale).Pinned(Anchor.Bottom, 0, 16 * scale)
        );
        scenery.Mode = ImageMode.Cover;
        return frame
            .Tall(height)
            .With(banner = new StageBanner { m_scenery = scenery, m_enemies = [middle, left, right] });
    }

    public void Show(BattleStage stage)
    {
        var art = $"stages/{stage.StageData.Key}";
        m_scenery.Sprite = Art.Has(art) ? Art.Get(art) : null;

        // The boss, or else the last to join the fight, takes the middle.
        var enemies = Enumerable
            .Reverse(m_unitManager.EnemiesOf(stage))
            .OrderByDescending(BattleUnitExtensions.IsBoss)
            .ToList();
        foreach (var (place, figure) in m_enemies.Index())
        {
            figure.Show(enemies.ElementAtOrDefault(place) ?? enemies.LastOrDefault());
            figure.Skeleton.FlipX = figure.Node.AnchoredPosition.X >= 0;
            figure.Skeleton.Advance(place * 0.3f);
        }
    }
}
