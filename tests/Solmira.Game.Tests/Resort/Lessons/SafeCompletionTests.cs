using Solmira.Common.Tutorial;
using Solmira.Game.Tests.Common.Tutorial;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Lessons;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Quests;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Game.Tests.Resort.Lessons;

/// <summary>What the city keeps for lessons that are cut short, and for conversations outside them.</summary>
public sealed class SafeCompletionTests : IDisposable
{
    private const int ZUZU = 6;

    private readonly GameDriver m_game = GameDriver.InResort();

    private DialogService Dialogs => m_game.Resolve<DialogService>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void WhatALessonWouldHaveLeftIsMadeUpAndNothingBeyondIt()
    {
        var completion = m_game.Resolve<Container>().Create<ThirdLevel>();
        m_game.Know(
            new Solmira.Common.Tutorial.Tutorial("cut_short", [new DelayTutorialStep(0)]) { NextTutorialName = "next" },
            new Solmira.Common.Tutorial.Tutorial("next", [new DelayTutorialStep(60)])
        );

        completion.OnSafeComplete(activeNext: true);
        Assert.Equal("next", m_game.Lesson?.TutorialName);
        Assert.Equal((3, 6, 50), (m_game.Levels.CurrentLevel, m_game.Levels.CurrentXp, m_game.Amount("planks")));
        Assert.Equal(1, m_game.BuildingOf("tea_house").Level);
        Assert.True(m_game.Resolve<ActorService>().IsUnlocked(ZUZU));

        m_game.GainLevel();
        m_game.Give("planks", 5);
        completion.OnSafeComplete(activeNext: false);
        Assert.Equal((4, 0, 55), (m_game.Levels.CurrentLevel, m_game.Levels.CurrentXp, m_game.Amount("planks")));
    }

    [Fact]
    public void AFactoryIsIntroducedOnceAtEachLevelAndTheDeviceRemembers()
    {
        const string RECORD = "FACTORY_FIRST_DIALOG_KEY_5";
        var (factory, shown) = (
            m_game.Resolve<Container>().Create<FactoryScreenController>(m_game.BuildingOf("greenhouse")),
            0
        );
        for (var visit = 0; visit < 2; visit++)
            Dialogs.TryShowFactoryDialog(factory, () => shown++);
        Assert.Equal((2, "5:1"), (shown, FennickPlayerPrefs.GetString(RECORD)));

        m_game.BuildingOf("greenhouse").ForceImmediateBuildingUpgrade(2);
        Dialogs.TryShowFactoryDialog(factory, () => shown++);
        Assert.Equal((3, "5:1,2"), (shown, FennickPlayerPrefs.GetString(RECORD)));
    }

    [Fact]
    public void LandThatOpensDuringALessonIsNotGreetedAndQuestsAreAnnouncedOnce()
    {
        m_game.ToleratesErrors = true;
        m_game.Teach(new DelayTutorialStep(1));
        Dialogs.OnNeighborhoodUnlocked(new OnNeighborhoodUnlockedSignal(2));
        Assert.Empty(m_game.OpenScreens);
        Assert.Single(m_game.Errors, error => error.Message == "Neighborhood tutorial not shown");

        List<string> announced = [];
        var signals = m_game.Resolve<SignalBus>();
        signals.Subscribe<OnContinueQuestSignal>(signal => announced.Add(signal.Quest.Key));
        signals.Fire<OnShowDialogAfterLastTutorialSignal>();
        signals.Fire<OnShowDialogAfterLastTutorialSignal>();
        Assert.Equal(["first_mint"], announced);
    }

    private sealed class ThirdLevel : TavishTutorialSafeComplete
    {
        public ThirdLevel() =>
            (Level, Items, Buildings, UnlockedActors) = (new(3, 5), [new(60, 50)], [new("tea_house", 1)], [ZUZU]);

        public override void OnSafeComplete(bool activeNext)
        {
            ExecuteEnsuredActions();
            if (activeNext)
                StartNextTutorial("cut_short");
        }
    }
}
