namespace Solmira.Engine.Tests.Animation;

public sealed class TimelinePlayerTests : IDisposable
{
    private readonly Runtime m_game = new();
    private readonly Node m_node = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(WrapMode.None, 2, false)]
    [InlineData(WrapMode.Hold, 2, true)]
    [InlineData(WrapMode.Loop, 6, true)]
    public void SignalsSurviveALongFrameAndTheEndFollowsTheWrapMode(WrapMode wrap, int expected, bool staysValid)
    {
        var signals = 0;
        var player = Play(
            new TimelinePlayer(1) { Wrap = wrap, Speed = 11 }
                .Signal(0, "A")
                .Signal(0.5f, "B")
        );
        player.SignalRaised += _ => signals++;
        m_game.Step(0.25);
        Assert.Equal((expected, staysValid), (signals, player.IsValid));
    }

    [Fact]
    public void PausesItselfOnceAndReplaysFromTheFirstValues()
    {
        var player = Play(
            new TimelinePlayer().At(0, m_node.TweenAnchoredX(8, 0.25f).Ease(Ease.Linear)).PauseAt(0.125f)
        );
        m_game.Step(0.3);
        Assert.Equal((4f, false, true), (m_node.Position.X, player.IsPlaying, player.IsValid));
        player.Resume();
        m_game.Step(0.3);
        Assert.Equal((8f, false), (m_node.Position.X, player.IsValid));
        player.Play();
        Assert.Equal(0, m_node.Position.X);
    }

    [Fact]
    public void AFlightFollowsAMovingEndAndOutlivesIt()
    {
        var (start, end) = (new Node(), new Node());
        m_game.Scenes.Active.Add(start, end);
        Play(
            new TimelinePlayer().Move(
                0,
                0.5f,
                new MoveClip(m_node)
                {
                    Start = start,
                    End = end,
                    Arc = 0.25f,
                }
            )
        );
        end.Position = new(8, 0);
        m_game.Step(0.25);
        Assert.Equal(new(4, 2), m_node.Position);
        end.Destroy();
        m_game.Step(0.25);
        Assert.Equal(new(8, 0), m_node.Position);
    }

    private TimelinePlayer Play(TimelinePlayer player)
    {
        m_game.Scenes.Active.Add(m_node.With(player));
        player.Play();
        return player;
    }
}
