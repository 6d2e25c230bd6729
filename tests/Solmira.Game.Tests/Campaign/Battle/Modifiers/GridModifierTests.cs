using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Hud;

namespace Solmira.Game.Tests.Campaign.Battle.Modifiers;

public sealed class GridModifierTests : IDisposable
{
    private static readonly Piece[] s_farEnemy = [new("grunt", 7, 4)];
    private static readonly Piece[] s_teleport = [new("TeleportOrigin_A", 1, 1), new("TeleportDestination_A", 6, 1)];

    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ABombGoesOffOnceAndHitsWhoeverIsThereByThen()
    {
        m_game.SetUpFight(
            new([new("fenna", 1, 2), new("pemba", 0, 2), new("arcila", 2, 1)], s_farEnemy)
            {
                Modifiers = [new("Bomb", 2, 2)],
            }
        );

        m_game.Dash("fenna", 3);
        m_game.Dash("pemba", 2);
        Assert.Equal(0, m_game.HealthLost("pemba"));
        m_game.Wait(1.5);
        var blast = m_game.HealthLost("pemba");
        Assert.True(blast > 0);
        Assert.Equal((0, blast), (m_game.HealthLost("fenna"), m_game.HealthLost("arcila")));

        m_game.Units.SetUnitOnCell(m_game.Unit("pemba"), m_game.Grid.FindNode(new(1, 2))!);
        m_game.Dash("pemba", 1);
        m_game.Wait(2.5);
        Assert.Equal(blast, m_game.HealthLost("pemba"));
    }

    [Fact]
    public void GroundBurnsUntilItIsLeftAndABoostServesOneUnit()
    {
        m_game.SetUpFight(
            new([new("fenna", 0, 0), new("glof", 1, 2), new("pemba", 0, 2)], s_farEnemy)
            {
                Modifiers = [new("BurningGround", 1, 0), new("EnergyBoost", 2, 2)],
            }
        );

        m_game.Dash("fenna", 1);
        m_game.Wait(2.5);
        m_game.Dash("fenna", 1);
        var burnt = m_game.HealthLost("fenna");
        m_game.Dash("glof", 2);
        m_game.Dash("pemba", 2);
        m_game.Wait(2);

        Assert.True(burnt > 0);
        Assert.Equal(burnt, m_game.HealthLost("fenna"));
        Assert.Single(m_game.Unit("glof").EffectsController.ActiveEffects);
        Assert.Empty(m_game.Unit("pemba").EffectsController.ActiveEffects);
    }

    [Fact]
    public void EverySparkOfTheCampaignGoesToAGuardWhoStartsBehindIt()
    {
        foreach (var round in m_game.Resolve<StageManager>().GetStages().SelectMany(stage => stage.BattleRounds))
        {
            var modifiers = FightPlan.Pieces(round.BattleCellDatas, BattleNodeType.BattleEffect);
            foreach (var spark in modifiers.Where(piece => piece.Key == GridModifierKeys.ENERGY_BOOST))
            {
                m_game.SetUpFight(
                    new(
                        [new("glof", spark.X - 1, spark.Y)],
                        FightPlan.Pieces(round.BattleCellDatas, BattleNodeType.BattleEnemy)
                    )
                    {
                        Modifiers = modifiers,
                    }
                );
                m_game.Ready();
                m_game.Wait(1);
                Assert.Equal(spark.Cell, m_game.CellOf("glof"));
                m_game.Units.Enemies.ForEach(enemy => enemy.Fell());
                m_game.FinishRound();
            }
        }
    }

    [Fact]
    public void AWayInShowsAroundAHeroWhoStoodThereBefore()
    {
        m_game.SetUpFight(new([new("glof", 1, 1)], s_farEnemy));
        m_game.AddModifiers(s_teleport);
        m_game.Step(3);
        var view = ((ModifierBase)m_game.Grid.FindNode(new(1, 1))!.Modifier!).View!;
        Assert.Equal(ModifierView.COVERED, view.State);
        m_game.Wait(10);
        Assert.True(m_game.Sees("Glof is on a teleport"));

        m_game.Drag("Cell 1,1", "Cell 3,3");
        m_game.Wait(0.5);
        Assert.Equal(ModifierView.FREE, view.State);
        Assert.False(m_game.Sees("Glof is on a teleport"));
        Assert.True(m_game.Sees("A hero on a teleport"));
    }

    [Fact]
    public void TheStandingHintMakesRoomForWhatIsSaidOfAMove()
    {
        const string NOTICE = "A bomb only minds those who walk onto it";
        m_game.SetUpFight(new([new("glof", 2, 2)], s_farEnemy) { Modifiers = [.. s_teleport, new("Bomb", 3, 3)] });
        var hint = m_game.Find<TeleportHint>().m_plate;
        m_game.Until(() => hint.IsActive);

        m_game.Drag("Cell 2,2", "Cell 3,3");
        m_game.Step(2);
        Assert.Equal((true, false), (m_game.Sees(NOTICE), hint.IsActive));
        m_game.UntilGone(NOTICE);
        m_game.Step(2);
        Assert.True(hint.IsActive);
    }

    [Fact]
    public void SeveralHeroesOnTeleportsAreCounted()
    {
        m_game.SetUpFight(new([new("glof", 1, 1), new("fenna", 1, 3)], s_farEnemy));
        m_game.AddModifiers([.. s_teleport, new("TeleportOrigin_B", 1, 3), new("TeleportDestination_B", 6, 3)]);
        m_game.Wait(0.5);
        Assert.True(m_game.Sees("2 heroes are on teleports"));
    }

    [Fact]
    public void AHeroWhoIsSetDownAgainOnATeleportThatOpenedUnderfootGoesThrough()
    {
        m_game.SetUpFight(new([new("glof", 1, 1)], s_farEnemy) { Rounds = 2 });
        var cell = ((Target)"Cell 1,1").In(m_game.See())!.Point;
        m_game.Drag(cell, cell + new Int2(20, 5));
        Assert.Equal(new Int2(1, 1), m_game.CellOf("glof"));

        m_game.AddModifiers(s_teleport);
        m_game.Drag(cell, cell + new Int2(20, 5));
        Assert.Equal(new Int2(6, 1), m_game.CellOf("glof"));
        m_game.Ready();
        m_game.FinishRound();
        m_game.UntilPreparation();
        Assert.Equal(new Int2(1, 1), m_game.CellOf("glof"));
    }

    [Fact]
    public void ATeleportCarriesOneHeroAndIsGoneInTheFight()
    {
        m_game.SetUpFight(new([new("glof", 0, 4), new("fenna", 2, 4)], s_farEnemy) { Modifiers = s_teleport });
        var origin = m_game.Grid.FindNode(new(1, 1))!;
        var view = ((ModifierBase)origin.Modifier!).View!;
        Assert.Null(view.State);

        m_game.Drag("Cell 0,4", origin);
        m_game.Wait(0.5);
        m_game.Drag("Cell 2,4", origin);
        m_game.Wait(0.5);
        Assert.Equal((new Int2(6, 1), new Int2(2, 4)), (m_game.CellOf("glof"), m_game.CellOf("fenna")));
        Assert.Equal(m_game.Grid.FindNode(new(6, 1))!.WorldPosition, m_game.Unit("glof").Node.Position);

        m_game.Ready();
        Assert.Equal(ModifierView.DISAPPEAR, view.State);
        Assert.True(origin.IsAvailable());
    }

    [Fact]
    public void AHeroSwappedOntoTheFarPadStartsTheNextRoundOnItsOwnHalf()
    {
        m_game.SetUpFight(
            new([new("glof", 1, 1), new("fenna", 2, 4)], s_farEnemy) { Modifiers = s_teleport, Rounds = 2 }
        );

        m_game.Drag("Cell 2,4", "Cell 6,1");
        Assert.Equal(new Int2(6, 1), m_game.CellOf("fenna"));
        m_game.Ready();
        m_game.FinishRound();
        m_game.UntilPreparation();

        Assert.Equal((new Int2(2, 4), new Int2(1, 1)), (m_game.CellOf("glof"), m_game.CellOf("fenna")));
        Assert.Equal(2, m_game.Grid.Node.FindAll<ModifierView>().Count);

        m_game.Units.SwapUnitNodes(m_game.Unit("fenna"), m_game.Unit("fenna"));
        Assert.Equal(
            new Int2(6, 1),
            Assert.Single(m_game.Grid.AllNodes, cell => cell.NodeUnit == m_game.Unit("fenna")).Index
        );
    }

    [Fact]
    public void ARetrySendsOnlyThoseThroughATeleportWhoHadBeenSent()
    {
        m_game.SetUpFight(
            new([new("glof", 1, 1)], [new("grunt", 7, 1)])
            {
                Modifiers = s_teleport,
                Rounds = 2,
                Duration = 2,
                EnemyHealth = 50,
            }
        );
        Lose();
        Assert.Equal(new Int2(6, 1), m_game.CellOf("glof"));

        m_game.Unit("grunt").CurrentStats.SetStats(Stats.Health, 1);
        m_game.Ready();
        Assert.True(m_game.FinishRound().IsPlayerWon);
        m_game.UntilPreparation();
        Lose();
        Assert.Equal(new Int2(1, 1), m_game.CellOf("glof"));

        void Lose()
        {
            m_game.Ready();
            Assert.False(m_game.FinishRound().IsPlayerWon);
            m_game.Tap("Retry");
            m_game.UntilPreparation();
        }
    }

    [Fact]
    public void AnUnknownKeyAndALonePadLeavePlainCells()
    {
        m_game.ToleratesErrors = true;
        m_game.SetUpFight(
            new([new("glof", 1, 1)], s_farEnemy) { Modifiers = [s_teleport[0], new("TeleportDestination_", 6, 1)] }
        );

        Assert.Equal(new Int2(1, 1), m_game.CellOf("glof"));
        Assert.Contains("\"TeleportDestination_\"", Assert.Single(m_game.Errors).Message);
    }
}
