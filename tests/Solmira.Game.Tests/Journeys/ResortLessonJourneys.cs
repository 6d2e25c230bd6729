using Solmira.Common.Tutorial;
using Solmira.Hosting;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Lessons;
using Solmira.Resort.Lessons.Steps.Factories;
using Solmira.Resort.World.Editing.Objects;
using static Solmira.Game.Tests.Journeys.LessonChecks;

namespace Solmira.Game.Tests.Journeys;

public sealed class ResortLessonJourneys
{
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

    [Fact]
    public void TheRibbonIsNotAskedForBeforeItCanBeCut()
    {
        using var game = Arrive();
        game.FollowLessons(until: () =>
            game.Resolve<ScreenManager>().GetLastScreen()
                is DialogScreen { Controller.Key: "lesson.resort.build_ribbon" }
        );
        Assert.True(
            game.Resolve<BuildingService>().BuildingViews.First(view => view.Building!.IsUpgrading).CanViewClick()
        );
    }

    [Fact]
    public void AClickOnTheTeaThatIsToBeDraggedLeavesTheHintUp()
    {
        using var game = Arrive();
        game.FollowLessons(until: () => game.LessonStep is TryToProduceAndFailTutorialStep);
        game.Wait(1);
        Assert.True(game.Sees("Mini dialog"));

        game.Tap(game.PointedAt!.Target!);
        game.Wait(1);

        Assert.True(game.Sees("Mini dialog"));
    }

    /// <param name="hours">How long the game stays closed after each interruption.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void AnInterruptedLessonBeginsAgainWithTheResortAsItWas(int hours)
    {
        using var game = Arrive();
        foreach (var lesson in s_firstLessons)
            AssertItSurvivesEveryInterruption(game, lesson, TimeSpan.FromHours(hours));
        AssertGrounded(game);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void ClickingEverywhereEscapeAndLosingFocusStopNoLesson(int seed)
    {
        using var game = Arrive();
        FidgetThrough(game, new Random(seed));
        AssertGrounded(game);
    }

    /// <summary>The first quest once came with the resort.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABeginnerWithMintAndABegunQuestGetsThroughTheLessons(bool isPicked)
    {
        using var game = GameDriver.InResort();
        game.OpenFactory("greenhouse");
        game.QueueProducts("mint");
        if (isPicked)
        {
            game.SpeedUpFactory();
            game.Wait(1);
            game.CollectShelves();
            game.Wait(1);
        }
        var record = game.Resolve<TutorialPersistence>();
        Array.ForEach(s_firstLessons, record.RemoveTutorialFromPersistence);
        game.IsNewGuest = true;
        game.RestartInResort();
        Assert.Equal(ArrivalLesson.NAME, game.Lesson?.TutorialName);

        game.FollowLessons();

        AssertGrounded(game);
    }

    /// <summary>Level 2 then comes with a lesson's own experience, and its quest in the middle of them.</summary>
    [Fact]
    public void ABeginnerWhoIsAboutToReachLevelTwoMissesNoLesson()
    {
        using var game = GameDriver.InResort();
        game.GainXp(game.Levels.XpLeftToLevelUp - 1);
        game.IsNewGuest = true;
        game.RestartInResort();

        Assert.Superset(
            new HashSet<string> { "lesson.resort.built", "lesson.resort.made", "lesson.resort.farewell" },
            HearLessons(game)
        );

        AssertGrounded(game, level: 3);
    }

    [Theory]
    [InlineData(false, "lesson.resort.arrival")]
    [InlineData(true, "lesson.resort.arrival_after_the_ending")]
    public void TheArrivalKnowsWhetherTheBattlesStoryIsOver(bool isOver, string conversation)
    {
        using var game = GameDriver.Loaded();
        var record = game.Resolve<TutorialPersistence>();
        record.RemoveTutorialFromPersistence("story_hammock");
        if (isOver)
            record.AddCompletedTutorial("story_hammock");
        game.IsNewGuest = true;
        game.EnterResort();

        var heard = HearLessons(game, until: () => game.Lesson?.TutorialName != ArrivalLesson.NAME);

        Assert.Equal([conversation], heard);
    }

    [Fact]
    public void NoLessonOfThePlayerWhoLivesThereRunsInAVisit()
    {
        using var game = GameDriver.InResort();
        game.IsNewGuest = true;
        game.VisitShowplace();
        Assert.Equal((null, 0), (game.Lesson, game.Resolve<ScreenManager>().ScreenStackCount));
    }

    private static GameDriver Arrive(LaunchOptions? options = null)
    {
        var game = GameDriver.Loaded(options);
        game.IsNewGuest = true;
        game.EnterResort();
        Assert.Equal(ArrivalLesson.NAME, game.Lesson?.TutorialName);
        return game;
    }

    /// <returns>The conversations and hints that the player was shown.</returns>
    private static HashSet<string> HearLessons(GameDriver game, Func<bool>? until = null)
    {
        HashSet<string> heard = [];
        game.FollowLessons(
            until,
            beforeMove: () =>
            {
                if (game.Resolve<ScreenManager>().GetLastScreen() is DialogScreen { Controller.Key: var key })
                    heard.Add(key);
            }
        );
        return heard;
    }

    private static void AssertGrounded(GameDriver game, int level = 2)
    {
        AssertNothingIsHeldOrPointedAt(game);
        Assert.Empty(s_firstLessons.Except(game.Resolve<TutorialPersistence>().CompletedTutorials));
        Assert.Equal(level, game.Levels.CurrentLevel);
        Assert.Equal(["tea_house"], game.ListedQuests);
    }
}
