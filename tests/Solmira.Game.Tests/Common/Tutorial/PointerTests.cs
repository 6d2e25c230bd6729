using Solmira.Common.Tutorial;

namespace Solmira.Game.Tests.Common.Tutorial;

public sealed class PointerTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APointerStandsOnAPointOfTheScreenOrTheWorldUntilItsStepCompletes(bool isWorld)
    {
        var point = new Vector2(2, 3);
        var step = new Showing(
            new(point, PointerDirection.Up, IsWorldPosition: isWorld) { AnimationPositions = [new(500)] }
        );
        m_game.Teach(step);
        m_game.Wait(1.5);

        var pointer = m_game.Find<TutorialPointer>().Node;
        AssertNear(isWorld ? Camera.Main!.WorldToScreen(point) : point, pointer.Position, 0.1f);
        step.CompleteStep();
        Assert.False(pointer.IsActive);
    }

    [Fact]
    public void APointerRestsOnThePathsFirstPointAndThenWalksEachLegInRealTime()
    {
        Vector2[] path = [new(0, 0), new(100, 0), new(100, 100)];
        m_game.Resolve<TimeScaleService>().AddTimeScaler("test", 0);
        m_game.Teach(new Showing(new(Vector2.Zero, PointerDirection.Up) { AnimationPositions = path }));
        var (pointer, start) = (m_game.Find<TutorialPointer>().Node, Time.UnscaledNow);

        (double Seconds, Vector2 Place)[] walk =
        [
            (1, path[0]),
            (1.4, new(50, 0)),
            (2.1, new(100, 50)),
            (2.7, path[2]),
            (3.2, path[0]),
        ];
        foreach (var (seconds, place) in walk)
        {
            m_game.Until(() => Time.UnscaledNow >= start + seconds);
            AssertNear(place, pointer.AnchoredPosition, 8);
        }
    }

    [Fact]
    public void WhoHasDoneSuchAStepIsLeftToDoTheNextWithoutThePointerForAMoment()
    {
        Pointing[] steps = [new(), new()];
        m_game.Teach(steps);
        Assert.True(IsPointerSeenAfter(0.1));
        steps[0].CompleteStep();
        Assert.False(IsPointerSeenAfter(2.5));
        Assert.True(IsPointerSeenAfter(1));

        bool IsPointerSeenAfter(double seconds)
        {
            m_game.Wait(seconds);
            return m_game.Find<TutorialPointer>().m_icons.IsActive;
        }
    }

    private static void AssertNear(Vector2 expected, Vector2 actual, float tolerance) =>
        Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{actual} is not near {expected}.");

    private sealed class Showing(TutorialPointer.Data data) : TutorialStep
    {
        protected override void OnStart() => TutorialPointer.ShowPointer(data);
    }

    private sealed class Pointing : TutorialStep
    {
        protected override void OnStart() => Point(new(new Vector2(300), PointerDirection.Up), []);
    }
}
