using Solmira.Driving.Stages.Preview;

namespace Solmira.Game.Tests.Driving;

public sealed class PreviewSceneTests
{
    [Fact]
    public void TheKeysWorkAndTheMeasuredDamageIsTheExpected()
    {
        using var game = new GameDriver(stage: PreviewScene.Compose);
        game.Step();

        game.Key(Key.Digit1);
        game.Key(Key.Space);
        Assert.Equal(0.1f, Time.Scale);
        game.Key(Key.Space);
        game.Wait(34);

        Assert.Superset(
            new HashSet<string>
            {
                "STATE CHANGE - Attack",
                "Amount of damage done: 500",
                "Amount of damage expected: 500",
            },
            game.Log.Select(entry => entry.Message).ToHashSet()
        );
    }
}
