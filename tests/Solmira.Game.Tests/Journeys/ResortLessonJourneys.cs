using Solmira.Common.Tutorial;
using Solmira.Hosting;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Lessons;
using Solmira.Resort.World.Editing.Objects;
using static Solmira.Game.Tests.Journeys.LessonChecks;

namespace Solmira.Game.Tests.Journeys;

public sealed class ResortLessonJourneys
{
    private const double SECONDS_TO_THINK = 2.5;

    private static readonly string[] s_firstLessons = [.. FirstLessons.Create().Select(lesson => lesson.TutorialName)];

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void ANewcomerIsShownEveryMoveAndIsFreeWithinSixMinutes(int width, int height)
    {
        using var game = Arrive(new LaunchOptions { Size = new Int2(width, height) });
        var start = Time.UnscaledNow;

        game.FollowLessons(beforeMove: () =>
        {
            game.Wait(SECONDS_TO_THINK);
            AssertTheArrowIsOnItsTarget(game);
        });

        Assert.InRange(Time.UnscaledNow - start, 0, 360);
        AssertGrounded(game);
        Assert.True(game.Resolve<ISpeedUpManager>().Cost(SpeedUpType.BUILDING, new Duration(seconds: 600)) > 0);
        Assert.All(
            game.Resolve<BuildingService>().BuildingViews.Where(view => view.ModelKey == "bungalow"),
            view => Assert.True(((MovableObject)view.MovableObject!).Enabled)
        );

        game.RestartInResort();
        AssertGrounded(game);
    }

    /// <param name="hours">How long the game stays closed after each interruption.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void AnInterruptedLessonBeginsAgainWithTheResortAsItWas(int hours)
    {
        using var game = Arrive();
        foreach (var lesson in s_firstLessons)
        {
            // Ever later, until the player gets through.
            for (var patience = 1; game.Lesson?.TutorialName == lesson; patience += 3)
            {
                var (moves, before) = (0, Belongings(game));
                game.FollowLessons(
                    until: () => moves == patience || game.Lesson?.TutorialName != lesson,
                    () => moves++
                );
                if (game.Lesson?.TutorialName != lesson)
                    break;
                game.RestartInResort(TimeSpan.FromHours(hours));
                Assert.Equal((lesson, before), (game.Lesson?.TutorialName, Belongings(game)));
            }
        }
        AssertGrounded(game);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void ClickingEverywhereEscapeAndLosingFocusStopNoLesson(int seed)
    {
        using var game = Arrive();
        var random = new Random(seed);
        while (game.Lesson is not null)
        {
            // Where they are free, the clicks may have opened anything.
            while (game.Lesson is not null && !game.IsLessonAsking)
            {
                if (!game.Resolve<LockManager>().IsClickBlocked)
                    game.Key(Key.Escape);
                game.Wait(0.3);
            }
            for (var click = 0; click < 8; click++)
                game.Tap(new Int2(random.Next(1280), random.Next(720)));
            game.Key(Key.Escape);
            game.SetFocus(false);
            game.SetFocus(true);
            game.FollowLesson();
            Assert.InRange(Time.UnscaledNow, 0, 900);
        }
        AssertGrounded(game);
    }

    private static GameDriver Arrive(LaunchOptions? options = null)
    {
        var game = GameDriver.Loaded(options);
        game.IsNewGuest = true;
        game.EnterResort();
        Assert.Equal(ArrivalLesson.NAME, game.Lesson?.TutorialName);
        return game;
    }

    private static string Belongings(GameDriver game) =>
        $"level {game.Levels.CurrentLevel} with {game.Levels.CurrentXp}, {game.ResortCoins} coins, {game.Gems} gems, "
        + $"{game.Amount("planks")} planks, {game.Amount("axe")} axes, {game.Amount("mint")} mint, "
        + $"{game.Amount("mint_tea")} tea, {game.Placed.Count} buildings, {game.Fixables.Count} fixables";

    private static void AssertGrounded(GameDriver game)
    {
        AssertNothingIsHeldOrPointedAt(game);
        Assert.Empty(s_firstLessons.Except(game.Resolve<TutorialPersistence>().CompletedTutorials));
        Assert.Equal(2, game.Levels.CurrentLevel);
        Assert.Equal(["tea_house"], game.ListedQuests);
    }
}
