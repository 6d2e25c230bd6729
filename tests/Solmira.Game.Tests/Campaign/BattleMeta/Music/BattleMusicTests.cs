using Solmira.Engine.Audio;

namespace Solmira.Game.Tests.Campaign.BattleMeta.Music;

public sealed class BattleMusicTests
{
    [Fact]
    public void TheMusicFollowsTheStageThroughSilence()
    {
        using var game = GameDriver.Loaded();
        var source = game.Find<AudioSource>();
        var mixer = game.Runtime.Get<AudioMixer>();
        var plan = new FightPlan([new("glof", 3, 2)], [new("boss_klak", 4, 2)]) { Rounds = 2, EnemyHealth = 0.001f };
        ExpectSwitchTo("menu");

        game.SetUpFight(plan);
        Assert.Equal("battle", source.Clip!.Name);
        game.Ready();
        game.FinishRound();
        ExpectSwitchTo("boss");

        game.UntilPreparation();
        game.Ready();
        game.Unit("glof").Fell();
        game.FinishRound();
        game.Visit("Retry");
        game.Wait(2);
        Assert.Equal("boss", source.Clip.Name);

        // The map has its own music, by whichever way it is reached.
        game.DecideStage(isWon: true);
        game.Visit("NextStage", "Continue");
        game.Tap("Back");
        ExpectSwitchTo("menu");
        game.SetUpFight(plan with { Enemies = [new("grunt", 4, 2)] });
        Assert.Equal("battle", source.Clip.Name);

        void ExpectSwitchTo(string clip)
        {
            game.Until(() => source.Clip?.Name == clip);
            Assert.InRange(mixer.VolumeMaster, -80, -70);
            game.Until(() => mixer.VolumeMaster == 0);
        }
    }
}
