using Solmira.Campaign.Battle;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Spells.PlayerSkillUIItem;

namespace Solmira.Game.Tests.Campaign.Battle.Spells;

public sealed class SpellBarTests : IDisposable
{
    private static readonly Int2 s_background = new(60, 360);

    private readonly GameDriver m_game = GameDriver.Loaded();

    // A wall keeps the teams apart, so that only spells change anybody's health.
    public SpellBarTests()
    {
        m_game.UnlockSpells("fireball", "heal", "bolt");
        m_game.SetUpFight(
            new([new("marlo", 1, 2), new("glof", 0, 4)], [new("grunt", 6, 1), new("nutkin_mini", 6, 4)])
            {
                Modifiers = [.. Enumerable.Range(0, 5).Select(row => new Piece("Rock", 3, row))],
                EnemyHealth = 10,
                Duration = 0,
                Rounds = 2,
            }
        );
        m_game.Units.Allies.ForEach(hero => hero.CurrentStats.SetStats(Stats.UltimateEnergy, 0));
        m_game.Ready();
    }

    private int LitCells => m_game.Grid.AllNodes.Count(cell => cell.IsHighlighted);
    private bool IsGuideShown => m_game.Resolve<GenericFooterTextView>().Node.IsActive;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ADraggedFireballLandsOnImpactAndEachCastHitsOnlyItsOwnCells()
    {
        Assert.Equal(State.Loading, Spell("fireball").CurrentState);
        UntilReady("fireball");

        m_game.Press("Spell fireball");
        m_game.MoveTo("Cell 1,2");
        Assert.Equal((false, false), (HasRim("marlo"), HasRim("grunt")));
        m_game.MoveTo("Cell 5,1");
        Assert.Equal((7, 0.3f, true, true), (LitCells, Time.Scale, IsGuideShown, HasRim("grunt")));
        m_game.Release();
        Assert.Equal((State.Loading, 0), (Spell("fireball").CurrentState, m_game.HealthLost("grunt")));
        AssertNotAiming();
        m_game.Wait(2);
        var damage = m_game.HealthLost("grunt");
        Assert.True(damage > 0);

        UntilReady("fireball");
        m_game.Drag("Spell fireball", "Cell 6,4");
        m_game.Wait(2);
        Assert.Equal((damage, damage), (m_game.HealthLost("grunt"), m_game.HealthLost("nutkin_mini")));
    }

    [Fact]
    public void ASpellTakenHoldOfTooEarlyIsInHandOnceItIsReady()
    {
        m_game.Tap("Spell fireball");
        Assert.True(m_game.Sees("This spell is still recharging"));

        m_game.Press("Spell fireball");
        m_game.MoveTo("Cell 6,1");
        Assert.Equal((State.Loading, 0), (Spell("fireball").CurrentState, LitCells));
        m_game.Until(() => Spell("fireball").CurrentState == State.PendingNode, 60);
        Assert.True(HasRim("grunt"));
        m_game.Release();
        m_game.Wait(2);

        Assert.True(m_game.HealthLost("grunt") > 0);
        AssertNotAiming();
    }

    [Fact]
    public void ADropOffTheBoardABackgroundTapAndASecondTapCostNothing()
    {
        UntilReady("fireball");
        Action[] cancellations =
        [
            () => m_game.Drag("Spell fireball", s_background),
            () => Aim("fireball", thenTap: s_background),
            () => Aim("fireball", thenTap: "Spell fireball"),
        ];

        foreach (var cancel in cancellations)
        {
            cancel();
            Assert.Equal(State.Interactable, Spell("fireball").CurrentState);
            AssertNotAiming();
        }
    }

    [Fact]
    public void AHealThatWouldReachNobodyIsKept()
    {
        UntilReady("heal");
        m_game.Drag("Spell heal", "Cell 1,4");
        Assert.True(m_game.Sees("Choose a hero to heal"));
        Assert.Equal(State.Interactable, Spell("heal").CurrentState);
        AssertNotAiming();
    }

    [Fact]
    public void ATappedHealCuresPoisonAndLingersInSlowMotion()
    {
        UntilReady("heal");
        var marlo = m_game.Unit("marlo");
        m_game
            .Resolve<BattleEffectsManager>()
            .ExecuteSkill("skulk_special_after", m_game.Unit("grunt"), marlo, BattleEffectContext.SpecialAttack);
        m_game.Until(() => m_game.HealthLost("marlo") > 0);

        m_game.Tap("Spell heal");
        Assert.Equal((2, 0.5f), (LitCells, m_game.Unit("grunt").BattleUnitView.SkeletonAnimation.Alpha));
        m_game.Tap("Cell 1,2");
        Assert.Equal((State.NonInteractable, 0.3f), (Spell("heal").CurrentState, Time.Scale));
        m_game.Wait(2.5);

        Assert.Equal((State.Loading, 0), (Spell("heal").CurrentState, m_game.HealthLost("marlo")));
        Assert.Empty(marlo.EffectsController.ActiveEffects);
        AssertNotAiming();
    }

    [Fact]
    public void TurningToAnotherSpellMovesTheAimToItsTargets()
    {
        UntilReady("bolt");

        m_game.Tap("Spell heal");
        m_game.Tap("Spell bolt");
        Assert.Equal((State.Interactable, 2), (Spell("heal").CurrentState, LitCells));
        m_game.Tap("Cell 6,1");
        m_game.Wait(2);

        Assert.True(m_game.HealthLost("grunt") > 0);
        AssertNotAiming();
    }

    [Fact]
    public void AnEmptyCellSaysWhatToClickAndTheAimingGoesOn()
    {
        UntilReady("fireball");
        Aim("fireball", thenTap: "Cell 5,2");
        Assert.True(m_game.Sees("Click somebody, or drag the spell here"));
        Assert.Equal(State.PendingNode, Spell("fireball").CurrentState);
    }

    [Theory]
    [InlineData("heal", "marlo", "1,2")]
    [InlineData("bolt", "grunt", "6,1")]
    public void AClickOnSomebodyWhoIsFallingIsAMiss(string spell, string falling, string cell)
    {
        UntilReady(spell);
        m_game.Tap($"Spell {spell}");
        m_game.Unit(falling).DecreaseCurrentStats(Stats.Health, 1e6f);
        m_game.Step(3);

        m_game.Tap($"Cell {cell}");

        Assert.Equal(State.PendingNode, Spell(spell).CurrentState);
    }

    [Fact]
    public void AClickJustBesideAnEnemyMeansThatEnemy()
    {
        UntilReady("fireball");
        var grunt = m_game.Unit("grunt").Node.Position;
        var beside = Camera.Main!.WorldToScreen(grunt - new Vector2(BattleSpace.CELL_DISTANCE * 0.65f, 0));
        Aim("fireball", thenTap: new Int2((int)beside.X, (int)(Runtime.Current.ScreenSize.Y - beside.Y)));
        m_game.Wait(2);
        Assert.True(m_game.HealthLost("grunt") > 0);
    }

    [Theory]
    [InlineData(-4)]
    [InlineData(4)]
    public void AClickOnTheHeadOfAnEnemyCountsWhileTheCameraTrembles(float swing)
    {
        UntilReady("fireball");
        m_game.Tap("Spell fireball");
        var (camera, head) = (Camera.Main!, m_game.Unit("grunt").Collider.Bounds);
        var rim = camera.WorldToScreen(new Vector2(head.Center.X, head.Max.Y - swing / 8));

        m_game.Press(new Int2((int)rim.X, (int)(Runtime.Current.ScreenSize.Y - rim.Y)));
        camera.Node.LocalPosition += BattleSpace.Pixels(0, 5 * swing);
        m_game.Step();
        m_game.Release();

        Assert.Equal(State.Loading, Spell("fireball").CurrentState);
        m_game.Wait(2);
        Assert.True(m_game.HealthLost("grunt") > 0);
    }

    [Theory]
    [InlineData("fireball")]
    [InlineData("heal")]
    public void ARoundThatEndsWhileASpellIsAimedLeavesNothingBehind(string aimed)
    {
        UntilReady("fireball");
        UntilReady("heal");
        m_game.Tap($"Spell {aimed}");

        m_game.Units.Enemies.ForEach(enemy => enemy.DecreaseCurrentStats(Stats.Health, 1e6f));
        m_game.Wait(0.2);
        Assert.Equal(aimed == "heal", IsGuideShown);
        m_game.FinishRound();
        m_game.UntilState<InitializeState>();
        AssertNotAiming();

        m_game.UntilPreparation();
        Assert.False(m_game.Sees("Spell heal"));
        m_game.Ready();
        Assert.Equal(State.Loading, Spell("heal").CurrentState);
        UntilReady("heal");
    }

    private PlayerSkillUIItem Spell(string key) => m_game.Resolve<PlayerSkillUIController>().GetPlayerSkillView(key)!;

    private bool HasRim(string unit) => m_game.Unit(unit).BattleUnitView.SkeletonAnimation.OwnLook.OutlineWidth > 0;

    private void UntilReady(string key) => m_game.Until(() => Spell(key).CurrentState == State.Interactable, 60);

    private void Aim(string key, Target thenTap)
    {
        m_game.Tap($"Spell {key}");
        Assert.Equal(State.PendingNode, Spell(key).CurrentState);
        m_game.Tap(thenTap);
    }

    private void AssertNotAiming()
    {
        Assert.Equal((0, 1, false), (LitCells, Time.Scale, IsGuideShown));
        Assert.All(
            m_game.Units.AllUnits.Select(unit => unit.BattleUnitView.SkeletonAnimation),
            figure => Assert.Equal((1, 0), (figure.Alpha, figure.OwnLook.OutlineWidth))
        );
    }
}
