using Solmira.Common.Tutorial;
using Solmira.Common.Tutorial.Triggers;
using Solmira.Resort.Lessons;

namespace Solmira.Game.Tests.Common.Tutorial;

public sealed class SequencerTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AStepThatAJumpRestartsInsideItsOwnCompletionCanCompleteAgain()
    {
        var (wait, laps) = (new DelayTutorialStep(0.1f), 0);

        m_game.Learn(wait, new JumpIfTutorialStep<SignalBus>(_ => ++laps < 3, goTo: wait));

        Assert.Equal(3, laps);
    }

    [Fact]
    public void EndingATutorialEarlyLeavesItsSuccessorsConversationAndLockAlone()
    {
        m_game.Know(
            new("first", [new DialogTutorialStep("lesson.fenna"), new DebugTutorialStep("never")])
            {
                NextTutorialName = "second",
            },
            new("second", [new DialogTutorialStep("lesson.welcome")])
        );
        m_game.Tutorials.TryStartTutorial("first");
        Assert.True(m_game.Resolve<TutorialService>().IsScreenLocked(LockShowScreenTypes.BuyMissingItem));

        m_game.Lesson!.CompleteTutorialAndAllSteps();

        Assert.Equal("second", m_game.Lesson?.TutorialName);
        Assert.Contains("Dialog", m_game.OpenScreens);
        Assert.False(m_game.Resolve<ScreenManager>().AllowHideUsingEscape);
        m_game.FollowLessons();
        Assert.False(m_game.Resolve<TutorialService>().IsScreenLocked(LockShowScreenTypes.BuyMissingItem));
    }

    [Fact]
    public void OfSeveralInterruptedTutorialsOneIsResumedAndNoneOfTheOtherMode()
    {
        var saved = m_game.Resolve<TutorialPersistence>();
        var elsewhere = ArrivalLesson.NAME;
        m_game.Know(Waiting("a"), Waiting("b"));
        Array.ForEach([elsewhere, "a", "b"], saved.AddStartedTutorial);

        m_game.Tutorials.TryStartTutorial(elsewhere);
        EndLoading();
        Assert.Equal("a", m_game.Lesson?.TutorialName);
        m_game.FollowLessons();

        Assert.True(saved.IsTutorialStartedAndNotCompleted("b"));
        Assert.True(saved.IsTutorialStartedAndNotCompleted(elsewhere));
    }

    [Fact]
    public void EachLoadStartsTheFirstTriggerRowThatIsDue()
    {
        m_game.ToleratesErrors = true;
        m_game.Know(Waiting("soft"), Waiting("a"), Waiting("b"));
        var triggers = m_game.Resolve<TutorialTriggerManager>();
        triggers.Init([
            Row("soft") with
            {
                TutorialBlockingType = TutorialBlockingType.SoftTutorial,
            },
            Row("unknown"),
            Row("a"),
            Row("b"),
        ]);

        foreach (var due in (string[])["a", "b"])
        {
            EndLoading();
            Assert.Equal(due, m_game.Lesson?.TutorialName);
            m_game.FollowLessons();
        }

        Assert.Equal("Tutorial not found unknown", Assert.Single(m_game.Errors).Message);
        Assert.NotNull(triggers.GetTutorialTriggerDataForKey("soft"));

        static TutorialTriggerData Row(string key) =>
            new()
            {
                Key = key,
                TutorialKey = key,
                StartCondition = TutorialStartCondition.GameInit,
            };
    }

    [Fact]
    public void ARewardStartsItsTutorialAFrameLaterUnlessOneRunsOrItIsDone()
    {
        m_game.Know(Waiting("a"), Waiting("b"));
        Claim("a");
        Claim("b");
        Assert.Null(m_game.Lesson);

        m_game.Step(2);
        Assert.Equal("a", m_game.Lesson?.TutorialName);
        m_game.FollowLessons();
        Claim("a");
        m_game.Step(2);
        Assert.Null(m_game.Lesson);

        void Claim(string key) => m_game.Resolve<IRewardService>().Claim(new TutorialReward(key), null);
    }

    [Fact]
    public void AnUnknownLessonOrConversationHoldsNobodyUp()
    {
        m_game.ToleratesErrors = true;
        m_game.Resolve<IRewardService>().Claim(new TutorialReward("unknown"), null);
        m_game.Step(2);
        Assert.Null(m_game.Lesson);
        Assert.Equal("Tutorial not found unknown", Assert.Single(m_game.Errors).Message);

        m_game.Learn(new DialogTutorialStep("lesson.unknown"));
        Assert.False(m_game.Resolve<LockManager>().IsClickBlocked);
    }

    [Fact]
    public void ANodeThatWasAllowedTwiceEndsOnItsOwnLayer()
    {
        var locks = m_game.Resolve<LockManager>();
        var slot = new Node { Layer = "Slots" }.Add(new Node { Layer = "Buttons" }.Out(out var button));

        locks.AllowClickOnGameObjects([button, slot]);
        Assert.Equal("TutorialWorld", button.Layer);
        locks.DisallowClickOnGameObject();

        Assert.Equal(("Slots", "Buttons"), (slot.Layer, button.Layer));
    }

    [Fact]
    public void AStepBetweenTwoSignalsStartsOnceAndEndsOnTheSecond()
    {
        var (step, signals) = (new BetweenSignalsStep(), m_game.Resolve<SignalBus>());
        m_game.Teach(step);

        signals.Fire("start");
        signals.Fire("again");
        m_game.Tutorials.CompleteActiveTutorial<Version>();

        Assert.Equal(["start"], step.Starts);
        Assert.Null(m_game.Lesson);
    }

    private static Solmira.Common.Tutorial.Tutorial Waiting(string name) => new(name, [new DelayTutorialStep(1)]);

    private void EndLoading() => m_game.Resolve<SignalBus>().Fire<OnEndLoadingSignal>();

    private sealed class BetweenSignalsStep : TutorialStep<string, Version>
    {
        public List<string> Starts { get; } = [];

        protected override void OnStart(string signal) => Starts.Add(signal);
    }
}
