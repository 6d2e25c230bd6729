namespace Solmira.Lab.Gallery;

/// <summary>Every moment of the four lessons at which the player is asked for something.</summary>
internal sealed class LessonPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [GalleryPage.Tour("lessons/step", Play)];

    private static void Play(GameDriver game, Action<string> shoot)
    {
        game.IsNewPlayer = true;
        game.Load();
        var number = 0;
        game.FollowLessons(beforeMove: () =>
        {
            // A hand is halfway by then.
            game.Wait(1.4);
            shoot($"{++number:00}-{game.Lesson?.TutorialName}");
        });
    }
}
