namespace Solmira.Engine.Tests.Tweens;

public sealed class TweenTests : IDisposable
{
    private readonly Runtime m_game = new();
    private readonly Node m_node = new();

    public TweenTests() => m_game.Scenes.Active.Add(m_node);

    private float X => m_node.Position.X;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void EveryEaseButTheStepIsContinuous()
    {
        foreach (var ease in Enum.GetValues<Ease>().Except([Ease.Step]))
        {
            for (var t = 0f; t <= 1; t += 0.001f)
                Assert.True(Math.Abs(ease.Evaluate(t + 0.001f) - ease.Evaluate(t)) < 0.05f, $"{ease} jumps at {t}");
        }
    }

    [Fact]
    public void ACurvePassesThroughItsKeysWithoutOvershooting()
    {
        var curve = new AnimationCurve((0, 0), (0.2f, 1), (0.8f, 1), (1, 0.5f));
        Assert.Equal([0, 1, 1, 0.5f], new[] { -1, 0.2f, 0.5f, 2 }.Select(curve.Evaluate));
        Assert.InRange(curve.Evaluate(0.1f), 0.5f, 1);
    }

    [Fact]
    public void ReadsItsStartAfterTheDelayAndCompletesOnce()
    {
        var completions = 0;
        var tween = m_node.TweenAnchoredX(20, 0.5f).Ease(Ease.Linear).Delay(0.5f);
        m_game.Step(0.25);
        m_node.Position = new(10, 0);
        tween.OnComplete(() => completions++);
        Step(2);
        Assert.Equal(15, X);
        Step(4);
        Assert.Equal((20f, 1, false), (X, completions, Tween.IsTweening(m_node)));
    }

    [Fact]
    public void TheGlobalScaleHoldsOnlyTweensThatFollowTheGamesTime()
    {
        var other = new Node();
        m_game.Scenes.Active.Add(other);
        m_node.TweenAnchoredX(10, 1).Ease(Ease.Linear);
        Tween.AreUnscaledByDefault = true;
        other.TweenAnchoredX(10, 1).Ease(Ease.Linear);
        Tween.TimeScale = 0;
        Step(2);
        Assert.Equal((0f, 5f), (X, other.Position.X));

        Tween.TimeScale = 0.5f;
        Step(2);
        Assert.Equal((2.5f, 10f), (X, other.Position.X));
    }

    [Theory]
    [InlineData(LoopType.Restart, 2, 8)]
    [InlineData(LoopType.BackAndForth, 6, 0)]
    [InlineData(LoopType.Incremental, 10, 16)]
    public void LoopsFollowTheirType(LoopType type, float inSecondPass, float atEnd)
    {
        m_node.TweenAnchoredX(8, 1).Ease(Ease.Linear).Loops(2, type);
        Step(5);
        Assert.Equal(inSecondPass, X);
        Step(5);
        Assert.Equal(atEnd, X);
    }

    [Fact]
    public void OnlyUnscaledTweensRunWhileTimeStandsStill()
    {
        Time.Scale = 0;
        var calls = new List<string>();
        Tween.After(0.1f, () => calls.Add("scaled"));
        Tween.After(0.1f, () => calls.Add("real")).Unscaled();
        Tween.After(0.1f, () => calls.Add("cancelled")).Unscaled().For("id");
        Tween.KillAll("id");
        Step(1);
        Assert.Equal(["real"], calls);
    }

    [Fact]
    public void RunsOnAnInactiveNodeAndDiesSilentlyWithIt()
    {
        var tween = m_node.TweenAnchoredX(4, 1).Ease(Ease.Linear).OnComplete(() => Assert.Fail("completed"));
        m_node.SetActive(false);
        Step(1);
        Assert.Equal(1, X);
        m_node.Destroy();
        tween.Complete();
        Assert.False(tween.IsAlive);
    }

    [Fact]
    public void ASequenceSkipsNothingInALongFrame()
    {
        var seen = new List<float>();
        Tween
            .Sequence(
                m_node.TweenAnchoredX(5, 0.03f),
                Tween.Call(() => seen.Add(X)),
                m_node.TweenAnchoredX(9, 0.04f),
                Tween.Call(() => seen.Add(X))
            )
            .Loops(3);
        Step(1);
        Assert.Equal([5, 9, 5, 9, 5, 9], seen);
    }

    [Fact]
    public void ASequencePlaysBackwards()
    {
        Tween
            .Sequence(
                m_node.TweenAnchoredX(4, 0.5f).Ease(Ease.Linear),
                m_node.TweenAnchoredX(12, 0.5f).Ease(Ease.Linear)
            )
            .Loops(2, LoopType.BackAndForth);
        Assert.Equal([2, 4, 8, 12, 8, 4, 2, 0], Trace(8));
    }

    [Fact]
    public void OverlappingPunchesAndShakesEndAtRest()
    {
        for (var i = 0; i < 3; i++)
        {
            m_node.PunchScale(0.5f, 0.4f);
            m_node.ShakePosition(new(10, 10), 0.4f);
            m_game.Step(0.05);
            Assert.True(m_node.LocalScale.X > 1 && X != 0);
        }
        Step(2);
        Assert.Equal((Vector2.One, Vector2.Zero), (m_node.LocalScale, m_node.Position));
    }

    [Fact]
    public void APathPassesThroughItsPoints()
    {
        m_node.TweenPath([new(5, 5), new(10, 0)], 0.5f).Ease(Ease.Linear);
        Step(1);
        Assert.True(Vector2.Distance(new(5, 5), m_node.Position) < 0.01f);
        Step(1);
        Assert.Equal(new(10, 0), m_node.Position);
    }

    [Fact]
    public void AThrowingCallbackEndsOnlyItsOwnTween()
    {
        var errors = 0;
        m_game.Logged += _ => errors++;
        Tween.Value(0, 1, 1, _ => throw new InvalidOperationException());
        m_node.TweenAnchoredX(3, 0.5f).UpdateIn(UpdateType.Fixed);
        Step(3);
        Assert.Equal((1, 3f), (errors, X));
    }

    private void Step(int quarterSeconds) => Trace(quarterSeconds);

    private List<float> Trace(int quarterSeconds)
    {
        var trace = new List<float>();
        for (var i = 0; i < quarterSeconds; i++)
        {
            m_game.Step(0.25);
            trace.Add(X);
        }
        return trace;
    }
}
