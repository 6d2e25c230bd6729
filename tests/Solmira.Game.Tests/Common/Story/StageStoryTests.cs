using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.Tutorial;

namespace Solmira.Game.Tests.Common.Story;

/// <summary>The story as the stages' rewards tell it.</summary>
public sealed class StageStoryTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();
    private readonly List<string> m_told = [];

    private bool IsSummer => m_game.Find<MapContainer>().m_summer.IsActiveSelf;

    public StageStoryTests() => TakeNotes();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("NextStage", "Start")]
    [InlineData("FinishBattleScreen/Home", "Play")]
    public void TheFirstBossIsFollowedByItsUnlocksATitleCardAndTalk(string wayOn, string nextMove)
    {
        Win(5, "story_abdication");
        m_game.Visit(wayOn);
        while (m_game.Resolve<ScreenManager>().IsShown<UnlockEventScreen>())
        {
            Assert.Empty(m_told);
            m_game.Tap("UnlockEventScreen/Continue");
            m_game.Wait(0.5);
        }

        Assert.True(m_game.Sees("Chapter Two"));
        Assert.False(m_game.Resolve<CurrencyHUD>().IsVisible);
        Assert.False(m_game.Sees("Onward"));
        m_game.Key(Key.Escape);
        m_game.Until("Onward", timeout: 1);
        m_game.Key(Key.Escape);
        m_game.UntilGone("Onward", timeout: 2);
        HearAll();

        Assert.Equal(["act_2", "story.abdication", "story.horoscope"], m_told);
        Assert.False(m_game.Resolve<TutorialManager>().HasActiveTutorial);
        m_game.Tap(nextMove);
    }

    [Fact]
    public void AHeroWonAtTheEndOfAFullTeamsStageIsPointedOutAfterTheTalk()
    {
        m_game.UnlockHeroes("fenna", "pemba", "marlo", "skulk");
        Win(5, "story_abdication");
        m_game.Visit("NextStage");
        while (m_game.Resolve<ScreenManager>().IsShown<UnlockEventScreen>())
            m_game.Visit("UnlockEventScreen/Continue");
        HearAll();
        m_game.Wait(5);
        Assert.True(m_game.Sees("To bring Arcila, click a hero and press Replace"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALookAtTheHeroesFromTheFinishScreenShowsWhatHasBeenWonAndLeavesTheStoryForLater(bool quits)
    {
        Win(5, "story_abdication");
        m_game.Visit("Heroes");
        while (m_game.Resolve<ScreenManager>().IsShown<UnlockEventScreen>())
            m_game.Visit("UnlockEventScreen/Continue");
        Assert.Equal(["FinishBattle", "CharacterList"], m_game.OpenScreens);
        Assert.True(m_game.Sees("CharacterListScreen/Hero arcila"));
        Assert.Empty(m_told);

        var coins = m_game.Coins;
        if (quits)
        {
            m_game.IsNewPlayer = true;
            m_game.Restart();
            m_game.Load();
            TakeNotes();
        }
        else
            m_game.Visit("CharacterListScreen/Back", "FinishBattleScreen/Home");
        Assert.Equal(["Map", "Act"], m_game.OpenScreens);
        HearAll();
        Assert.Equal((coins, 2), (m_game.Coins, m_told.Count(key => key.StartsWith("story."))));
    }

    [Theory]
    [InlineData("To the map")]
    [InlineData("FinishBattleScreen/Home")]
    public void AnArrowShowsTheWayToTheResortAndWaitsForNoMoreThanAPress(string wayOn)
    {
        Win(3, "story_lifeguard");
        m_game.Visit(wayOn);
        Assert.Equal("Map", m_game.OpenScreens[0]);
        m_game.Visit("Continue", "Continue");
        HearAll();
        Assert.Equal("Resort", m_game.PointedAt?.Target?.Name);

        m_game.Tap("Resort");
        m_game.Until(() => m_game.IsInResort);
        Assert.True(m_game.Resolve<TutorialPersistence>().IsTutorialCompleted("story_lifeguard"));
    }

    [Fact]
    public void APlayerWhoHasBeenInTheResortIsShownNoWayThere()
    {
        m_game.Resolve<TutorialPersistence>().AddStartedTutorial("resort_arrival");
        Win(3, "story_lifeguard");
        m_game.Visit("To the map", "Continue", "Continue");
        HearAll();
        Assert.Equal(["story.lifeguard"], m_told);
        Assert.Null(m_game.PointedAt);
        Assert.Null(m_game.Lesson);
    }

    [Fact]
    public void EscapeClosesANewHerosDetailsWhileTheStoryWaitsButNotTheStory()
    {
        m_game.GiveCoins(5000);
        Win(3, "story_lifeguard");
        m_game.Visit("FinishBattleScreen/Home", "Continue", "Details", "All stats");
        Assert.NotNull(m_game.Lesson);
        Escape();
        m_game.Visit("Upgrade");
        m_game.Until("CharacterDetailScreen/Continue");
        Assert.Equal(["CharacterDetail", "UnlockEvent", "Dialog", "Dialog"], [Escape(), Escape(), Escape(), Escape()]);

        string Escape()
        {
            m_game.Key(Key.Escape);
            m_game.Wait(1);
            return m_game.OpenScreens[^1];
        }
    }

    [Theory]
    [InlineData("NextStage")]
    [InlineData("FinishBattleScreen/Home")]
    public void TheLastBossIsFollowedByTheEndingAndASummerInWhichTheGameGoesOn(string wayOn)
    {
        var camera = Camera.Main!;
        Win(10, "story_hammock");
        m_game.Visit(wayOn);
        Assert.Equal(["Map", "Act"], m_game.OpenScreens);
        Assert.True(m_game.Find<MapScreen>().m_curtain.IsActive);
        Assert.False(camera.Node.IsActive);
        Assert.False(IsSummer);

        HearAll();

        Assert.Equal(["ending_cinematic", "story.hammock"], m_told);
        Assert.Equal(["Map"], m_game.OpenScreens);
        Assert.Same(camera, Camera.Main);
        Assert.True(IsSummer);

        m_game.Restart();
        m_game.Load();
        Assert.True(IsSummer);
    }

    [Fact]
    public void AnInterruptedEpisodeIsToldAtTheNextStart()
    {
        Win(6, "story_warning");
        m_game.Visit("FinishBattleScreen/Home");

        m_game.IsNewPlayer = true;
        m_game.Restart();
        m_game.Load();
        TakeNotes();
        HearAll();

        Assert.Equal(["story.warning"], m_told);
        m_game.Tap("Play");
    }

    [Fact]
    public void QuittingOnTheLastFinishScreenDoesNotLoseTheEnding()
    {
        Win(10, "story_hammock");

        m_game.Restart();
        m_game.Load();

        Assert.Equal(["Map", "Act"], m_game.OpenScreens);
        HearAll();
        m_game.Tap("Play");
    }

    [Fact]
    public void QuittingOnAFinishScreenPutsItsUnlocksOffToTheNextStartBeforeTheStory()
    {
        Win(5, "story_abdication");

        m_game.IsNewPlayer = true;
        m_game.Restart();
        m_game.Load();
        TakeNotes();

        m_game.Visit("UnlockEventScreen/Continue");
        m_game.Until("Arcila", timeout: 3);
        Assert.Empty(m_told);
        m_game.Visit("UnlockEventScreen/Continue");
        HearAll();
        Assert.Equal(["act_2", "story.abdication", "story.horoscope"], m_told);
    }

    [Theory]
    [InlineData(5, "story_abdication", "act_2")]
    [InlineData(10, "story_hammock", "ending_cinematic")]
    public void AnActThatWasWaitingOrPlayingIsShownOnceAtTheNextStartBeforeItsTalk(
        int stage,
        string episode,
        string act
    )
    {
        Win(stage, episode);
        m_game.Visit("FinishBattleScreen/Home");

        m_game.IsNewPlayer = true;
        m_game.Restart();
        m_game.Load();
        m_game.Wait(2);
        Assert.Equal(["Map", "Act"], m_game.OpenScreens);
        Assert.Equal(act, m_game.Find<ActScreen>().ActKey);
        HearAll();
        Assert.True(m_game.Resolve<TutorialManager>().IsAlreadyDone(episode));

        m_game.Restart();
        m_game.Load();
        Assert.Equal(["Map"], m_game.OpenScreens);
    }

    [Fact]
    public void AClickBringsTheButtonOfATitleCardAtOnce()
    {
        m_game.Resolve<IRewardService>().Claim(new ActReward { ActKey = "act_3" }, null);
        m_game.Wait(0.2);

        m_game.Tap(new Int2(200, 200));

        Assert.True(m_game.Find<ActScreenGroup>().m_confirmButton.Node.IsActive);
    }

    [Fact]
    public void AnActWithoutContentClosesByItself()
    {
        m_game.ToleratesErrors = true;

        m_game.Resolve<IRewardService>().Claim(new ActReward { ActKey = "Lost_Cinematic" }, null);
        m_game.Wait(1);

        Assert.Equal(["Map"], m_game.OpenScreens);
        Assert.Equal("There is no act screen group model for Lost_Cinematic!", Assert.Single(m_game.Errors).Message);
    }

    [Fact]
    public void AnActThatFailsToComeDoesNotLeaveTheMapInTheDark()
    {
        m_game.Resolve<StagePersistence>().SetUntoldStage("stage_fp_05");
        m_game.Visit("Play", "Back");
        var curtain = m_game.Find<MapScreen>().m_curtain;
        Assert.True(curtain.IsActive);

        m_game.Until(() => !curtain.IsActive, 4);

        m_game.Tap("Play");
    }

    private void TakeNotes()
    {
        var signals = m_game.Resolve<SignalBus>();
        signals.Subscribe<OnNarrativeEventStartedSignal>(act => m_told.Add(act.NarrativeKey));
        signals.Subscribe<OnScreenBeforeHideSignal>(signal =>
        {
            if (signal.Screen is DialogScreen conversation)
                m_told.Add(conversation.Controller.Key);
        });
    }

    private void Win(int stage, string episode)
    {
        m_game.Resolve<TutorialPersistence>().RemoveTutorialFromPersistence(episode);
        m_game.ClearStages(stage - 1);
        m_game.StartStage($"stage_fp_{stage:00}");
        m_game.DecideStage(isWon: true);
    }

    private void HearAll() => m_game.Until(() => !m_game.FollowStory());
}
