namespace Solmira.Game.Tests.Common.UI.Motion;

public sealed class MotionTests : IDisposable
{
    private const float FRAME = 1 / 32f;

    private readonly Runtime m_game = new();
    private readonly Node m_canvas = new Node().With(new Canvas());
    private readonly Node m_node = new();
    private readonly ShakeMotionService m_shakes = new();

    public MotionTests() => m_game.Scenes.Active.Add(m_canvas);

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(ShakeType.DEFAULT)]
    [InlineData(ShakeType.SMOOTH_DEFAULT)]
    [InlineData(ShakeType.HORIZONTAL)]
    [InlineData(ShakeType.SMOOTH_VERTICAL)]
    public void AShakeStaysInReachAndPutsTheNodeBackUnderAParentOffTheOrigin(ShakeType type)
    {
        var start = m_node.LocalPosition = new(3, 4);
        m_game.Scenes.Active.Add(new Node { LocalPosition = new(100, 50) }.Add(m_node));
        var finishes = 0;
        var info = new ShakeMotionInfo(2, 2, null, m_node, decreaseFactor: 2, 0.1f, () => finishes++);
        Run(FRAME);
        m_shakes.Shake(info, type);

        var (seconds, reach) = (0f, 0f);
        for (; m_shakes.IsShaking(info); seconds += FRAME)
        {
            reach = Math.Max(reach, Vector2.Distance(start, m_node.LocalPosition));
            Run(FRAME);
        }
        Run(0.2f);
        Assert.InRange(reach, 1, 2);
        Assert.Equal((1f, 1, start), (seconds, finishes, m_node.LocalPosition));
    }

    [Fact]
    public void StartingTwiceAndStoppingTwiceAreOnlyLogged()
    {
        var (log, finishes) = (new List<string>(), 0);
        m_game.Logged += entry => log.Add(entry.Message);
        var info = new ShakeMotionInfo(1, 1, null, m_node, finishShakeCallback: () => finishes++);
        m_shakes.Shake(info, ShakeType.DEFAULT);
        m_shakes.Shake(info, ShakeType.DEFAULT);
        m_shakes.StopShaking(info);
        m_shakes.StopShaking(info);
        Run(2);
        Assert.Equal(["Node is already shaking", "Node is not shaking"], log);
        Assert.Equal(1, finishes);
    }

    [Fact]
    public void AStoppedButtonRestsAtItsOwnSizeAndLaterPunchesAgain()
    {
        var button = new AnimatedButton();
        m_canvas.Add(m_node.With(button));
        for (var round = 0; round < 2; round++)
        {
            Run(9.9f);
            Assert.Equal(Vector2.One, m_node.LocalScale);
            Run(0.125f);
            Assert.True(m_node.LocalScale.X > 1);
            button.StopAnimation();
        }
    }

    [Fact]
    public void SiblingsThatStartTogetherAreStaggeredFromTheFirstStep()
    {
        var preset = new EasyTweenFadePreset(
            new()
            {
                EndAlpha = 1,
                Base =
                {
                    SetStartValue = true,
                    UseChildOrder = true,
                    OrderDelay = 0.25f,
                },
            }
        );
        var row = new Node().Add([
            .. Enumerable.Range(0, 3).Select(_ => new Node().With(new EasyTweenFadeComponent { Preset = preset })),
        ]);
        m_canvas.Add(row);
        Run(0.125f);
        for (var shown = 0; shown <= 3; shown++)
        {
            Assert.Equal(shown, row.FindAll<CanvasGroup>().Sum(group => group.Alpha));
            Run(0.25f);
        }
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void AMoveRestartsFromItsOriginalPlaceAndReportsOnlyInTheInterface(bool inInterface, int expected)
    {
        var completions = 0;
        var move = new EasyTweenPositionComponent
        {
            UseOriginalPosition = true,
            Data = { EndPosition = new(0, 10), Base = { Duration = 1 } },
        };
        move.Completed += () => completions++;
        m_node.AnchoredPosition = new(5, 5);
        (inInterface ? m_canvas : m_game.Scenes.Active.Root).Add(m_node.With(move));
        Run(0.5f);
        move.Animate();
        Run(1);
        Assert.Equal((new Vector2(5, 15), expected, false), (m_node.AnchoredPosition, completions, move.IsPlaying));
    }

    [Fact]
    public void AMoveInALayoutEndsWhereTheLayoutPutIt()
    {
        var slide = new EasyTweenPositionComponent
        {
            Data = { StartPosition = new(0, 100), Base = { Duration = 1, SetStartValue = true } },
        };
        var neighbour = new Node { Size = new(50) };
        m_node.Size = new(50);
        m_canvas.Add(
            new Node { Size = new(100, 50) }
                .With(new LinearLayout(Axis.Horizontal))
                .Add(neighbour, m_node.With(slide))
        );
        Run(FRAME);
        var start = m_node.AnchoredPosition;
        Run(1);
        Assert.Equal(new Vector2(0, 100), start - m_node.AnchoredPosition);
        Assert.Equal(50, Vector2.Distance(neighbour.LocalPosition, m_node.LocalPosition));
    }

    [Fact]
    public void AGroupPlaysItsWaitingTweensAndDisablingLeavesThemWhereTheyAre()
    {
        var turn = new EasyTweenRotationComponent
        {
            IsPlayOnAwake = false,
            Data =
            {
                StartRotation = 20,
                EndRotation = 40,
                Base = { Duration = 1, Ease = Ease.Linear },
            },
        };
        var group = new EasyTweenGroup();
        m_canvas.With(group).Add(m_node.With(turn));
        group.PlayWithChildren();
        Run(0.5f);
        m_node.SetActive(false);
        Run(1);
        Assert.Equal(30, m_node.LocalRotation);
    }

    private void Run(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += FRAME)
            m_game.Step(FRAME);
    }
}
