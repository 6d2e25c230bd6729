using Solmira.Common.Tutorial;
using Solmira.Common.UI.Placing;
using Solmira.Hosting;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Editing;
using Solmira.Resort.Editing.Objects;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.Lessons;
using Solmira.Resort.Lessons.Steps.Buildings;
using Solmira.Resort.Lessons.Steps.Items;
using Solmira.Resort.Lessons.Steps.Levels;
using Solmira.Resort.Lessons.Steps.Shop;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Shop.Construction.Screens;
using static Solmira.Game.Tests.Journeys.LessonChecks;

namespace Solmira.Game.Tests.Journeys;

public sealed class ResortLessonJourneys
{
    private static readonly string[] s_firstLessons = [.. FirstLessons.Create().Select(lesson => lesson.TutorialName)];

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void ANewcomerIsShownEveryMoveAndIsFreeWithinFourMinutes(int width, int height)
    {
        using var game = Arrive(new LaunchOptions { Size = new Int2(width, height) });
        var start = Time.UnscaledNow;

        game.FollowLessons(beforeMove: () =>
        {
            game.Wait(SECONDS_TO_THINK);
            AssertTheArrowIsOnItsTarget(game);
        });

        Assert.InRange(Time.UnscaledNow - start, 0, 240);
        AssertGrounded(game);
        Assert.True(game.Resolve<ISpeedUpManager>().Cost(SpeedUpType.BUILDING, new Duration(seconds: 600)) > 0);
        Assert.All(
            game.Resolve<BuildingService>().BuildingViews.Where(view => view.ModelKey == "bungalow"),
            view => Assert.True(((MovableObject)view.MovableObject!).IsOnOwnLand)
        );

        var appeal = game.Resolve<ResortLevelManager>().CurrentAppealXp;
        game.RestartInResort();
        AssertGrounded(game);
        Assert.Equal(appeal, game.Resolve<ResortLevelManager>().CurrentAppealXp);
    }

    [Theory]
    [InlineData("hud.build")]
    [InlineData("Buy")]
    public void AHintStandsStillBesideWhatItAsksFor(string button)
    {
        using var game = Arrive();
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == button);
        game.Wait(0.5);
        var hint = game.Find<DialogScreen>().m_minidialogScreenContainer;
        var place = hint.Position;
        Assert.True(hint.WorldRect.Inflate(240).Overlaps(FreeSpots.OnScreen(game.PointedAt!.Target!)));
        game.Wait(2);
        Assert.Equal(place, hint.Position);
    }

    [Fact]
    public void AHintStepsAsideForTheHouseThatIsMovedBelowIt()
    {
        using var game = Arrive();
        FollowTo<ConfirmBuildPositionTutorialStep>(game);
        game.Wait(1.5);
        var hint = game.Find<DialogScreen>().m_minidialogScreenContainer;
        game.Tap(new Int2((int)hint.Position.X, 205));
        game.Wait(1.5);
        Assert.False(hint.WorldRect.Overlaps(game.Resolve<WorldManager>().FieldInSight));
    }

    [Fact]
    public void TheMapStandsStillBetweenTwoFindsThatLieTogether()
    {
        using var game = Arrive();
        FollowTo<CollectItemFromGroundTutorialStep>(game);
        game.Until(() => game.PointedAt is not null);
        var (view, first) = (Camera.Main!.View, game.PointedAt!.Target!);

        game.Tap(first);
        game.Until(() => game.PointedAt is { Target: { } next } && next != first);

        Assert.Equal(view, Camera.Main!.View);
        Assert.IsType<CollectItemFromGroundTutorialStep>(game.LessonStep);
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
    public void WhateverDoesWhatALessonAsksIsAccepted()
    {
        using var game = Arrive();

        FollowTo<ClickOnShopItemTutorial>(game);
        game.Tap(game.PointedAt!.Target!.FindInParents<ShopItemView>()!.m_shopItemImage.Node);
        FollowTo<ConfirmBuildPositionTutorialStep>(game);
        var house = ((MovableObject)game.Resolve<WorldManager>().CurrentSelected!).Node;
        var before = house.Position;
        game.Tap(game.PointAt(before + new Vector2(-3, 0)));
        game.Wait(0.5);
        Assert.NotEqual(before, house.Position);
        Assert.False(game.Find<DragObjectScreen>().CanConfirm);
        Assert.False(IsArrowSeen());
        game.Tap(game.PointAt(before));
        game.Wait(0.5);
        Assert.True(IsArrowSeen());
        AssertNotScolded();

        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Ok");
        var rewards = game.Find<LevelUpScreen>().m_scrollView;
        game.Drag(rewards.Node, game.PointedAt!.Target!);
        game.Drag(rewards.Node, new Int2(300, 360));
        AssertNotScolded();

        void AssertNotScolded() => Assert.False(game.Sees("First follow the arrow"));
        bool IsArrowSeen() => game.Find<TutorialPointer>().Face.IsActive;
    }

    [Fact]
    public void WhatALessonRefusesIsGreyUntilItEnds()
    {
        using var game = Arrive();
        FollowTo<ClickOnShopTabTutorialStep>(game);
        var colourful = Pallets().Where(pallet => !IsGrey(pallet.Node)).Select(pallet => pallet.MyShopItemCategory);
        Assert.Equal([ShopItemCategory.Housing], colourful);
        Assert.True(IsGrey(Cross()));

        game.FollowLessons();
        game.CloseFactory();
        game.Visit("Build");
        Assert.DoesNotContain(Pallets(), pallet => IsGrey(pallet.Node));
        Assert.False(IsGrey(Cross()));

        List<TabButtonShopVariant> Pallets() => game.Find<ShopScreen>().Node.FindAll<TabButtonShopVariant>();
        Node Cross() => game.Find<ShopScreen>().Node.FindChild("Close")!;
        static bool IsGrey(Node control) => control.FindAll<Image>().Exists(image => image.Look is { Grey: 1 });
    }

    [Fact]
    public void ALessonAnswersTheBackKeyThatItHoldsBack()
    {
        using var game = Arrive();
        FollowTo<ClickOnShopItemTutorial>(game);
        game.Wait(1);
        game.Key(Key.Escape);
        game.Until("First follow the arrow", 1);
    }

    [Fact]
    public void ARankIsCelebratedOnceThoughTheNextLessonIsInterrupted()
    {
        using var game = Arrive();
        game.FollowLessons(until: game.Resolve<ScreenManager>().IsShown<ResortLevelUpScreen>);
        var coins = game.ResortCoins;
        FollowTo<CloseLevelUpScreenTutorialStep>(game);
        var paid = game.ResortCoins;
        Assert.True(paid > coins);

        game.RestartInResort();

        Assert.Equal(paid, game.ResortCoins);
        Assert.False(game.Resolve<ResortLevelManager>().HasRewardToCollect);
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

    /// <summary>The Tea House once had a lesson of its own.</summary>
    [Fact]
    public void ASaveFromTheMiddleOfAnEarlierLessonGoesOnWithTheNext()
    {
        using var game = GameDriver.InResort();
        var record = game.Resolve<TutorialPersistence>();
        record.RemoveTutorialFromPersistence(QuestsLesson.NAME);
        record.AddStartedTutorial("resort_making");
        game.IsNewGuest = true;
        game.RestartInResort();
        Assert.Equal(QuestsLesson.NAME, game.Lesson?.TutorialName);

        game.FollowLessons();

        AssertGrounded(game);
        Assert.False(game.BuildingOf("tea_house").IsLocked);
    }

    /// <summary>Level 2 then comes with a lesson's own experience, and its quest in the middle of them.</summary>
    [Fact]
    public void ABeginnerWhoIsAboutToReachLevelTwoMissesNoLesson()
    {
        using var game = GameDriver.InResort();
        game.GainXp(game.Levels.XpLeftToLevelUp - 1);
        game.IsNewGuest = true;
        game.RestartInResort();

        Assert.Superset(new HashSet<string> { "lesson.resort.built", "lesson.resort.quest_grow" }, HearLessons(game));

        AssertGrounded(game);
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

    private static void FollowTo<TStep>(GameDriver game)
    {
        game.FollowLessons(until: () => game.LessonStep is TStep);
        game.Wait(1);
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

    private static void AssertGrounded(GameDriver game)
    {
        AssertNothingIsHeldOrPointedAt(game);
        Assert.Empty(s_firstLessons.Except(game.Resolve<TutorialPersistence>().CompletedTutorials));
        Assert.Equal(2, game.Levels.CurrentLevel);
        Assert.Equal([FirstLessons.FIRST_QUEST], game.ListedQuests);
    }
}
