namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Every producer side by side with itself: idle above, and at work below.</summary>
internal sealed class WorkPages : IGallerySection
{
    private const float PITCH = 2.4f;

    private static readonly string[] s_producers =
    [
        "greenhouse",
        "orchard",
        "tea_house",
        "sweet_kitchen",
        "soap_kitchen",
        "candle_studio",
        "oil_press",
        "fennick_university",
    ];

    public IEnumerable<GalleryPage> Pages() => [GalleryPage.Scene("resort/producers", Compose, game => game.Wait(1.2))];

    private static void Compose(Scene scene)
    {
        var camera = Stage.Camera();
        camera.Get<Camera>().Size = 6;
        scene.Add(camera);
        foreach (var (index, key) in s_producers.Index())
        foreach (var isWorking in new[] { false, true })
            scene.Add(
                new Node(key)
                {
                    LocalPosition = new Vector2((index - (s_producers.Length - 1) / 2f) * PITCH, isWorking ? -5 : 0.4f),
                    LocalScale = new Vector2(0.62f),
                }.With(new AnimatedSprite { Sprite = Art.Get($"resort/buildings/{key}"), IsWorking = isWorking })
            );
    }
}
