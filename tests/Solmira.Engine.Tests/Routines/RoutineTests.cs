namespace Solmira.Engine.Tests.Routines;

public sealed class RoutineTests : IDisposable
{
    private readonly Runtime m_game = new();
    private readonly Host m_host = new();

    public RoutineTests() => m_game.Scenes.Active.Add(new Node().With(m_host));

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("frame", 1)]
    [InlineData("no seconds", 1)]
    [InlineData("scaled", 8)]
    [InlineData("real", 4)]
    [InlineData("true already", 0)]
    [InlineData("nested", 5)]
    public void AWaitEndsAfterItsFramesAtHalfSpeed(string kind, int frames)
    {
        Time.Scale = 0.5f;
        var routine = m_host.StartRoutine(
            Steps(
                kind switch
                {
                    "frame" => Wait.Frame,
                    "no seconds" => Wait.Seconds(0),
                    "scaled" => Wait.Seconds(1),
                    "real" => Wait.RealSeconds(1),
                    "true already" => Wait.Until(() => true),
                    _ => Wait.For(Steps(Wait.Frames(2), Wait.For(Steps(Wait.Frames(3))))),
                }
            )
        );

        while (!routine.IsDone && Time.FrameCount < 20)
            m_game.Step(0.25);

        Assert.Equal(frames, Time.FrameCount);
    }

    [Fact]
    public void AnExceptionEndsOnlyItsRoutineAndDeactivationEndsThemAll()
    {
        var failing = m_host.StartRoutine(Steps(Wait.Frame, Wait.Until(() => throw new NotSupportedException())));
        var waiting = m_host.StartRoutine(Steps(Wait.Seconds(9)));
        m_game.Step(0.1);
        Assert.IsType<NotSupportedException>(failing.Error);
        Assert.False(waiting.IsDone);

        m_host.Node.SetActive(false);
        Assert.True(waiting.IsDone);
    }

    private static IEnumerator<Wait> Steps(params Wait[] waits) => waits.AsEnumerable().GetEnumerator();

    private sealed class Host : Component;
}
