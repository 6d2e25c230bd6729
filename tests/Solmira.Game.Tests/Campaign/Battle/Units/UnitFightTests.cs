using Solmira.Campaign.Battle;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Hud;
using Solmira.Common.Core.Animation;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;

namespace Solmira.Game.Tests.Campaign.Battle.Units;

public sealed class UnitFightTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    private bool IsPresenting => m_game.Resolve<BattleBehaviour>().IsUnityDoingVFXSpecialOrUltimateSkill;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void UnitsWalkUpStrikeAndFallAndTheDeadFreeTheirCell()
    {
        m_game.SetUpFight(new([new("glof", 1, 2)], [new("nutkin_mini", 5, 2), new("grunt", 7, 4)]));
        var (guard, imp) = (m_game.Unit("glof"), m_game.Unit("nutkin_mini"));
        Assert.False(imp.AnimationController.IsFacingToRight);
        m_game.Wait(2);

        m_game.Ready();
        m_game.Step(2);
        Assert.Equal(UnitClips.WALK, ClipOf(guard));

        var bar = imp.GetHealthBar();
        m_game.Until(() => bar.m_fillImage.FillAmount < 1);
        Assert.Equal(UnitClips.BASIC_ATTACK, ClipOf(guard));
        Assert.Equal(imp.GetCurrentStat(Stats.Health) / bar.MaxValue, bar.m_fillImage.FillAmount, 3);
        Assert.True(bar.m_fillImage_feedback!.FillAmount > bar.m_fillImage.FillAmount + 0.1f);

        m_game.Until(() => imp.IsProcessingDeath, 30);
        Assert.Equal(UnitClips.DIE, ClipOf(imp));
        Assert.Same(imp, imp.DeathGridNode!.NodeUnit);
        m_game.Until(() => imp.IsDead);
        Assert.Null(m_game.Grid.GetNodeByUnit(imp));
        Assert.False(imp.IsFighting);
    }

    [Fact]
    public void AWalkerIsSeenToMoveEvenlyBetweenFixedSteps()
    {
        m_game.FramesPerSecond = 144;
        m_game.SetUpFight(new([new("glof", 0, 2)], [new("grunt", 7, 2)]));
        var guard = m_game.Unit("glof");
        var stride = guard.GetCurrentStat(Stats.Speed) * BattleSpace.CELL_DISTANCE / 144;
        m_game.Ready();
        m_game.Wait(0.2);

        for (var frame = 0; frame < 100; frame++)
        {
            var before = guard.BattleUnitView.Body.Position;
            m_game.Step();
            Assert.Equal(stride, Vector2.Distance(before, guard.BattleUnitView.Body.Position), 0.01);
        }
    }

    [Fact]
    public void WhenTheLastFoeFallsAWalkerFinishesItsStepOnFootAndStops()
    {
        m_game.SetUpFight(new([new("glof", 0, 2)], [new("grunt", 7, 2)]));
        var (guard, navigation) = (m_game.Unit("glof"), m_game.Resolve<BattleGridNavigationService>());
        m_game.Ready();
        m_game.Wait(0.1);
        var next = m_game.Grid.GetNodeByUnit(guard, acceptReservedTile: true)!;

        Kill(m_game.Unit("grunt"));
        m_game.Step(3);
        Assert.Equal(UnitClips.WALK, ClipOf(guard));

        m_game.Until(() => !navigation.IsUnitMoving(guard));
        m_game.Step(2);
        Assert.Equal((UnitClips.IDLE, next.WorldPosition), (ClipOf(guard), guard.Node.Position));
    }

    [Fact]
    public void AFullBoardFightsOnLessThanFourKilobytesAFrame()
    {
        const int FRAMES = 600;
        var (heroes, enemies) = (m_game.Units.AllyUnitDatas, m_game.Units.EnemyUnitDatas);
        m_game.SetUpFight(
            new(
                [.. Enumerable.Range(0, 20).Select(i => new Piece(heroes[i % heroes.Count].Key, i % 4, i / 4))],
                [.. Enumerable.Range(0, 20).Select(i => new Piece(enemies[i % enemies.Count].Key, 4 + i % 4, i / 4))]
            )
            {
                EnemyHealth = 4,
            }
        );
        m_game.Ready();
        m_game.Wait(3);

        var before = GC.GetAllocatedBytesForCurrentThread();
        m_game.Step(FRAMES);

        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / FRAMES, 0, 4096);
    }

    [Fact]
    public void AHeroCastsItsUltimateAloneOnADarkenedField()
    {
        var guard = StartUltimate();
        var (figure, other) = (guard.BattleUnitView.SkeletonAnimation, m_game.Unit("grunt").BattleUnitView.Body);
        var (start, place) = (Time.UnscaledNow, other.Position);

        m_game.Wait(0.5);
        Assert.True(m_game.Find<UltimateOverlay>().IsShown);
        Assert.Equal(SortingLayers.HUD, figure.SortingLayer);
        Assert.Equal(0.5, figure.State.GetCurrent()!.Time, 0.05);
        Assert.True(Vector2.Distance(place, other.Position) < 0.1f);
        Assert.Equal(0, guard.GetCurrentStat(Stats.Energy), 0.01);

        m_game.Until(() => !IsPresenting);
        Assert.Equal(
            guard.AnimationController.GetAnimationTime(UnitClips.ULTIMATE_SKILL),
            Time.UnscaledNow - start,
            0.1
        );
        Assert.Equal((1, SortingLayers.WORLD, false), (Time.Scale, figure.SortingLayer, figure.Unscaled));

        // The next time in the same stage, it is over sooner, and so soon the field stays light.
        guard.AddCurrentStats(Stats.Energy, 1000);
        m_game.Until(() => IsPresenting);
        start = Time.UnscaledNow;
        m_game.Wait(0.2);
        Assert.Equal(0, m_game.Find<UltimateOverlay>().m_shade.Alpha);
        m_game.Until(() => !IsPresenting);
        Assert.InRange(
            Time.UnscaledNow - start,
            0.3,
            guard.AnimationController.GetAnimationTime(UnitClips.ULTIMATE_SKILL) / 2
        );
        Assert.Equal(1, guard.AnimationController.EntitySpeed);

        m_game.Wait(6);
        guard.AddCurrentStats(Stats.Energy, 1000);
        m_game.Until(() => IsPresenting);
        m_game.Wait(0.2);
        Assert.True(m_game.Find<UltimateOverlay>().m_shade.Alpha > 0.3f);
    }

    [Fact]
    public void ABossFallsInLightWhileHisCrewCowersAndTheFightThenGoesOnAsItWouldHave()
    {
        var (boss, drummer) = StartBossFight(m_game);
        boss.Fell();
        m_game.Until(() => boss.BattleUnitView.IsInSpotlight);
        var start = Time.Now;
        m_game.Until(() => !boss.BattleUnitView.IsInSpotlight);
        m_game.Wait(0.5);
        Assert.Equal("Fright", drummer.BattleUnitView.SkeletonAnimation.State.GetCurrent(1)?.Clip.Name);
        Assert.Equal((0, start), (Time.Scale, Time.Now));

        m_game.Until(() => Time.Scale == 1);
        Assert.Equal("Dismay", drummer.BattleUnitView.SkeletonAnimation.State.GetCurrent(1)?.Clip.Name);
        var staged = Outcome(m_game);

        using var other = GameDriver.Loaded();
        other.Find<BossFall>().DestroyComponent();
        StartBossFight(other).Boss.Fell();
        Assert.Equal(Outcome(other), staged);

        static (BattleUnit Boss, BattleUnit Drummer) StartBossFight(GameDriver game)
        {
            game.SetUpFight(
                new(
                    [new("glof", 3, 2), new("fenna", 1, 1), new("pemba", 1, 3)],
                    [new("boss_klak", 5, 2), new("drummer", 7, 1), new("grunt", 6, 3)]
                )
            );
            game.Ready();
            game.Wait(4);
            return (game.Unit("boss_klak"), game.Unit("drummer"));
        }

        static string Outcome(GameDriver game)
        {
            game.UntilState<ResultState>();
            var healths = game.Units.AllUnits.Select(unit => unit.GetCurrentStat(Stats.Health));
            return $"{game.Battle.BattleTimeElapsed} {string.Join(' ', healths)}";
        }
    }

    [Theory]
    [InlineData("stopped")]
    [InlineData("killed")]
    [InlineData("removed")]
    public void AnUltimateThatIsCutOffGivesTimeBack(string fate)
    {
        var guard = StartUltimate();

        if (fate == "stopped")
            guard.SetReadyToBattle(false);
        else if (fate == "killed")
            Kill(guard);
        else
            m_game.Units.RemoveUnitFromBattle(guard);
        m_game.Step(3);

        Assert.False(IsPresenting || guard.IsDead);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void AFallDuringAnUltimateDoesNotEndItAndTakesItsOwnTime()
    {
        var (guard, start) = (StartUltimate(), Time.UnscaledNow);
        var grunt = m_game.Unit("grunt");

        Kill(grunt);
        m_game.Until(() => !IsPresenting);
        Assert.Equal(
            guard.AnimationController.GetAnimationTime(UnitClips.ULTIMATE_SKILL),
            Time.UnscaledNow - start,
            0.1
        );

        start = Time.UnscaledNow;
        m_game.Until(() => grunt.IsDead);
        Assert.Equal(grunt.AnimationController.GetAnimationTime(UnitClips.DIE), Time.UnscaledNow - start, 0.1);
    }

    [Fact]
    public void HeroesComeBackToTheirStartCellsAndCelebrateTheLastRound()
    {
        m_game.SetUpFight(new([new("glof", 3, 2), new("pemba", 2, 2)], [new("grunt", 7, 2)]) { Rounds = 2 });
        var (guard, healer) = (m_game.Unit("glof"), m_game.Unit("pemba"));
        m_game.Ready();

        // She is still falling when the round is won, and he ends it on her start cell.
        Kill(m_game.Unit("grunt"));
        m_game.Step(5);
        Kill(healer);
        m_game.Until(() => healer.IsDead);
        m_game.Resolve<BattleGridNavigationService>().Clear();
        m_game.Units.SetUnitOnCell(guard, healer.InitialGridNode!);
        m_game.UntilPreparation();
        m_game.Wait(2);

        Assert.All(
            [(guard, new Int2(3, 2)), (healer, new Int2(2, 2))],
            hero =>
            {
                var (unit, cell) = hero;
                Assert.Same(unit, m_game.Grid.GetNodeByIndex(cell)!.NodeUnit);
                Assert.Equal(unit.GetCurrentStat(Stats.MaxHealth), unit.GetCurrentStat(Stats.Health));
                Assert.Equal(
                    (UnitConditions.None, UnitClips.IDLE, false),
                    (unit.Conditions.Conditions, ClipOf(unit), unit.IsFighting)
                );
                Assert.True(unit.GetHealthBar().Node.IsActive);
            }
        );
        Assert.True(Assert.Single(m_game.Units.Enemies).IsAlive);

        m_game.Ready();
        Kill(healer);
        m_game.Until(() => ClipOf(guard) == "Celebrate", 45);
        Assert.Equal(("Celebrate", true), (ClipOf(healer), healer.IsDead));
        Assert.True(healer.GetHealthBar() is { Node.IsActive: true, CurrentValue: > 0 });
    }

    [Fact]
    public void WhoeverFallsJustAfterTheLastEnemyStandsUpToo()
    {
        m_game.SetUpFight(new([new("glof", 3, 2), new("pemba", 2, 2), new("fenna", 2, 3)], [new("grunt", 7, 2)]));
        var (healer, archer, foe) = (m_game.Unit("pemba"), m_game.Unit("fenna"), m_game.Unit("grunt"));
        m_game.Ready();

        Kill(foe);
        m_game.Step(5);
        Kill(healer);
        Kill(archer);
        m_game.Until(() => foe.IsDead);
        Assert.False(healer.IsDead || archer.IsDead);
        m_game.UntilState<ResultState>();

        Assert.Equal(("Celebrate", "Celebrate"), (ClipOf(healer), ClipOf(archer)));
        Assert.NotEqual(healer.Node.Position, archer.Node.Position);
    }

    [Fact]
    public void ACardHasItsColoursWheneverItsHeroStands()
    {
        m_game.SetUpFight(new([new("glof", 3, 2), new("pemba", 2, 2)], [new("grunt", 7, 2)]));
        var healer = m_game.Unit("pemba");
        var portrait = m_game.Resolve<BattleShopCharacterHUD>().CurrentCharacterList["pemba"].m_face.Portrait;
        m_game.Ready();

        // A heal in the very moment of the last blow still saves her.
        healer.DecreaseCurrentStats(Stats.Health, healer.GetCurrentStat(Stats.Health));
        Assert.Equal(1, portrait.OwnLook.Grey);
        healer.AddCurrentStats(Stats.Health, 5);
        Assert.Equal(0, portrait.OwnLook.Grey);

        Kill(healer);
        m_game.Until(() => healer.IsDead);
        Assert.Equal(1, portrait.OwnLook.Grey);
        Kill(m_game.Unit("grunt"));
        m_game.Until(() => ClipOf(healer) == "Celebrate", 45);
        Assert.Equal(0, portrait.OwnLook.Grey);
    }

    [Fact]
    public void EnergyGrowsEachSecondAtTheCurrentRate()
    {
        m_game.SetUpFight(new([new("glof", 0, 0)], [new("grunt", 7, 4)]));
        var guard = m_game.Unit("glof");
        var rate = guard.GetCurrentStat(Stats.EnergyPerSecond);
        m_game.Ready();

        m_game.Wait(1.1);
        guard.AddCurrentStats(Stats.EnergyPerSecond, 10);
        m_game.Wait(1);

        Assert.Equal(2 * rate + 10, guard.GetCurrentStat(Stats.Energy));
    }

    [Fact]
    public void AStunnedUnitStopsStrikingAndShowsItUntilTheStunEnds()
    {
        m_game.SetUpFight(new([new("glof", 3, 2)], [new("grunt", 4, 2)]) { EnemyHealth = 10 });
        var grunt = m_game.Unit("grunt");
        var icons = grunt.Node.FindInChildren<EffectIconManager>()!.ActiveIcons;
        m_game.Ready();

        var stun = new BattleEffectsData
        {
            Type = "Stun",
            Resource = "Stun",
            Duration = 3,
        };
        m_game.Resolve<BattleEffectsManager>().ExecuteEffect(stun, null, grunt, BattleEffectContext.PlayerSkill, 0);
        m_game.Wait(2.9);
        Assert.Equal(0, grunt.Statistics.GetStatistic(Info.BasicAttackActivations));
        Assert.Equal(IconEffectType.Stun, Assert.Single(icons).EffectType);

        m_game.Wait(1.5);
        Assert.Equal(1, grunt.Statistics.GetStatistic(Info.BasicAttackActivations));
        Assert.Empty(icons);
    }

    [Fact]
    public void ABomberKilledDuringAnUltimateStillGoesOff()
    {
        StartUltimate(new Piece("bomber", 5, 0));
        var bomber = m_game.Unit("bomber");

        Kill(bomber);
        m_game.Until(() => bomber.IsDead);

        Assert.Equal(1, bomber.Statistics.GetStatistic(Info.SpecialSkillActivations));
    }

    [Fact]
    public void AUnitWithoutARigOrStatsIsLoggedAndTheFightGoesOn()
    {
        m_game.ToleratesErrors = true;
        var stats = m_game.Units.GetEnemyUnitDataByKey("grunt")!.UnitStatsList;
        m_game.Units.EnemyUnitDatas.Add(
            new()
            {
                Key = "ghost",
                PrefabKey = "Ghost",
                UnitStatsList = stats,
            }
        );
        m_game.Units.EnemyUnitDatas.Add(
            new()
            {
                Key = "husk",
                PrefabKey = "Grunt",
                UnitStatsList = [stats[0] with { Level = 2 }],
            }
        );
        m_game.SetUpFight(
            new([new("glof", 3, 2)], [new("nobody", 7, 0), new("ghost", 7, 1), new("husk", 7, 2), new("grunt", 4, 2)])
        );

        Assert.All(
            ["nobody", "Ghost", "husk"],
            key => Assert.Contains(m_game.Log, entry => entry.Level != LogLevel.Info && entry.Message.Contains(key))
        );
        var grunt = Assert.Single(m_game.Units.Enemies);
        m_game.Ready();
        m_game.Until(() => grunt.IsDead, 45);
    }

    [Fact]
    public void OnlyAHeroBehindABossShinesThroughHim()
    {
        m_game.SetUpFight(new([new("glof", 3, 1), new("fenna", 3, 3)], [new("boss_klak", 4, 2), new("grunt", 4, 1)]));
        m_game.Wait(0.5);
        Assert.True(Shines("glof"));
        Assert.False(Shines("fenna"));
        Assert.False(Shines("grunt"));

        bool Shines(string key) =>
            m_game.Unit(key).Node.FindAll<Echo>(includeInactive: true).Single().IsActiveAndEnabled;
    }

    // The hero and the grunt stand behind the boss, one to each side, and the imp next to him.
    [Fact]
    public void AFigureIsHitWhereverItIsSeenAndABossHidesNobodyFromThePointer()
    {
        m_game.UnlockSpells("fireball");
        m_game.SetUpFight(
            new([new("glof", 3, 1)], [new("boss_klak", 4, 2), new("grunt", 4, 1), new("nutkin_mini", 5, 2)])
            {
                EnemyHealth = 10,
            }
        );
        string[] fighters = ["boss_klak", "glof", "grunt", "nutkin_mini"];
        var selection = m_game.Resolve<UnitSelectionManager>();
        m_game.Wait(1);
        foreach (var fighter in fighters)
        {
            m_game.Tap(BrowOf(fighter));
            Assert.Equal(fighter, selection.CurrentSelectedUnit);
            selection.DeselectCharacter();
        }

        m_game.Ready();
        var spell = m_game.Resolve<PlayerSkillUIController>().GetPlayerSkillView("fireball")!;
        m_game.Until(() => spell.CurrentState == PlayerSkillUIItem.State.Interactable, 60);
        m_game.Press("Spell fireball");
        foreach (var fighter in fighters)
        {
            m_game.MoveTo(BrowOf(fighter));
            Assert.Equal(fighter, spell.m_draggableSkill.CurrentUnit?.BattleUnitData.Key);
        }
        m_game.MoveTo(new Int2(60, 360));
        m_game.Release();

        m_game.Tap("Spell fireball");
        m_game.Tap(BrowOf("boss_klak"));
        Assert.Equal(PlayerSkillUIItem.State.Loading, spell.CurrentState);

        Int2 BrowOf(string key)
        {
            var figure = m_game.Unit(key).BattleUnitView.SkeletonAnimation;
            var brow = Vector2.Lerp(figure.GetPoint("top"), figure.Node.Position, 0.15f);
            var seen = Camera.Main!.WorldToScreen(brow);
            return new((int)seen.X, (int)(m_game.Runtime.ScreenSize.Y - seen.Y));
        }
    }

    private static string ClipOf(BattleUnit unit) =>
        unit.BattleUnitView.SkeletonAnimation.State.GetCurrent()!.Clip.Name;

    private static void Kill(BattleUnit unit) =>
        unit.DecreaseCurrentStats(Stats.Health, unit.GetCurrentStat(Stats.Health));

    private BattleUnit StartUltimate(params Piece[] others)
    {
        m_game.SetUpFight(new([new("glof", 0, 2)], [new("grunt", 7, 2), .. others]) { EnemyHealth = 10 });
        m_game.Ready();
        var guard = m_game.Unit("glof");
        guard.AddCurrentStats(Stats.Energy, 100);
        m_game.Until(() => IsPresenting);
        return guard;
    }
}
