namespace Solmira.Lab.Bench;

/// <summary>What scenery that stands still adds to a frame that is not drawn.</summary>
internal static class NodesBench
{
    private const int WALKERS = 200;
    private const int TURNS = 20;

    public static IEnumerable<Figure> Run()
    {
        using var small = new GameDriver(stage: scene => Compose(scene, stillNodes: 2_000));
        using var large = new GameDriver(stage: scene => Compose(scene, stillNodes: 20_000));
        var (few, many) = (Begin(small), Begin(large));
        for (var turn = 0; turn < TURNS; turn++)
        {
            small.Wait(1);
            large.Wait(1);
        }
        yield return new("nodes_growth", many.Frames.Mean / few.Frames.Mean) { AtMost = 2 };
    }

    private static FrameMeter Begin(GameDriver game)
    {
        game.Step();
        game.MoveTo(new Int2(640, 360));
        return new FrameMeter(game);
    }

    /// <summary>The pointer hovers over the walkers, beside a button, so every frame asks what is in front.</summary>
    private static void Compose(Scene scene, int stillNodes)
    {
        var (random, sprite) = (new Random(1), Art.Get("icons/star"));
        scene.Add(Stage.Camera(), Stage.Canvas().Add(Kit.CloseButton(out _).Anchored(Anchor.TopRight, 0, 0)));
        for (var i = 0; i < WALKERS + stillNodes; i++)
        {
            var node = new Node { Position = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 10 };
            var picture = node.AddComponent(new SpriteRenderer { Sprite = sprite });
            scene.Add(i >= stillNodes ? node.With(new CircleCollider(0.5f), new Walker(picture)) : node);
        }
    }

    /// <summary>Circles the middle of the scene, sorted by its height like a figure on an isometric map.</summary>
    private sealed class Walker(SpriteRenderer picture) : Component
    {
        protected override void OnUpdate()
        {
            Node.Position = Vector2.Transform(Node.Position, Matrix3x2.CreateRotation(Time.Delta));
            picture.SortingOrder = (int)(Node.Position.Y * -100);
        }
    }
}
