using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Hud;

namespace Solmira.Game.Tests.Campaign.Battle.Interstitials;

public sealed class InterstitialTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ANewEnemyAndThenANewModifierGetOneCardEachAndNoneOnAReplay()
    {
        var plan = new FightPlan([], [new("grunt", 5, 1), new("grunt", 5, 3)])
        {
            Modifiers = [new("Rock", 4, 0), new("Rock", 4, 4), new("EnergyBoost", 4, 2)],
        };
        m_game.StartStage(plan.ToStage());
        m_game.Until("New enemy!");
        m_game.Tap("Got it");
        m_game.Until("New on the board!");
        m_game.Wait(0.5);
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        m_game.Tap("Got it");
        m_game.UntilState<PreparationState>();

        m_game.Restart();
        m_game.Load();
        m_game.StartStage(plan.ToStage());
        m_game.Wait(2.5);
        Assert.IsType<PreparationState>(m_game.Battle.RoundState);
    }

    [Fact]
    public void TheBackKeyClosesTheCardInTheFirstLessonToo()
    {
        using var newcomer = GameDriver.NewPlayer();
        newcomer.FollowLessons(until: () => newcomer.Sees("New enemy!"));
        newcomer.Wait(1);
        newcomer.Key(Key.Escape);
        newcomer.UntilGone("New enemy!", timeout: 1);
        Assert.False(newcomer.Resolve<ScreenManager>().IsShown<PauseMenuViewController>());
    }

    [Fact]
    public void TheBackKeyClosesAPauseBeforeTheCardThatOpenedUnderItInTheSameFrame()
    {
        m_game.SetUpFight(new([], [new("grunt", 5, 1)]));
        var pause = m_game.Resolve<ScreenManager>().GetScreen<PauseMenuViewController>();
        pause.TogglePause();
        m_game.Resolve<BattleInterstitialService>().ShowInterstitialScreenForModifier("Bomb");
        m_game.Wait(1);

        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.False(pause.IsShown());
        Assert.True(m_game.Sees("Got it"));

        m_game.Key(Key.Escape);
        m_game.UntilGone("Got it", timeout: 1);
        Assert.False(pause.IsShown());
    }

    [Fact]
    public void ACardWithoutAPictureClosesItselfAndTheNextOneStays()
    {
        var cards = m_game.Resolve<BattleInterstitialService>();
        cards.ShowInterstitialScreenForModifier("Quicksand");
        m_game.Wait(2);
        Assert.False(m_game.Sees("Got it"));
        Assert.False(cards.CanShowObject("quicksand"));

        cards.ShowInterstitialScreenForModifier("Bomb");
        m_game.Wait(2);
        Assert.True(m_game.Sees("Got it"));

        cards.SetInterstitialExclusiveForcedFor("Bomb");
        Assert.Equal((true, false), (cards.CanShowObject("Bomb"), cards.CanShowObject("Rock")));
        cards.UnlockInterstitials();
        Assert.Equal((false, true), (cards.CanShowObject("Bomb"), cards.CanShowObject("Rock")));
    }
}
