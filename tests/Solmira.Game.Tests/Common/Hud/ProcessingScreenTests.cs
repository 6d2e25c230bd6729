using Solmira.Common.Hud.Processing;

namespace Solmira.Game.Tests.Common.Hud;

public sealed class ProcessingScreenTests
{
    [Fact]
    public void TheDotsGoRoundUntilTheDelayIsOver()
    {
        using var game = new GameDriver(stage: Stage.Screens);
        game.Step();
        var screen = game.Resolve<ScreenManager>().GetScreen<ProcessingScreen>();
        screen.Show(game.Resolve<ProcessingScreenController.Factory>().Create(3));
        game.Wait(0.25);

        List<int> dots = [];
        for (var i = 0; i < 5; i++)
        {
            dots.Add(screen.m_text.Text.Split('<')[0].Count('.'));
            game.Wait(0.5);
        }
        Assert.Equal([0, 1, 2, 3, 0], dots);
        Assert.True(screen.IsShown());
        game.Wait(1);
        Assert.False(screen.IsShown());
    }
}
