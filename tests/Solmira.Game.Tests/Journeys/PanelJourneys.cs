using Solmira.Campaign.Battle.Progress;
using Solmira.Common.Tutorial;
using Solmira.Hosting;

namespace Solmira.Game.Tests.Journeys;

/// <summary>The tester's panel, worked by hand in both modes.</summary>
public sealed partial class PanelJourneys
{
    private static readonly LaunchOptions s_tester = new() { IsTester = true };

    [Fact]
    public void OnlyATesterOpensItAndTheGameBeneathGetsNoInput()
    {
        using (var player = GameDriver.Loaded())
        {
            player.Key(Key.F1);
            Assert.False(player.Sees("Tester's panel") || player.Sees("DebugTrigger") || player.Sees("DebugLabel"));
        }

        using var game = GameDriver.Loaded(s_tester);
        Assert.True(game.Sees("Tester"));
        game.Panel.SetAccessCode($"{Time.DeviceLocalNow:ddMM}");
        game.Tap("DebugTrigger");
        game.Type("9999");
        Assert.False(game.Panel.IsShown);
        game.Key(Key.Escape);
        game.Key(Key.Escape);
        game.OpenPanel();

        game.Tap(new Int2(500, 20));
        game.Tap(new Int2(20, 700));
        game.Key(Key.Escape);

        Assert.False(game.Panel.IsShown);
        Assert.Equal(["Map"], game.OpenScreens);
        game.Key(Key.F1);
        Assert.True(game.Panel.IsShown);
    }

    [Fact]
    public void AFoldedCategoryStaysFoldedAndPinnedOptionsComeFirst()
    {
        using var game = GameDriver.Loaded(s_tester);
        game.OpenPanel();
        game.Tap("Pinning");
        game.Tap("Auto-Chess -");
        game.Tap("LoadAutoChess/Pin");
        game.Tap("Pinning");
        Assert.True(game.Sees("Pinned/Grid/LoadAutoChess"));
        game.Tap("Auto-Chess -");
        Assert.False(game.Sees("Auto-Chess/Grid/LoadAutoChess"));

        game.Restart();
        game.Load();
        game.OpenPanel();

        Assert.True(game.Sees("Auto-Chess +"));
        Assert.False(game.Sees("LoadAutoChess"));
        game.Tap("Auto-Chess +");
        Assert.True(game.Sees("LoadAutoChess"));
    }

    [Fact]
    public void StagesOpenAndTimeSlowsInTheCampaign()
    {
        using var game = GameDriver.Loaded(s_tester);
        game.Use("UnlockNextStage");
        game.Key(Key.Escape);
        game.Until("Continue");
        game.Tap("Continue");
        var stages = game.Resolve<StagePersistence>();
        Assert.Equal((true, 2), (stages.IsStageCleared("stage_fp_01"), stages.UnlockedStages.Count));
        game.Until("Palm Path");

        game.Enter("GlobalTimeScale", "0.5");
        game.Enter("TweenTimeScale", "0.3");
        Assert.Equal((0.5f, 0.3f), (Time.Scale, Tween.TimeScale));
        game.Enter("TweenTimeScale", "1");
        game.Enter("GlobalTimeScale", "fast");
        game.Use("LoadAutoChess");
        game.Key(Key.Escape);
        game.Until(() => game.IsInBattleMode);
        Assert.Equal(0.5f, Time.Scale);
        game.Enter("GlobalTimeScale", "1");

        game.Use("ShowCharacterUnlockScreen");
        game.Key(Key.Escape);
        game.Until("Glof");
    }

    [Fact]
    public void LessonsAreSkippedResetAndStarted()
    {
        using var game = GameDriver.NewPlayer(s_tester);
        var lesson = game.Lesson!.TutorialName;
        game.Use("SkipTutorial");
        Assert.NotEqual(lesson, game.Lesson?.TutorialName);
        Assert.True(game.Resolve<TutorialPersistence>().IsTutorialCompleted(lesson));

        game.Use("SkipAllTutorials");
        Assert.Null(game.Lesson);
        game.Enter("TutorialKey", lesson);
        game.Use("ResetTutorial");
        game.UseAndLoad("Reload");
        game.Until(() => game.Lesson?.TutorialName == lesson);
        game.Use("SkipTutorial");
        game.Use("ResetTutorial");
        game.Use("StartTutorial");
        Assert.Equal(lesson, game.Lesson?.TutorialName);

        game.Use("SkipAllTutorials");
        game.Wait(1);
        game.Restart();
        game.Load();
        game.Wait(2);
        Assert.Null(game.Lesson);
    }
}
