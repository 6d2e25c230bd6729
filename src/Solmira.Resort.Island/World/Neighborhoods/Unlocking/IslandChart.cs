using Solmira.Resort.World.Neighborhoods.Locking;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

/// <summary>The island on a chart: the player's land green, locked land grey, and one neighborhood in gold under a flag.</summary>
internal sealed class IslandChart : Component
{
    private static readonly Vector2 s_size = new(470, 310);

    internal required Node m_flag;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly Grid m_grid = null!;

    private readonly Dictionary<int, Image> m_lands = [];
    private Matrix3x2 m_toChart;

    public static Node Template(out IslandChart chart) =>
        new Node(nameof(IslandChart))
            .Sized(s_size.X, s_size.Y)
            .Add(
                new Node("Flag")
                    .Add(Kit.Stack(Kit.Icon("flag", 72).Drifting(0, 5, 0.8f)).Pinned(Anchor.Center, 16, 30))
                    .With(new StackLayout())
                    .Out(out var flag)
            )
            .With(chart = new IslandChart { m_flag = flag });

    public void Mark(int neighborhoodId)
    {
        if (m_lands.Count == 0)
            DrawLands();
        foreach (var (id, land) in m_lands)
            land.Color =
                id == neighborhoodId ? Theme.Reward.Base
                : m_neighborhoodService.IsUnlocked(id) ? Theme.Primary.Base
                : Theme.Stone.Base;
        m_flag.LocalPosition = Vector2.Transform(
            m_neighborhoodService.GetNeighborhoodCenter(neighborhoodId),
            m_toChart
        );
        m_flag.MoveToFront();
    }

    private void DrawLands()
    {
        var shapes = m_neighborhoodService.Neighborhoods.ConvertAll(land =>
            (land.NeighborhoodId, Shape: LandShape.Of(land, m_grid, isRounded: true))
        );
        if (shapes.Count == 0)
            return;
        var island = shapes.Select(land => land.Shape.Area).Aggregate((all, area) => all.Union(area));
        m_toChart =
            Matrix3x2.CreateTranslation(-island.Center)
            * Matrix3x2.CreateScale(MathF.Min(s_size.X / island.Width, s_size.Y / island.Height));
        var border = new Look { OutlineWidth = 3, OutlineColor = Theme.Wood.Shade };
        foreach (var (id, (sprite, area)) in shapes)
        {
            var place = area.Transform(m_toChart);
            Node.Add(
                new Node($"Land{id}") { Size = place.Size, LocalPosition = place.Center }.With(
                    m_lands[id] = new Image { Sprite = sprite, Look = border }
                )
            );
        }
    }
}
