using Solmira.Engine.Behaviours;
using static Solmira.Engine.Behaviours.Behave;

namespace Solmira.Engine.Tests.Behaviours;

public sealed class BehaviourTreeTests : IDisposable
{
    private readonly Runtime m_game = new();
    private readonly List<string> m_log = [];
    private BehaviourTree m_tree = null!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void PrioritiesAbortLowerBranchesExceptUninterruptedOnesOfTheirOwn()
    {
        var (dead, stunned, casting) = (false, false, false);
        Grow(
            Priority(
                When(If(() => dead), Work("die", 1), Do(() => m_tree.Enabled = false), Work("never", 1)),
                Priority(
                    While(If(() => stunned), Work("stun", 99)),
                    When(If(() => casting), Work("cast", 99)).Uninterrupted(),
                    Work("fight", 99)
                )
            )
        );

        Assert.Equal("+fight", Tick());
        stunned = true;
        Assert.Equal("-fight +stun", Tick());
        (stunned, casting) = (false, true);
        Assert.Equal("-stun +cast", Tick());
        (stunned, casting) = (true, false);
        Assert.Equal("", Tick());
        dead = true;
        Assert.Equal("-cast +die -die", Tick());
        Assert.Equal("", Tick());
        (dead, stunned, m_tree.Enabled) = (false, false, true);
        Assert.Equal("+fight", Tick());
    }

    [Fact]
    public void AParallelWaitsForAllAndAFailureAbortsTheRest()
    {
        var holds = true;
        Grow(
            Sequence(
                Behave.Parallel(Work("a", 1), Work("b", 2)),
                Behave.Parallel(While(If(() => holds), Hold()), Work("c", 99))
            )
        );
        Assert.Equal("+a -a +b", Tick());
        Assert.Equal("-b +c", Tick());
        holds = false;
        Assert.Equal("-c", Tick());
        Assert.Equal("+a -a +b", Tick());
    }

    private void Grow(BehaviourTask root) =>
        m_game.Scenes.Active.Add(new Node().With(m_tree = new BehaviourTree(root)));

    private Worker Work(string name, int ticks) => new(name, ticks, m_log);

    private static Step If(Func<bool> condition) => new(condition);

    private static Step Do(Action action) =>
        new(() =>
        {
            action();
            return true;
        });

    private string Tick()
    {
        m_log.Clear();
        m_game.Step(0.02);
        return string.Join(' ', m_log);
    }

    private sealed class Step(Func<bool> succeeds) : BehaviourTask
    {
        protected override TaskResult OnUpdate() => succeeds() ? TaskResult.Success : TaskResult.Failure;
    }

    private sealed class Worker(string name, int ticks, List<string> log) : BehaviourTask
    {
        private int m_left;

        protected override void OnStart()
        {
            m_left = ticks;
            log.Add($"+{name}");
        }

        protected override TaskResult OnUpdate() => --m_left > 0 ? TaskResult.Running : TaskResult.Success;

        protected override void OnEnd() => log.Add($"-{name}");
    }
}
