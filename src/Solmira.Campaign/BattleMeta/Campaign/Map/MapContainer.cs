using Newtonsoft.Json;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>The island: its stage buttons in campaign order, the hero who stands on the selected one, and the weather.</summary>
internal sealed class MapContainer : Component
{
    private const string LAYOUT_FILE = "config/campaign-map.json";
    private const float LEAP_SECONDS = 0.4f;
    private const float LEAP_HEIGHT = 120;

    private static readonly Vector2 s_foothold = new(0, 12);

    internal required UnitFigure m_hero;
    internal required Node m_theft;
    internal required Node m_summer;

    private Tween? m_leap;

    public required IReadOnlyList<BattleStageView> BattleStageViews { get; init; }

    /// <summary>The volcano and its smoke.</summary>
    public required CanvasGroup Mountain { get; init; }

    public static Node Template(out MapContainer map)
    {
        var path = Path.Combine(Runtime.Current.Host.ContentFolder, LAYOUT_FILE);
        var island = JsonConvert.DeserializeObject<Island>(File.ReadAllText(path))!;
        Node[] stages =
        [
            .. island.Sites.Select((site, index) => island.Place(BattleStageView.Template(index + 1), site.X, site.Y)),
        ];
        var mountain = new CanvasGroup();
        var root = new Node("Island")
            .Sized(island.Width, island.Height)
            .Add(
                Kit.Picture(island.Picture).Fill(),
                new Node("Theft")
                    .Add(
                        island.Place(Kit.Picture("map/snow"), 1640, 590),
                        island.Place(Kit.Picture("map/mountain"), 2470, 320).With(mountain),
                        island.Place(Kit.Picture("map/volcano"), 2140, 390)
                    )
                    .Fill()
                    .Out(out var theft),
                island.Place(Kit.Picture("map/summer"), 2140, 410).Hidden().Out(out var summer),
                Boat(island, 375, 372, travel: -70),
                Boat(island, 2830, 560, travel: 150)
            )
            .Add([.. Waves(island)])
            .Add(stages)
            .Add(
                UnitFigure.Template(out var hero, 0.95f).Pinned(Anchor.Center),
                Cloud(island, 1, 1180, 240, travel: 260),
                Cloud(island, 2, 1900, 230, travel: -320),
                Cloud(island, 2, 1500, 1220, travel: 380),
                Cloud(island, 1, 2500, 1150, travel: -240),
                Cloud(island, 1, -10, 760, travel: -110)
            );
        map = new MapContainer
        {
            m_hero = hero,
            m_theft = theft,
            m_summer = summer,
            Mountain = mountain,
            BattleStageViews = [.. stages.Select(stage => stage.Get<BattleStageView>())],
        };
        return root.With(map);
    }

    /// <summary>Whether the Sunstone is home: the volcano sleeps, the snow has melted, and there is a feast.</summary>
    public void ShowSummer(bool isBack)
    {
        m_theft.SetActive(!isBack);
        m_summer.SetActive(isBack);
    }

    /// <summary>The hero leaps there while the map is open, and else is there already.</summary>
    public void SendHeroTo(BattleStageView stage)
    {
        m_leap?.Kill();
        var (from, to) = (m_hero.Node.AnchoredPosition, stage.Node.AnchoredPosition + s_foothold);
        m_hero.Skeleton.FlipX = Node.IsActive && to.X < from.X;
        if (Node.IsActive)
            m_leap = Tween.Value(0, 1, LEAP_SECONDS, Fly).Ease(Ease.Linear).OnComplete(Land).For(this);
        else
            m_hero.Node.AnchoredPosition = to;

        void Fly(float share) =>
            m_hero.Node.AnchoredPosition =
                Vector2.Lerp(from, to, share) + new Vector2(0, 4 * LEAP_HEIGHT * share * (1 - share));
    }

    private static Node Boat(Island island, float x, float y, float travel) =>
        island.Place(Kit.Icon("map/boat", 140), x, y).Drifting(travel, 14, 16).Rocking(3, 1.7f);

    private static Node Cloud(Island island, int kind, float x, float y, float travel) =>
        island
            .Place(Kit.Picture($"map/cloud-{kind}").Tinted(Color.White.WithAlpha(0.94f)), x, y)
            .Drifting(travel, 0, MathF.Abs(travel) / 12);

    private static IEnumerable<Node> Waves(Island island) =>
        Enumerable
            .Range(0, 12)
            .Select(index =>
                island
                    .Place(Kit.Picture("map/wave"), index * 290 - 60, index % 2 == 0 ? 1290 - index % 3 * 20 : 130)
                    .Drifting(36, 6, 1.8f + index % 4 * 0.3f)
            );

    private void Land()
    {
        m_hero.Skeleton.FlipX = false;
        m_hero.Node.TweenScale(1, 0.22f).From(new Vector2(1.15f, 0.87f)).Ease(Ease.OutBack);
    }

    /// <summary>Places are pixels of the picture, counted from its top left corner.</summary>
    private sealed record Island(string Picture, float Width, float Height, List<Site> Sites)
    {
        public Node Place(Node node, float x, float y) => node.Pinned(Anchor.Center, x - Width / 2, Height / 2 - y);
    }

    private sealed record Site(float X, float Y);
}
