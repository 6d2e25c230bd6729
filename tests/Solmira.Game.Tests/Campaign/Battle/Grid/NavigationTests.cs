using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Game.Tests.Campaign.Battle.Grid;

public sealed class NavigationTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AUnitWalksRoundRocksAndStopsInRange()
    {
        Piece[] wall = [.. Enumerable.Range(0, 4).Select(row => new Piece("Rock", 3, row))];
        m_game.SetUpFight(new([new("glof", 2, 2)], [new("grunt", 4, 2)]) { Modifiers = wall });
        List<Int2?> visited = [];

        m_game.Send("glof", new PathToUnitStrategy(m_game.Unit("grunt")));
        while (m_game.Navigation.IsUnitMoving(m_game.Unit("glof")))
        {
            visited.Add(m_game.CellOf("glof"));
            m_game.Step();
        }

        Assert.Equal([new(2, 2), new(2, 3), new(3, 4), new(4, 4), new Int2(4, 3)], visited.Distinct());
        Assert.Equal(m_game.Grid.FindNode(new(4, 3))!.WorldPosition, m_game.Unit("glof").Node.Position);
        Assert.Equal(4, m_game.Unit("glof").Statistics.GetStatistic(BattleUnitStatistics.Info.TotalDistance));
    }

    [Fact]
    public void AReservedGapIsClosedToOthersUntilItsUnitIsRemoved()
    {
        Piece[] wall = [new("Rock", 3, 0), new("Rock", 3, 1), new("Rock", 3, 3), new("Rock", 3, 4)];
        m_game.SetUpFight(new([new("glof", 2, 2), new("marlo", 2, 1)], [new("grunt", 7, 2)]) { Modifiers = wall });
        var (marlo, grunt) = (m_game.Unit("marlo"), m_game.Unit("grunt"));

        m_game.Send("glof", new PathToUnitStrategy(grunt));
        Assert.Equal(TargetCalculationResult.CannotComplete, m_game.Navigation.GetPathForTarget(marlo, grunt));

        m_game.Units.RemoveUnitFromBattle(m_game.Unit("glof"));
        m_game.Wait(2);
        Assert.Equal(new Int2(3, 2), m_game.Navigation.GetPathForTarget(marlo, grunt).NextNode?.Index);
        Assert.Equal(2, m_game.Grid.AllNodes.Count(cell => !cell.IsEmpty || !cell.IsNotReserved));
    }

    [Fact]
    public void ADashReplacesAWalkRefusesALeapAndEndsAtAnObstacle()
    {
        m_game.SetUpFight(new([new("glof", 0, 2)], [new("grunt", 3, 2)]));

        m_game.Send("glof", new PathToUnitStrategy(m_game.Unit("grunt")));
        m_game.Step(5);
        var dash = m_game.Send("glof", new TargetStrategyDash(3, BattleGridService.Directions.Right, 100));
        var leap = m_game.Send("glof", new TargetStrategyLeap());
        m_game.UntilAtRest("glof");

        Assert.Equal((2, 0), (dash.DashComplete, leap.StrategyComplete));
        Assert.Equal(new Int2(2, 2), m_game.CellOf("glof"));
    }

    [Fact]
    public void AStunHoldsAWalkButNotALeap()
    {
        m_game.SetUpFight(new([new("glof", 1, 2)], [new("grunt", 6, 2)]));
        m_game.Unit("glof").Conditions.Add(UnitConditions.Stunned);

        m_game.Send("glof", new PathToUnitStrategy(m_game.Unit("grunt")));
        m_game.Wait(1);
        Assert.Equal(new Int2(1, 2), m_game.CellOf("glof"));

        var leap = m_game.Send("glof", new TargetStrategyLeap());
        m_game.UntilAtRest("glof");
        Assert.Equal((1, new Int2(5, 1)), (leap.StrategyComplete, m_game.CellOf("glof")));
        Assert.All(m_game.Grid.AllNodes, cell => Assert.True(cell.IsNotReserved));
    }
}
