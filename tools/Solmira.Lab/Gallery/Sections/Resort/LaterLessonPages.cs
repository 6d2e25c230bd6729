namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Every moment at which a lesson about one of the resort's later features asks for something.</summary>
internal sealed class LaterLessonPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        LaterLessonDriving.LaterLessonNames.Select(lesson =>
            GalleryPage.Tour($"lessons/{lesson}", (game, shoot) => Play(game, lesson, shoot))
        );

    private static void Play(GameDriver game, string lesson, Action<string> shoot)
    {
        game.Load();
        game.EnterResort();
        game.GrowFor(lesson);
        game.RewardLesson(lesson);
        var number = 0;
        game.FollowLessons(beforeMove: () =>
        {
            // A hand is halfway by then.
            game.Wait(1.4);
            shoot($"{++number:00}");
        });
        game.Wait(1);
        shoot("after");
    }
}
