using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Game.Tests.Campaign.Battle.Grid;

public sealed class BattleGridTests
{
    [Fact]
    public void TheBoardHasTwoHalvesAndItsGeometryAgreesWithItself()
    {
        using var game = GameDriver.Loaded();
        var grid = game.Grid;

        Assert.Equal(40, grid.AllNodes.Count);
        Assert.All(grid.AllNodes, cell => Assert.Equal(cell.Index.X >= 4, cell.IsEnemyNode));
        foreach (var cell in grid.AllNodes)
        {
            Assert.Equal(grid.AllNodes.Where(other => cell.GetDistanceToNode(other) == 1), cell.GetNeighbors());
            var distances = grid.CellsCloseTo(cell).Distinct().Select(cell.GetDistanceToNode).ToList();
            Assert.Equal(40, distances.Count);
            Assert.Equal(distances.Order(), distances);
        }
        Assert.Equal(
            [new(3, 2), new(2, 1), new(3, 1), new(4, 2), new(3, 3), new(2, 3), new Int2(2, 2)],
            grid.NodesInRadius(new(3, 2), 1)
        );
        Assert.Null(grid.GetNodeByIndex(new(8, 0)));
        Assert.Contains(game.Log, entry => entry.Message.EndsWith("to [7, 4] impossible to Get node at [8, 0]"));
    }

    [Theory]
    [InlineData("HexagonSpiky", -0.5f, 0)]
    [InlineData("HexagonFlat", -0.866f, 0.5f)]
    [InlineData("Squared", -1, 0)]
    public void EachFormatShiftsItsOddLines(string format, float x, float y)
    {
        var grid = new BattleGridService
        {
            Width = 5,
            Height = 3,
            m_scale = 1,
            m_gridFormat = Enum.Parse<GridFormat>(format),
        };

        Assert.Equal(0, Vector2.Distance(new(x, y), grid.GetPositionByIndex(new(1, 1))), 0.001);
    }

    [Theory]
    [InlineData(0.5f, 0.5f, 0, 1)]
    [InlineData(1.4f, 0.3f, 2, 0)]
    [InlineData(-0.9f, 2.2f, -1, 2)]
    public void APointIsRoundedToItsNearestCell(float q, float r, int cellQ, int cellR) =>
        Assert.Equal(new Int2(cellQ, cellR), HexagonalHelper.AxialRound(q, r));

    [Fact]
    public void EachAreaReachesItsUnitsInOrder()
    {
        (AffectAreaType Area, BattleUnitRelativeType Filter, int Parameter, string Reached)[] cases =
        [
            (AffectAreaType.SingleTarget, BattleUnitRelativeType.Opponent, 0, "grunt"),
            (AffectAreaType.SingleTarget, BattleUnitRelativeType.Partner, 0, ""),
            (AffectAreaType.Self, BattleUnitRelativeType.Opponent, 0, "glof"),
            (AffectAreaType.Radial, BattleUnitRelativeType.All, 1, "grunt tusker slinger glof"),
            (AffectAreaType.SelfRadial, BattleUnitRelativeType.Partner, 1, "glof fenna"),
            (AffectAreaType.HorizontalRight, BattleUnitRelativeType.All, 9, "slinger"),
            (AffectAreaType.HorizontalBoth, BattleUnitRelativeType.All, 2, "grunt slinger fenna"),
            (AffectAreaType.HorizontalFront, BattleUnitRelativeType.All, 1, "grunt"),
            (AffectAreaType.HorizontalBack, BattleUnitRelativeType.All, 1, "fenna"),
            (AffectAreaType.AllAllies, BattleUnitRelativeType.Partner, 0, "glof fenna pemba"),
            (AffectAreaType.AllEnemies, BattleUnitRelativeType.Opponent, 0, "grunt slinger tusker"),
            (AffectAreaType.AllUnits, BattleUnitRelativeType.All, 0, "grunt slinger tusker glof fenna pemba"),
            (AffectAreaType.AllAlliesRadial, BattleUnitRelativeType.All, 1, "glof grunt fenna pemba"),
            (AffectAreaType.AllEnemiesRadial, BattleUnitRelativeType.Partner, 1, "glof"),
            (AffectAreaType.LowestHp, BattleUnitRelativeType.Partner, 2, "fenna glof"),
            (AffectAreaType.HighestHP, BattleUnitRelativeType.Opponent, 1, "tusker"),
            (AffectAreaType.LowestHPAllyRadial, BattleUnitRelativeType.Opponent, 2, "grunt"),
            (AffectAreaType.RandomEnemies, BattleUnitRelativeType.Partner, 0, ""),
        ];
        using var game = GameDriver.Loaded();
        game.SetUpFight(
            new(
                [new("glof", 2, 2), new("fenna", 1, 2), new("pemba", 0, 0)],
                [new("grunt", 3, 2), new("slinger", 4, 2), new("tusker", 3, 1), new("hexer", 7, 4)]
            )
        );
        game.Units.AllUnits.ForEach(unit => unit.CurrentStats.SetStats(Stats.Health, 10));
        game.Unit("fenna").CurrentStats.SetStats(Stats.Health, 5);
        game.Unit("hexer").CurrentStats.SetStats(Stats.Health, 0);

        Assert.All(cases, row => Assert.Equal(row.Reached, Reach(row.Area, row.Filter, row.Parameter)));
        Assert.Equal(
            ["grunt", "slinger", "tusker"],
            Enumerable.Range(0, 60).Select(_ => Reach(AffectAreaType.RandomEnemies, default, 0)).Distinct().Order()
        );

        string Reach(AffectAreaType area, BattleUnitRelativeType filter, int parameter) =>
            string.Join(
                ' ',
                game.Resolve<AffectedAreaService>()
                    .GetAffectedUnits(area, game.Unit("glof"), game.Unit("grunt"), filter, parameter)
                    .Select(unit => unit.BattleUnitData.Key)
            );
    }
}
