namespace Solmira.Engine.Tests.Animation;

public sealed class AnimatorTests
{
    [Fact]
    public void ATriggerReplacesTheRunningClipAndLeadsOnToTheNextState()
    {
        using var game = new Runtime();
        var node = new Node();
        var animator = new Animator { DefaultState = "Idle", Unscaled = true }
            .Clip("Idle", () => node.TweenRotation(360, 1).Loops())
            .Clip("Show", () => node.TweenScale(1, 0.4f).From(0), then: "Idle");
        game.Scenes.Active.Add(node.With(animator));
        Time.Scale = 0;

        animator.SetTrigger("Show");
        animator.SetTrigger("Unknown");
        Assert.Equal(("Show", 0.4f, Vector2.Zero), (animator.CurrentState, animator.CurrentLength, node.LocalScale));

        game.Step(0.25);
        game.Step(0.25);
        Assert.Equal(("Idle", Vector2.One, 0f), (animator.CurrentState, node.LocalScale, node.LocalRotation));
    }
}
