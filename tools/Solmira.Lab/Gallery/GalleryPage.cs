namespace Solmira.Lab.Gallery;

/// <summary>A picture, or a series of them, in the gallery. Pages are made side by side, each in a game of its own.</summary>
/// <param name="Name">The file's path in the gallery, without ".png": "battle/retry".</param>
internal sealed record GalleryPage(string Name, Action<Studio> Make)
{
    /// <summary>A template on an otherwise empty canvas, with the project's services and the English texts.</summary>
    /// <param name="pose">Taps, hovers or waits before the picture is taken.</param>
    public static GalleryPage Template(string name, Func<Node> template, Action<GameDriver>? pose = null) =>
        Scene(name, scene => scene.Add(Stage.Camera(), Stage.Canvas().Add(template())), pose);

    /// <summary>A scene of the page's own making, for what needs installers or stands in the world.</summary>
    public static GalleryPage Scene(string name, Action<Scene> compose, Action<GameDriver>? pose = null) =>
        new(
            name,
            studio =>
            {
                using var game = new GameDriver(new LaunchOptions { Size = studio.Size }, Stage.LoadTexts + compose);
                game.Wait(1);
                pose?.Invoke(game);
                game.Shot(studio.PathFor());
                game.Quit();
            }
        );

    /// <summary>The real game from its first start, played to one state.</summary>
    public static GalleryPage Game(string name, Action<GameDriver> play) =>
        Tour(
            name,
            (game, shoot) =>
            {
                play(game);
                shoot("");
            }
        );

    /// <summary>The real game played through several states; <c>shoot("map")</c> saves NAME-map.png.</summary>
    public static GalleryPage Tour(string name, Action<GameDriver, Action<string>> play) =>
        new(
            name,
            studio =>
            {
                using var game = new GameDriver(new LaunchOptions { Size = studio.Size });
                play(game, suffix => game.Shot(studio.PathFor(suffix)));
                game.Quit();
            }
        );
}
