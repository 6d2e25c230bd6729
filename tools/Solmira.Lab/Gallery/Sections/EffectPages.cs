using Solmira.Campaign.Battle;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>Sheets of effect views: a row for each view, played on a figure to several moments of its life.</summary>
internal sealed class EffectPages : IGallerySection
{
    private const float FRAME = 1 / 60f;

    private static readonly float[] s_moments = [0.1f, 0.25f, 0.42f, 0.58f, 0.72f, 0.86f];
    private static readonly TextStyle s_caption = new() { Size = 22, Outline = Color.Hex(0x24303A) };

    public IEnumerable<GalleryPage> Pages() =>
        [
            .. Sheets("hits", HitViews.All(), new Vector2(230, 240), rows: 8),
            .. Sheets("statuses", StatusViews.All(), new Vector2(230, 240), rows: 8),
            .. Sheets("units", UnitViews.All(), new Vector2(260, 280), rows: 8),
            .. Sheets("skills", SkillViews.All(), new Vector2(480, 380), rows: 7),
        ];

    private static IEnumerable<GalleryPage> Sheets(
        string name,
        Dictionary<string, VFXRecipe> views,
        Vector2 cell,
        int rows
    ) =>
        views
            .Keys.Chunk(rows)
            .Select(
                (keys, index) => new GalleryPage($"effects/{name}-{index + 1}", studio => Draw(keys, cell, studio))
            );

    private static void Draw(string[] keys, Vector2 cell, Studio studio)
    {
        var size = cell * new Vector2(s_moments.Length, keys.Length);
        List<(float Seconds, Action Show)> cues = [];
        using var game = new GameDriver(new LaunchOptions { Size = new Int2((int)size.X, (int)size.Y) }, Compose);

        game.Until(() => cues.Count > 0);

        // All are started so that they reach their moments together.
        var left = cues.Max(cue => cue.Seconds);
        foreach (var (seconds, show) in cues.OrderByDescending(cue => cue.Seconds))
        {
            for (; left > seconds; left -= FRAME)
                game.Step();
            show();
        }
        game.Wait(left);
        game.Shot(studio.PathFor());

        void Compose(Scene scene)
        {
            Stage.Screens(scene);
            scene.Container.Bind<BattleFloatingTextFeedbacksService>();
            scene.Container.BindInstance(new BattleUnitManager());
            foreach (var (row, key) in keys.Index())
            foreach (var (column, moment) in s_moments.Index())
            {
                var place =
                    (cell * new Vector2(column + 0.5f, keys.Length - row - 0.62f) - size / 2)
                    / BattleSpace.PIXELS_PER_UNIT;
                var recipe = VFXLibrary.Recipes[key];
                var seconds = moment * (recipe.IsLasting ? 2 : recipe.Duration);
                var view = recipe.Template(key);
                var anchor = new Node { LocalPosition = place }.Add(
                    Figure(key),
                    Caption($"{key} {seconds:0.00}"),
                    view
                );
                scene.Add(anchor);
                cues.Add((seconds, () => Show(view.Get<VFXView>(), anchor, size)));
            }
        }
    }

    private static void Show(VFXView view, Node anchor, Vector2 sheet)
    {
        (Camera.Main!.Fit, Camera.Main.Background) = (sheet / BattleSpace.PIXELS_PER_UNIT, Color.Hex(0xB5DDBB));
        view.ShowFeedback(null, anchor, view.Node.Name, 0, 0, false, 0, Stats.None);
    }

    private static Node Figure(string key)
    {
        var rig =
            Rigs.Keys.FirstOrDefault(rig => key.Contains(rig + "_", StringComparison.OrdinalIgnoreCase)) ?? "grunt";
        return new Node { LocalPosition = BattleSpace.Pixels(0, Motifs.FEET), LocalScale = BattleSpace.ArtScale }.With(
            new Skeleton { Rig = Rigs.Get(rig) }
        );
    }

    private static Node Caption(string text) =>
        new Node { LocalPosition = BattleSpace.Pixels(0, -72), LocalScale = BattleSpace.CanvasScale }
            .With(new Canvas { Space = CanvasSpace.World, SortingOrder = 1000 })
            .Add(new Node { Size = new Vector2(460, 30) }.With(new Label { Text = text, Style = s_caption }));
}
