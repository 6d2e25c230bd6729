using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Upgrading;

/// <summary>A building's stages as points on a bar, which fills towards the one that is under way.</summary>
internal sealed class UpgradeLevelBar : Component
{
    internal required ProgressBar m_slider;
    internal required CellList<UpgradeBuildingTargetPoint> m_points;
    internal required CellList<Image> m_divisors;

    private int m_stagesDone;
    private int m_stages;

    public static Node Template(out UpgradeLevelBar bar)
    {
        var track = Kit.Bar(ButtonStyle.Primary, out var slider, 34);
        bar = new UpgradeLevelBar
        {
            m_slider = slider,
            m_points = new(UpgradeBuildingTargetPoint.Template),
            m_divisors = new(() => Kit.Plate(Color.White.WithAlpha(0.6f)).Sized(6, 16)),
        };
        return Kit.Stack(
                track,
                Kit.Stack().Named("Divisors").With(bar.m_divisors).Fill(),
                Kit.Stack().Named("Points").With(bar.m_points).Fill()
            )
            .Named("LevelBar")
            .With(bar);
    }

    /// <summary>Hides itself for a building that has no stages to speak of.</summary>
    public void Show(IBuilding building)
    {
        var first = Math.Min(building.Model.FindFirstUpgradeLevel(), building.Level);
        (m_stagesDone, m_stages) = (building.Level - first, building.Model.FindLastUpgradeLevel() - first);
        Node.SetActive(m_stages > 0 && building.Model.UpgradesCount() >= 2);
        if (!Node.IsActiveSelf)
            return;

        m_points.Show(
            Enumerable.Range(0, m_stages + 1),
            (point, stage) =>
            {
                var isUnderWay = building.IsCountingDown && stage == m_stagesDone + 1;
                point.Construct(
                    stage + 1,
                    isCompleted: stage <= m_stagesDone,
                    isUnderWay ? building.UpgradeTime : null
                );
                Put(point.Node, stage);
            }
        );
        m_divisors.Show(Enumerable.Range(0, m_stages), (divisor, stage) => Put(divisor.Node, stage + 0.5f));
        ShowProgress(0);
    }

    /// <param name="share">Of the stage that is under way.</param>
    public void ShowProgress(float share) => m_slider.Jump((m_stagesDone + share) / Math.Max(1, m_stages));

    private void Put(Node mark, float stage) =>
        mark.Pinned(Anchor.Center).AnchorMin = mark.AnchorMax = new Vector2(stage / m_stages, 0.5f);
}

/// <summary>One stage on the level bar: the start, a numbered one to come, a ticked one, or the one being worked on.</summary>
internal sealed class UpgradeBuildingTargetPoint : Component
{
    internal required Node m_startMark;
    internal required Node m_mark;
    internal required Node m_checkMark;
    internal required Label m_number;
    internal required Node m_timerTag;
    internal required Countdown m_timer;

    public static Node Template() =>
        Kit.Stack(
                Disc(ButtonStyle.Primary, Kit.Icon("flag", 42)).Out(out var start),
                Disc(ButtonStyle.Stone, Kit.Caption(out var number)).Out(out var mark),
                Disc(ButtonStyle.Primary, Kit.Icon("check", 44)).Out(out var check),
                Kit.Tag(ResortKit.Clock(out var timer, Theme.Small)).Pinned(Anchor.Top, 0, 13).Out(out var tag)
            )
            .Named("Point")
            .With(
                new UpgradeBuildingTargetPoint
                {
                    m_startMark = start,
                    m_mark = mark,
                    m_checkMark = check,
                    m_number = number,
                    m_timerTag = tag,
                    m_timer = timer,
                }
            );

    /// <param name="number">From 1.</param>
    /// <param name="end">When the work on it ends; null unless it is under way.</param>
    public void Construct(int number, bool isCompleted, DateTime? end)
    {
        m_number.Text = $"{number}";
        m_startMark.SetActive(number == 1);
        m_mark.SetActive(number > 1 && !isCompleted);
        m_checkMark.SetActive(number > 1 && isCompleted);
        m_timerTag.SetActive(end is not null);
        if (end is { } time)
            m_timer.Run(time);
    }

    private static Node Disc(ButtonStyle style, Node content) =>
        Kit.Stack(content).With(new Image { Sprite = Theme.Piece("skill", style), Mode = ImageMode.Fit }).Sized(72);
}
