using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Units;
using static Solmira.Game.Tests.Campaign.Battle.Effects.EffectBench;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

public sealed class ProjectileTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void ACurvedShotReachesAHigherALevelAndALowerTarget(int row)
    {
        using var bench = new EffectBench(enemies: [(5, row)]);
        var shot = new CurvedPathProjectile { Speed = 600, ProjectileLifetime = 5 };
        var start = bench.Hero.Node.Position;
        bench.Game.Runtime.Scenes.Active.Add(new Node("Shot") { Position = start }.With(shot));
        shot.Launch(start, bench.Foe.Node, bench.Hero);

        var last = start;
        while (shot.Exists())
        {
            last = shot.Node.Position;
            bench.Game.Step();
        }

        Assert.InRange(Vector2.Distance(last, bench.Foe.Node.Position), 0, 20);
    }

    [Fact]
    public void EveryProjectileHitsOnArrivalAlsoItsOwnCasterAndIsUsedAgain()
    {
        using var bench = new EffectBench();
        foreach (var key in ProjectileTemplates.Keys)
        {
            bench.Foe.Set((Stats.Health, 1000));
            bench.Cast(Row("Damage", 10, projectile: key));
            var shot = Assert.Single(bench.Flying);
            bench.Game.Wait(0.2);
            bench.Foe.Has(Stats.Health, 1000);
            bench.UntilShotsLand();
            bench.Foe.Has(Stats.Health, 990);

            bench.Game.Wait(0.5);
            bench.Hero.Set((Stats.Health, 1000));
            bench.Cast(Row("Damage", 10, projectile: key), on: bench.Hero);
            Assert.Same(shot, Assert.Single(bench.Flying));
            bench.UntilShotsLand();
            bench.Hero.Has(Stats.Health, 990);
        }
    }

    [Fact]
    public void OnlyARangedUnitShootsItsBlowAndTheShotMovesEveryFrame()
    {
        using var bench = new EffectBench();
        bench.Game.FramesPerSecond = 144;
        var attack = Row("BasicAttack", 10, projectile: "arrow");
        bench.Cast(attack);
        Assert.Equal([10], bench.Wounds);

        bench.Hero.Set((Stats.Range, 4));
        bench.Cast(attack);
        var arrow = Assert.Single(bench.Flying).MovableObject;
        for (var frame = 0; frame < 20; frame++)
        {
            var before = arrow.Position;
            bench.Game.Step();
            Assert.Equal(150f / 144, Vector2.Distance(before, arrow.Position), 0.1f);
        }
    }

    [Fact]
    public void AShotVanishesWithItsTarget()
    {
        using var bench = new EffectBench(enemies: [(5, 2), (7, 0)]);
        var foe = bench.Foe;
        bench.Cast(Row("Damage", 10, projectile: "arrow"));

        bench.Game.Units.RemoveUnitFromBattle(foe);
        bench.Game.Wait(0.1);

        Assert.Empty(bench.Flying);
        foe.Has(Stats.Health, 1000);
    }

    // At three frames a second the shot skips cells, and its arrival has to make up for them.
    [Theory]
    [InlineData("PiercingAttack", 60, new float[] { 30, 0, 20, 0, 0 })]
    [InlineData("PiercingAttack", 3, new float[] { 30, 0, 20, 0, 0 })]
    [InlineData("HorizontalPiercingProjectile", 60, new float[] { 30, 0, 20, 10, 0 })]
    [InlineData("HorizontalPiercingProjectile", 3, new float[] { 30, 0, 20, 10, 0 })]
    [InlineData("HorizontalProjectile", 60, new float[] { 30, 0, 0, 0, 0 })]
    [InlineData("HorizontalProjectile", 3, new float[] { 30, 0, 0, 0, 0 })]
    public void ALineShotPassesFriendsAndTheImmune(string type, int framesPerSecond, float[] wounds)
    {
        using var bench = new EffectBench([(0, 2), (2, 2)], [(4, 2), (5, 2), (6, 2), (7, 2), (5, 1)]);
        var enemies = bench.Game.Units.Enemies;
        enemies[1].Conditions.Add(UnitConditions.ImmuneToEffects);
        bench.Game.FramesPerSecond = framesPerSecond;

        bench.Cast(Row(type, "[30,20,10]", projectile: "great-arrow"), on: enemies[2]);
        bench.UntilShotsLand();

        Assert.Equal(wounds, bench.Wounds);
        bench.Game.Units.Allies[1].Has(Stats.Health, 1000);
        Assert.Null(bench.Game.Runtime.Scenes.Active.Root.FindChild("TemporaryPiercingTarget"));
    }

    [Fact]
    public void ASlantedShotKeepsToItsLineAndStrikesATargetThatHasLeft()
    {
        using var bench = new EffectBench([(2, 0)], [(5, 4), (5, 0)]);

        bench.Cast(Row("PiercingAttack", 30, projectile: "great-arrow"));
        bench.Game.Units.SetUnitOnCell(bench.Foe, bench.Game.Grid.FindNode(new Int2(7, 4))!);
        bench.UntilShotsLand();

        Assert.Equal([30, 0], bench.Wounds);
    }
}
