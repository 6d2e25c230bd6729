using Solmira.Resort.Lessons;

namespace Solmira.Game.Tests.Journeys;

public sealed class ResortLessonJourneys
{
    [Fact]
    public void TheFirstVisitBeginsWithTheArrivalAndTheNextDoesNot()
    {
        using var game = GameDriver.Loaded();
        game.IsNewGuest = true;

        game.EnterResort();
        Assert.Equal(ArrivalLesson.NAME, game.Lesson?.TutorialName);
        game.FollowLessons();

        game.RestartInResort();
        Assert.Null(game.Lesson);
    }
}
