using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>Every moment of both modes' first lessons at which the player is asked for something.</summary>
internal sealed class LessonPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("lessons/step", Play),
            GalleryPage.Tour("lessons/retry", Lose),
            GalleryPage.Tour("lessons/resort", PlayInResort),
        ];

    private static void Play(GameDriver game, Action<string> shoot)
    {
        game.IsNewPlayer = true;
        game.Load();
        ShootEachMove(game, shoot);
        game.FightAlone();
        ShootEachMove(game, shoot);
    }

    private static void PlayInResort(GameDriver game, Action<string> shoot)
    {
        game.IsNewGuest = true;
        game.Load();
        game.EnterResort();
        ShootEachMove(game, shoot);
    }

    private static void ShootEachMove(GameDriver game, Action<string> shoot)
    {
        var number = 0;
        game.FollowLessons(beforeMove: () =>
        {
            // The pointer has come by then, and a hand is halfway.
            game.Wait(4.4);
            shoot($"{++number:00}-{game.Lesson?.TutorialName}");
        });
    }

    private static void Lose(GameDriver game, Action<string> shoot)
    {
        game.IsNewPlayer = true;
        game.Load();
        game.FollowLessons(until: () => game.Battle.RoundState is BattleState);
        game.Wait(1);
        game.Unit("glof").Fell();
        foreach (var moment in (string[])["offer", "mana"])
        {
            game.Until(() => game.IsLessonAsking);
            game.Wait(1.5);
            shoot(moment);
            game.FollowLesson();
        }
    }
}
