namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Makes the resort's pages.</summary>
internal static class ResortPage
{
    /// <summary>A new resort played through several states; <c>shoot("open")</c> saves resort/NAME-open.png.</summary>
    public static GalleryPage Tour(string name, Action<GameDriver, Action<string>> play) =>
        GalleryPage.Tour(
            $"resort/{name}",
            (game, shoot) =>
            {
                game.Load();
                game.EnterResort();
                play(game, shoot);
            }
        );
}
