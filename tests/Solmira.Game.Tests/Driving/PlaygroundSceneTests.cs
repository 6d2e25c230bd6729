using QuenbyAssetPlayground;
using Solmira.Driving.Stages.Playground;

namespace Solmira.Game.Tests.Driving;

public sealed class PlaygroundSceneTests
{
    [Fact]
    public void EachTestLogsItsEventsOnceMoreForEachPressOfA()
    {
        using var game = new GameDriver(stage: PlaygroundScene.Compose) { ToleratesErrors = true };
        game.Step();
        Assert.Equal((2, 1), (Count("ERROR TEST"), game.Errors.Count));

        game.Tap("Attack");
        game.Wait(2);
        Assert.Equal((1, 0, 1, 1), Heard());
        game.Key(Key.A);
        game.Key(Key.A);
        game.Tap("Skill");
        game.Wait(2);
        Assert.Equal((1 + 3, 3, 1 + 3, 1), Heard());

        game.Tap("Blue scarf");
        Assert.Equal("Hero_2", game.Find<Character>().SkeletonAnim.Skin);

        (int, int, int, int) Heard() =>
            (
                Count("ALL EVENTS CALLBACK"),
                Count("The Animation key trigged is: Damage"),
                Count("origin animation is trigged"),
                Count("YOU SHOULD KNOW WHO AM I")
            );

        int Count(string words) => game.Log.Count(entry => entry.Message.Contains(words));
    }
}
