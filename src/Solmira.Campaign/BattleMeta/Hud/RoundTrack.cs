using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>The stage's rounds in a line: won, still to come, or a boss. The deck's first hero walks along it.</summary>
internal sealed class RoundTrack : Component
{
    private const float STEP = 132;
    private const float MOVE_SECONDS = 0.7f;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    internal required Node m_rail;
    internal required Node m_stops;
    internal required Image m_roundBarImage;
    internal required Node m_roundIndicatorUnitContainer;
    internal required Image m_roundUnitImage;

    private readonly List<Node> m_roundViews = [];

    public static Node Template() =>
        Kit.Pill(
                Kit.Stack(
                        Kit.Plate(Theme.Night.Light).Fill(),
                        Kit.Plate(Theme.Reward.Base).Fill().Out(out Image bar),
                        new Node("Stops").Fill().Out(out var stops),
                        Kit.Avatar(out var portrait, 70).Pinned(Anchor.Left).Out(out var marker)
                    )
                    .Tall(16)
                    .Out(out var rail)
            )
            .Named("RoundTrack")
            .Padded(48, 0)
            .Tall(60)
            .With(
                new RoundTrack
                {
                    m_rail = rail,
                    m_stops = stops,
                    m_roundBarImage = bar,
                    m_roundIndicatorUnitContainer = marker,
                    m_roundUnitImage = portrait,
                }
            );

    public void Lay(List<BattleRound> rounds)
    {
        foreach (var stop in m_stops.Children.ToList())
            stop.Destroy();
        m_roundViews.Clear();

        // One round is no way to walk.
        Node.SetActive(rounds.Count > 1);
        m_rail.Wide(MathF.Max(1, STEP * (rounds.Count - 1)));
        foreach (var round in rounds)
        {
            m_stops.Add(Stop(HasBoss(round), out var tick).Pinned(Anchor.Left, STEP * m_roundViews.Count));
            m_roundViews.Add(tick);
        }
        Tween.KillAll(this);
        m_roundBarImage.KillTweens();
        PlaceMarker(0);
        FillBar(0);
    }

    /// <param name="round">Counted from 1.</param>
    /// <param name="portrait">The head of the hero who stands for the player.</param>
    public void MoveTo(int round, Sprite? portrait)
    {
        m_roundUnitImage.Sprite = portrait;
        for (var i = 0; i < m_roundViews.Count; i++)
            m_roundViews[i].SetActive(i < round - 1);
        Tween.KillAll(this);
        Tween
            .Value(m_roundIndicatorUnitContainer.AnchoredPosition.X / STEP, round - 1, MOVE_SECONDS, PlaceMarker)
            .Ease(Ease.InOutCubic)
            .For(this);
        SetBarFill(round, m_roundViews.Count);
    }

    /// <summary>Lets the bar run up to a round's stop.</summary>
    public void SetBarFill(int currentRound, int roundsCount)
    {
        var fill = (currentRound - 1f) / Math.Max(1, roundsCount - 1);
        m_roundBarImage.KillTweens();
        Tween
            .Value(m_roundBarImage.Node.AnchorMax.X, fill, MOVE_SECONDS, FillBar)
            .Ease(Ease.InOutCubic)
            .For(m_roundBarImage);
    }

    private static Node Stop(bool isBoss, out Node tick) =>
        Kit.Stack(
            isBoss ? Disc(Theme.Danger.Base, "skull", 52) : Disc(Theme.Night.Light, "sword", 44),
            tick = Disc(Theme.Primary.Shade, "check", isBoss ? 52 : 46).Hidden()
        );

    private static Node Disc(Color color, string icon, float size) =>
        Kit.Stack(
                Kit.Picture("kit/disc").Tinted(Theme.Ink).Fill(),
                Kit.Picture("kit/disc").Tinted(color).Fill(4),
                Kit.Icon(icon, size * 0.72f)
            )
            .Sized(size);

    private bool HasBoss(BattleRound round) =>
        round.BattleCellDatas.Exists(cell =>
            cell.Type == BattleNodeType.BattleEnemy
            && m_unitManager.GetEnemyUnitDataByKey(cell.Key) is { } enemy
            && enemy.IsBoss()
        );

    private void PlaceMarker(float steps) =>
        m_roundIndicatorUnitContainer.AnchoredPosition = new Vector2(STEP * steps, 0);

    private void FillBar(float fill) => m_roundBarImage.Node.AnchorMax = new Vector2(fill, 1);
}
