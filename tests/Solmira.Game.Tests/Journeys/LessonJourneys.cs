using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Campaign.Lessons;
using Solmira.Campaign.Lessons.Steps.Rounds;
using Solmira.Campaign.Lessons.Steps.Shop;
using Solmira.Campaign.Lessons.Steps.Spells;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Tooltips;
using Solmira.Hosting;

namespace Solmira.Game.Tests.Journeys;

public sealed class LessonJourneys
{
    private const double SECONDS_TO_THINK = 2.5;

    private static readonly string[] s_lessons =
    [
        FirstFightLesson.NAME,
        TeamworkLesson.NAME,
        CampLesson.NAME,
        SpellLesson.NAME,
    ];

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void ANewPlayerIsShownEveryMoveAndIsFreeWithinFourMinutes(int width, int height)
    {
        using var game = GameDriver.NewPlayer(new LaunchOptions { Size = new Int2(width, height) });
        var start = Time.UnscaledNow;

        game.FollowLessons(beforeMove: ThinkAndCheck);
        Assert.InRange(Time.UnscaledNow - start, 0, 240);
        AssertFree(game, s_lessons[..^1]);

        game.FightAlone();
        game.FollowLessons(beforeMove: ThinkAndCheck);
        AssertFree(game, s_lessons);
        game.Tap("Pause");
        game.Until("Resume");
        Assert.Equal(
            s_lessons,
            game.AnalyticsEvents("tutorialEvent").Select(sent => (string?)sent["tutorialName"]).Distinct()
        );

        game.Restart();
        game.Load();
        AssertFree(game, s_lessons);
        Assert.Equal(["Map"], game.OpenScreens);
        Assert.True(game.Resolve<StagePersistence>().IsStageUnlocked("stage_fp_03"));

        void ThinkAndCheck()
        {
            game.Wait(SECONDS_TO_THINK);
            LessonChecks.AssertTheArrowIsOnItsTarget(game);
            LessonChecks.AssertTheHintLeavesTheBoardFree(game);
        }
    }

    [Fact]
    public void TheFirstHeroIsOnlySuggested()
    {
        using var game = GameDriver.NewPlayer();
        FollowTo<SuggestHeroTutorialStep>(game);
        Assert.Equal("Buy", game.PointedAt?.Target?.Name);
        game.Tap(game.Units.Enemies[0]);
        game.Wait(1);
        Assert.False(game.Sees("First follow the arrow"));

        game.Drag("Card glof", "Cell 1,3");
        game.Until(() => game.PointedAt?.Target?.Name == "Ready");
        Assert.Equal(new Int2(1, 3), game.Grid.GetNodeByUnit(game.Unit("glof"))?.Index);
    }

    [Fact]
    public void AQuickClickOnWhatIsPointedAtIsNoMistake()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Upgrade");

        game.Touch("Upgrade");
        game.Until(() => game.PointedAt?.Target?.Name == "Enhance");

        Assert.False(game.Sees("First follow the arrow"));
    }

    [Fact]
    public void TheTipOfAWonStageCanBeReadBeforeTheLessonGoesOn()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Home");
        game.Wait(1);
        game.Press("Tip");
        game.Until(game.Resolve<ScreenManager>().IsShown<TooltipGenericScreen>);
        game.Release();
        Assert.Equal("Home", game.PointedAt?.Target?.Name);
    }

    [Fact]
    public void ThePlayerChoosesWhomToUpgradeAndSpendsTheRestAtOnce()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Hero glof");
        game.Wait(0.5);
        game.Tap("Hero fenna");
        game.FollowLessons();

        game.Wait(1.5);
        game.Visit("LevelUp/Continue", "Upgrade");
        Assert.Equal(3, game.Resolve<CharacterPersistence>().GetCharacterLevel("fenna"));
    }

    [Fact]
    public void AGreyedButtonSaysWhyItIsShut()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Heroes");
        game.Wait(1);
        game.Tap(game.See().Find("Mini dialog")!.Point);
        Assert.False(game.Sees("First follow the arrow"));

        game.Tap(game.See().Find("Resort")!.Point);
        game.Until("First follow the arrow");
        Assert.Equal("Heroes", game.PointedAt?.Target?.Name);
    }

    [Fact]
    public void AGreyedButtonSaysWhyItIsShutBeforeTheArrowComes()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Home" && game.Sees("Stage 2 - Palm Path"));
        game.FollowLesson();
        game.Until(() => game.PointedAt?.Target?.Name == "Continue");
        game.FollowLesson();
        game.Until("Details");
        game.Wait(0.8);
        Assert.False(game.Find<TutorialPointer>().Face.IsActive);

        game.Tap(game.See().Find("Details")!.Point);
        game.Until("First follow the arrow", timeout: 1);
    }

    [Fact]
    public void AStarIsOnlySuggested()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Upgrade");
        game.Wait(0.5);

        game.Drag(game.Unit("glof"), "Cell 2,1");
        game.Tap(game.Units.Enemies[0]);
        Assert.IsType<SuggestHeroTutorialStep>(game.LessonStep);
        game.Tap("Ready");

        game.Until(() => game.Battle.RoundState is BattleState);
        Assert.False(game.Sees("First follow the arrow"));
        game.FollowLessons(until: () => game.Battle.RoundState is PreparationState);
    }

    [Fact]
    public void TheArrowShowsAHeroAsLongAsThereIsManaForOne()
    {
        using var game = GameDriver.NewPlayer();
        FollowToTeamwork(game);
        game.FollowLessons(until: () =>
            game.Battle.RoundState is PreparationState
            && game.Battle.BattleInfo.RoundSettings == game.Battle.CurrentStage.BattleRounds[^1]
        );

        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Ready");
        game.Drag("Cell 1,2", "Sell zone");
        game.Until(() => game.PointedAt?.Target?.Name == "Buy");
        game.FollowLessons(until: () => game.PointedAt?.Target?.Name == "Ready");

        Assert.Equal(2, game.Units.Allies.Count);
        Assert.IsType<PreparationState>(game.Battle.RoundState);
    }

    [Theory]
    [InlineData("fenna")]
    [InlineData("glof")]
    public void ALessonDoesWithoutAHeroWhomThePlayerHasSold(string hero)
    {
        using var game = GameDriver.NewPlayer();
        FollowToTeamwork(game);

        game.FollowLessons(
            until: () => game.Lesson?.TutorialName != TeamworkLesson.NAME,
            beforeMove: () =>
            {
                if (game.LessonStep is ClickOnStartRoundTutorialStep && game.Units.Allies.Count == 2)
                    game.Drag(game.Unit(hero), "Sell zone");
                game.Units.Enemies.ForEach(enemy =>
                    enemy.DecreaseCurrentStats(Stats.Health, enemy.GetCurrentStat(Stats.Health) - 1)
                );
            }
        );

        Assert.Equal(CampLesson.NAME, game.Lesson?.TutorialName);
    }

    [Fact]
    public void TheFightFreezesUnderTheSpotlightUntilTheCast()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons();
        game.FightAlone();
        FollowTo<UsePlayerSkillTutorialStep>(game);
        var (spotlight, hand, spell) = (
            game.Resolve<VignetteEffect>(),
            game.Find<TutorialPointer>().Node,
            game.PointedAt!.Target!
        );
        var (frozenAt, handBefore) = (Time.Now, hand.Position);
        Assert.Contains(
            game.PointedAt!.Destination!.Get<BattleGridNode>().NodeUnit,
            game.Resolve<BattleUnitManager>().Enemies
        );

        game.Wait(1.5);
        Assert.Equal(frozenAt, Time.Now);
        Assert.True(Vector2.Distance(handBefore, hand.Position) > 50);
        foreach (var (width, height) in new[] { (1024, 768), (2560, 1080), (1280, 720) })
        {
            game.Resize(width, height);
            game.Step(3);
            Assert.InRange(
                Vector2.Distance(spotlight.Node.ToWorld(spotlight.Hole.Center), spell.WorldRect.Center),
                0,
                1
            );
        }

        game.Drag(spell, "Pause");
        Assert.Equal(0, Time.Scale);
        game.Wait(0.5);
        game.FollowLesson();
        Assert.Equal(1, Time.Scale);
        Assert.False(spotlight.IsShown);
    }

    [Fact]
    public void TwoClicksCastTheFirstSpellAsWellAsADrag()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons();
        game.FightAlone();
        FollowTo<UsePlayerSkillTutorialStep>(game);
        game.Wait(0.5);
        var shown = game.PointedAt!;

        game.Tap(shown.Target!);
        game.Tap(shown.Destination!);

        game.Until(() => Time.Scale == 1);
        Assert.False(game.Sees("First follow the hand"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void TheFirstSpellMayBeInHandBeforeItsLessonBegins(int framesToDrop)
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons();
        game.FightAlone();
        var spell = game.Find<PlayerSkillUIItem>();
        game.Until(() => spell.IsActiveAndEnabled);
        game.Wait(1);
        game.Press("Spell fireball");
        game.MoveTo(game.Units.Enemies[0]);

        game.Until(() => spell.IsLoaded);
        game.Step(framesToDrop);
        game.Release();
        Assert.Equal(PlayerSkillUIItem.State.Loading, spell.CurrentState);
        game.FollowLessons();
        Assert.Null(game.Lesson);
    }

    [Fact]
    public void ALostRoundIsOfferedAgainMoreOftenThanTheHeartsAllow()
    {
        using var game = GameDriver.NewPlayer();
        for (var loss = 0; loss < 3; loss++)
        {
            game.FollowLessons(until: () => game.Battle.RoundState is BattleState);
            game.Wait(1);
            game.Unit("glof").Fell();
            game.Until(() => game.PointedAt is not null);
            Assert.Equal("Retry", game.PointedAt?.Target?.Name);
        }

        game.FollowLessons(until: () => game.Lesson?.TutorialName == TeamworkLesson.NAME);
        Assert.True(game.Resolve<StagePersistence>().IsStageCleared("stage_fp_01"));
    }

    [Fact]
    public void AnInterruptedLessonStartsAgainOnceAndCanBeFinished()
    {
        using var game = GameDriver.NewPlayer();
        foreach (var lesson in s_lessons)
        {
            if (lesson == SpellLesson.NAME)
                game.FightAlone();

            // Ever later, until the player gets through.
            for (var patience = 1; game.Lesson?.TutorialName == lesson; patience++)
            {
                var moves = 0;
                game.FollowLessons(
                    until: () => moves == patience || game.Lesson?.TutorialName != lesson,
                    () => moves++
                );
                if (game.Lesson?.TutorialName != lesson)
                    break;

                var (logged, level) = (game.Log.Count, LevelOfGlof());
                game.Restart();
                game.Load();
                Assert.Equal(level, LevelOfGlof());
                Assert.Single(
                    game.Log.Skip(logged),
                    entry => entry.Message.Contains("(Step 0)") && entry.Message.Contains("started")
                );
                Assert.Equal(lesson, game.Lesson?.TutorialName);
            }
        }

        AssertFree(game, s_lessons);
        Assert.Equal(2, LevelOfGlof());

        int LevelOfGlof() => game.Resolve<CharacterPersistence>().GetCharacterLevel("glof");
    }

    [Theory]
    [InlineData(null)] // Before the finish screen has opened.
    [InlineData("Home")] // On it.
    [InlineData("Continue")] // Among the prizes.
    public void AStageThatALessonHasWonStaysWonThoughTheGameEndsThere(string? button)
    {
        using var game = GameDriver.NewPlayer();
        foreach (var stage in (string[])["stage_fp_01", "stage_fp_02"])
        {
            var stages = game.Resolve<StagePersistence>();
            game.FollowLessons(until: () => stages.IsStageCleared(stage) && game.PointedAt?.Target?.Name == button);

            game.Restart();
            game.Load();

            Assert.Equal(1, game.Resolve<StagePersistence>().StageRepeatedNumber(stage));
        }

        game.FollowLessons();
        AssertFree(game, s_lessons[..^1]);
        Assert.Equal(["fenna", "glof", "pemba"], game.Resolve<CharacterPersistence>().UnlockedCharacters.Order());
        Assert.All(game.Resolve<StagePersistence>().ClearedStages.Values, wins => Assert.Equal(1, wins));
    }

    [Fact]
    public void LeavingThroughThePauseMenuStartsTheLessonAgain()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons(until: () => game.Battle.RoundState is BattleState);
        var abandoned = game.Lesson;

        game.Tap("Pause");
        game.Tap("Exit");
        game.Until(() => game.IsLoaded && game.Lesson is { } lesson && lesson != abandoned);

        FollowTo<ClickOnStartRoundTutorialStep>(game);
        Assert.Equal(FirstFightLesson.NAME, game.Lesson?.TutorialName);
    }

    [Fact]
    public void TheDialogAboutAnOutdatedSaveAnswersUnderTheLock()
    {
        using var game = GameDriver.NewPlayer();
        FollowTo<DialogTutorialStep>(game);

        game.ToleratesErrors = true;
        game.Server.MarkSaveOutdated(game.PlayerId);
        game.Resolve<TutorialPersistence>().IsDirty = true;
        game.Resolve<ScheduledSaver>().TrySaveLocalAndServer(force: true);
        game.Tap("GenericScreenNonUI/Confirm");

        game.UntilGone("GenericScreenNonUI/Confirm");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void ClickingEverywhereEscapeAndLosingFocusStopNoLesson(int seed)
    {
        using var game = GameDriver.NewPlayer();
        var random = new Random(seed);

        while (game.Lesson is not null)
        {
            game.Until(() => game.Lesson is null || game.IsLessonAsking);
            for (var click = 0; click < 12 && game.Lesson is not null; click++)
            {
                game.Tap(new Int2(random.Next(1280), random.Next(720)));
                Resume();
            }

            if (game.Lesson is null)
                break;
            game.Key(Key.Escape);
            Resume();
            game.SetFocus(false);
            game.SetFocus(true);
            game.FollowLesson();
            Assert.InRange(Time.UnscaledNow, 0, 900);
        }

        AssertFree(game, s_lessons[..^1]);

        void Resume()
        {
            if (game.Resolve<ScreenManager>().IsShown<PauseMenuViewController>())
                game.Visit("Resume");
        }
    }

    private static void FollowTo<TStep>(GameDriver game)
    {
        game.FollowLessons(until: () => game.LessonStep is TStep);
        game.Wait(0.5);
    }

    /// <summary>To where the second stage asks for its archer.</summary>
    private static void FollowToTeamwork(GameDriver game)
    {
        game.FollowLessons(until: () =>
            game.Lesson?.TutorialName == TeamworkLesson.NAME && game.LessonStep is SuggestHeroTutorialStep
        );
        game.Wait(0.5);
    }

    private static void AssertFree(GameDriver game, string[] lessons)
    {
        Assert.Equal(lessons, game.Resolve<TutorialPersistence>().CompletedTutorials.ToList());
        LessonChecks.AssertNothingIsHeldOrPointedAt(game);
        Assert.False(game.Battle.TutorialMode);
        Assert.False(game.Resolve<BattleShopManager>().IsSellLocked);
        Assert.False(game.Resolve<UnitSelectionManager>().IsUnitSelectionBlocked);
        Assert.True(game.Resolve<UnitStatusInfoViewManager>().IsViewEnabled);
    }
}
