using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;
using static Solmira.Game.Tests.Campaign.Battle.Effects.EffectBench;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

public sealed class MovementEffectTests
{
    [Theory]
    [InlineData(2.5f, 7, 2)]
    [InlineData(3.5f, 7, 4)]
    [InlineData(9, 4, 3)]
    public void ADashGoesItsRoundedLengthOrUpToWhatIsInTheWay(float length, int foeColumn, int endColumn)
    {
        using var bench = new EffectBench([(0, 2)], [(foeColumn, 2)]);

        bench.Cast(Row("Dash", length));
        bench.Game.Wait(2);

        Assert.Equal(new Int2(endColumn, 2), bench.CellOf(bench.Hero));
    }

    [Fact]
    public void AWalkingUnitChargesThroughItsOwnReservationAndHitsByTheDistanceRun()
    {
        using var bench = new EffectBench();
        bench
            .Game.Resolve<BattleGridNavigationService>()
            .TrySetUnitTargetStrategy(bench.Hero, new PathToUnitStrategy(bench.Foe));
        Assert.Same(bench.Hero, bench.Game.Grid.FindNode(new Int2(2, 2))!.ReservedForActor);

        bench.Cast(Row("DashDamage", "[1,2,3,4,5]"));
        bench.Game.Wait(2);

        Assert.Equal(new Int2(4, 2), bench.CellOf(bench.Hero));
        Assert.Equal([4], bench.Wounds);
    }

    [Fact]
    public void ALeapIsImmuneUntilItLandsAndARefusedOneDoesNothing()
    {
        using var bench = new EffectBench();
        var leap = Row("Leap", 0, key: "skulk_special");
        bench.Cast(Row("Dash", 1));
        bench.Cast(leap);
        Assert.False(bench.Hero.Conditions.Has(UnitConditions.ImmuneToEffects));
        bench.Game.Wait(2);
        Assert.Equal([0], bench.Wounds);

        bench.Cast(leap);
        bench.Cast(Row("Damage", 10), on: bench.Hero, by: bench.Foe);
        bench.Game.Wait(1.5);

        // He lands with a shield of three times his attack.
        bench.Cast(Row("Damage", 301), on: bench.Hero, by: bench.Foe);

        bench.Hero.Has(Stats.Health, 999);
        Assert.NotNull(BattleEffectsManager.GetActiveEffect(bench.Foe, "Poison"));
    }

    [Fact]
    public void ASummonTakesTheCellToTheRightOrElseTheNearestFreeOne()
    {
        using var bench = new EffectBench();

        bench.Cast(Row("Summon", "nutkin_mini"), on: bench.Hero);
        bench.Cast(Row("Summon", "nutkin_mini"), on: bench.Hero);

        Assert.Equal(
            [new Int2(2, 2), new Int2(0, 1)],
            bench.Game.Units.Allies.Skip(1).Select(unit => unit.InitialGridNode!.Index)
        );
    }
}
