using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Campaign.Lessons.Steps.Rounds;
using Solmira.Campaign.Lessons.Steps.Screens;
using Solmira.Campaign.Lessons.Steps.Shop;
using Solmira.Campaign.Lessons.Steps.Spells;
using Solmira.Campaign.Lessons.Steps.Spotlighting;
using Solmira.Common.Tutorial;
using Solmira.Resort.Lessons.Steps.Screens;

namespace Solmira.Game.Tests.Common.Tutorial;

/// <summary>The steps that the lessons do not use, and those whose target is missing.</summary>
public sealed class StepTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AStepWithoutItsTargetLogsOneErrorAndTheTutorialGoesOn()
    {
        m_game.ToleratesErrors = true;
        m_game.UnlockSpells("fireball");
        SetUpFight();
        m_game.Units.ClearTeam(BattleUnitType.Enemy);
        var (nowhere, cell) = (new Int2(40, 40), new Int2(1, 1));
        TutorialBaseStep[] steps =
        [
            new DebugTutorialStep("Reached"),
            new LoadBattleStageTutorialStep("nowhere"),
            new WinBattleConditionalTutorialStep(new DelayTutorialStep(0)),
            new BuyBattleUnitTutorialStep("nobody", cell),
            new ClickOnNodeTutorialStep(nowhere),
            new MoveBattleUnitTutorialStep("", cell),
            new MoveBattleUnitTutorialStep("nobody", cell),
            new SellBattleUnitTutorialStep("nobody"),
            new SetDraggableEnabledTutorialStep(DraggableElementEnum.PlayerSkill, "nothing", true),
            new TapOnPlayerSpellTutorialStep("nothing"),
            new UsePlayerSkillTutorialStep("fireball", nowhere),
            new UsePlayerSkillInLowestLifeEnemyTutorialStep("fireball"),
            new ActivateVignetteOnUnitViewTutorialStep("nobody", default),
            new ActiveVignetteOnCharacterTutorialStep("nobody", default),
            new ActivateVignetteOnObjectWithPathTutorialStep("No/Where", VignetteLocation.Map),
            new ActiveVignetteBetweenNodesTutorialStep(cell, nowhere),
            new ActiveVignetteAreaAroundUnitTutorialStep("nobody", cell, cell),
            new ClickOnBattleUnitUpgradeHUDTutorialStep("fenna"),
            new ClickOnUpgradeBattleUnitTutorialStep(),
            new SelectBattleStageTutorialStep("nowhere"),
            new ClickOnDeckSlotTutorialStep(9),
        ];

        m_game.Learn([.. steps, new DialogTutorialStep("unwritten")]);

        Assert.Equal(steps.Length, m_game.Errors.Count);
        Assert.Equal(1, Time.Scale);
        Assert.Null(m_game.Runtime.Scenes.Find<Spotlight>());
    }

    [Fact]
    public void AHeroIsPickedForADealtDeckAndAStageAwaited()
    {
        m_game.UnlockHeroes("fenna", "pemba");
        m_game.Learn(
            new LockDeckAutoLoadTutorialStep(true),
            new SetPlayerDeckTutorialStep(["glof"]),
            new LockRoundPresentationTutorialStep(true),
            new OverrideInterstitialBehaviour(InterstitialAvailableStatus.Disabled),
            new MoveMapScreenTutorialStep(9, time: 0.2f),
            new MoveMapScreenTutorialStep(0),
            new SelectBattleStageTutorialStep("stage_fp_01"),
            new ClickOnStartStageTutorialStep(),
            new ClickOnDeckSlotTutorialStep(1),
            new ClickOnSelectionCharacterTutorialStep(2),
            new ClickOnSelectionCharacterPrimaryTooltipActionTutorialStep(2)
        );
        Assert.Equal(
            ["glof", "pemba"],
            m_game.Resolve<DeckService>().GetPlayerDeckAsUnitData().Select(hero => hero.Key)
        );

        m_game.Teach(new WaitStageStartTutorialStep("stage_fp_01"), new WaitRoundStartTutorialStep());
        m_game.Tap("Start");
        Assert.IsType<WaitRoundStartTutorialStep>(m_game.LessonStep);
        m_game.Until(() => m_game.Lesson is null, timeout: 3);
        Assert.True(m_game.Resolve<RoundPresentationView>().IsLocked);

        m_game.Teach(new OverrideInterstitialBehaviour(InterstitialAvailableStatus.Forced, "Rock"));
        var cards = m_game.Resolve<BattleInterstitialService>();
        Assert.Equal((true, false), (cards.CanShowObject("Rock"), cards.CanShowObject("Grunt")));
    }

    [Fact]
    public void ScreensAreConcealedClosedAndWaitedFor()
    {
        m_game.Teach(
            new HideAllScreensTutorialStep(onlyAlpha: true),
            new LockScreenShowTutorialStep(LockShowScreenTypes.LootBox),
            new WaitPlayerTapOrXSecondsTutorialStep(vignette: new()),
            new ShowAllHiddenScreensTutorialStep(),
            new UnlockScreensTutorialStep(),
            new WaitScreenCloseTutorialStep("CharacterList")
        );
        m_game.Wait(5);
        var service = m_game.Resolve<TutorialService>();
        Assert.False(m_game.Sees("Play"));
        Assert.True(m_game.Resolve<VignetteEffect>().IsShown);
        Assert.Equal(
            (true, false),
            (
                service.IsScreenLocked(LockShowScreenTypes.LootBox),
                service.IsScreenLocked(LockShowScreenTypes.BuyMissingItem)
            )
        );

        m_game.Tap(new Int2(640, 360));
        Assert.False(m_game.Resolve<VignetteEffect>().IsShown);
        Assert.False(service.IsScreenLocked(LockShowScreenTypes.LootBox));
        m_game.Visit("Heroes", "Back", "Heroes");

        m_game.Learn(
            new WaitPlayerTapOrXSecondsTutorialStep(0.2f),
            new DialogTutorialStep("lesson.welcome") { HideCurrentScreen = true }
        );
        Assert.Equal(["Map"], m_game.OpenScreens);
    }

    [Fact]
    public void AHintThatGaveWayToAConversationClosesNoLaterOne()
    {
        m_game.Teach(new DialogTutorialStep("lesson.coins"), new WaitScreenCloseTutorialStep("CharacterList"));
        m_game.ShowConversation("story.sneeze");
        while (m_game.IsInConversation)
        {
            m_game.NextLine();
            m_game.Wait(0.5);
        }

        m_game.ShowConversation("story.toll");
        m_game.Resolve<MapManager>().OpenHeroesScreen();
        m_game.Wait(1);
        Assert.Equal(["Map", "Dialog", "CharacterList"], m_game.OpenScreens);
    }

    [Fact]
    public void TheShelfIsNarrowedAndReadyWaitsForTheManaToBeSpent()
    {
        SetUpFight("glof", "fenna", "pemba");
        m_game.Learn(
            new SetCharacterShopItemTutorialStep("pemba", false),
            new ClickOnCharacterShopItemViewTutorialStep(placedUnitIndex: 0)
        );
        Assert.False(m_game.Sees("Card pemba"));
        Assert.Equal("glof", m_game.Resolve<UnitSelectionManager>().CurrentSelectedUnit);

        m_game.Teach(
            new SetDraggableEnabledTutorialStep(DraggableElementEnum.UnitShopItem, "fenna", false),
            new LockStartButtonBasedOnManaTutorialStep(ActivationEnum.Enable, 0, 2),
            new WaitSpentManaTutorialStep(2)
        );
        m_game.Drag("Card fenna", "Cell 1,1");
        var ready = m_game.Resolve<BattleReadyView>().ReadyButton;
        Assert.NotNull(m_game.Lesson);
        Assert.False(ready.Interactable);

        m_game.Buy("fenna", 1, 1);
        Assert.Null(m_game.Lesson);
        Assert.True(ready.Interactable);
    }

    [Fact]
    public void APurchaseAMoveAndASaleEachWaitForTheirGoal()
    {
        SetUpFight("glof", "fenna");
        var goal = m_game.Grid.FindNode(new Int2(1, 2))!;
        m_game.Teach(
            new BuyBattleUnitTutorialStep("fenna", new Int2(3, 1)) { AlsoAllowed = static _ => true },
            new MoveBattleUnitTutorialStep("fenna", goal.Index),
            new SetStartRoundButtonActiveTutorialStep(false),
            new SellBattleUnitTutorialStep("glof")
        );
        m_game.Wait(0.5);
        Assert.Equal(["Buy"], PointerTargets.All().Select(target => target.Node.Name));
        m_game.Drag("Card fenna", m_game.Grid.FindNode(new Int2(5, 0))!);
        m_game.Wait(1);
        m_game.Tap(new Int2(753, 230)); // The enemy's half.
        m_game.Until("First follow the arrow");
        Assert.IsType<BuyBattleUnitTutorialStep>(m_game.LessonStep);
        m_game.Drag("Card fenna", "Cell 3,3");

        Assert.IsType<MoveBattleUnitTutorialStep>(m_game.LessonStep);
        m_game.Wait(0.5);
        var fenna = m_game.Unit("fenna");
        m_game.Drag(fenna, m_game.Grid.FindNode(new Int2(2, 0))!);
        m_game.Drag(fenna, "Mana");
        m_game.Press(fenna);
        m_game.MoveTo(goal);
        m_game.SetFocus(false);
        m_game.Release();
        m_game.SetFocus(true);
        Assert.IsType<MoveBattleUnitTutorialStep>(m_game.LessonStep);
        Assert.Equal(new Int2(3, 3), m_game.Grid.GetNodeByUnit(fenna)?.Index);
        Assert.True(goal.IsHighlighted);
        m_game.Drag(fenna, goal);

        m_game.Wait(0.5);
        foreach (var cell in (Int2[])[new(2, 0), new(6, 2), new(1, 2)])
        {
            m_game.Drag(m_game.Unit("glof"), m_game.Grid.FindNode(cell)!);
            Assert.IsType<SellBattleUnitTutorialStep>(m_game.LessonStep);
        }
        m_game.Drag(m_game.Unit("glof"), "Sell zone");
        Assert.Null(m_game.Lesson);
        Assert.Null(m_game.Units.GetBattleUnitByKey("glof"));
        Assert.False(m_game.Sees("Ready"));
    }

    [Fact]
    public void ASpellIsAwaitedTakenHoldOfAndCastAtACell()
    {
        m_game.UnlockSpells("fireball");
        SetUpFight();
        m_game.Ready();
        m_game.Teach(
            new WaitPlayerSpellReadyTutorialStep("fireball"),
            new TapOnPlayerSpellTutorialStep("fireball"),
            new UsePlayerSkillTutorialStep("fireball", new Int2(7, 0)),
            new SetTimeScaleTutorialStep(0.5f)
        );
        m_game.Until(() => m_game.PointedAt is not null);
        Assert.Equal((0, true), (Time.Scale, m_game.Resolve<VignetteEffect>().IsShown));

        m_game.Drag("Spell fireball", m_game.Grid.FindNode(new Int2(7, 0))!);
        Assert.Null(m_game.Lesson);
        Assert.Equal(0.5f, Time.Scale);

        m_game.Learn(
            new ForcePlayerSpellCooldownTutorialStep("fireball"),
            new ClickOnPlayerSpellTutorialStep("fireball")
        );
        Assert.Equal(PlayerSkillUIItem.State.PendingNode, m_game.Find<PlayerSkillUIItem>().CurrentState);
    }

    [Fact]
    public void OnlyTheWeakestEnemyTakesTheGuidedCast()
    {
        m_game.UnlockSpells("bolt", "fireball");
        m_game.SetUpFight(new FightPlan([new("glof", 0, 2)], [new("grunt", 7, 0), new("nutkin_mini", 7, 4)]));
        m_game.Ready();
        m_game.Teach(
            new ForcePlayerSpellCooldownTutorialStep("fireball"),
            new UsePlayerSkillInLowestLifeEnemyTutorialStep("fireball")
        );

        m_game.Press("Spell fireball");
        m_game.MoveTo(new Int2(640, 100));
        Assert.Equal([false, true], m_game.Resolve<BattleUnitManager>().Enemies.Select(IsOutlined));
        m_game.MoveTo(m_game.Unit("grunt"));
        m_game.Release();
        Assert.NotNull(m_game.Lesson);

        m_game.Wait(0.5);
        m_game.Drag("Spell fireball", m_game.Unit("nutkin_mini"));
        Assert.Null(m_game.Lesson);

        static bool IsOutlined(BattleUnit unit) => unit.BattleUnitView.SkeletonAnimation.OwnLook.OutlineWidth > 0;
    }

    [Fact]
    public void AnEffectWinsTheStageAndTheFinishScreenIsLeftOneButton()
    {
        m_game.SetUpFight(new FightPlan([new("glof", 0, 0)], [new("grunt", 7, 4)]) { EnemyHealth = 0.01f });
        m_game.Ready();
        var won = new SetVictoryScreenHomeButtonActiveTutorialStep(false);
        m_game.Learn(
            new ApplyEffectTutorialStep("fireball", ApplyEffectTutorialStep.AffectUnits.Character, "grunt"),
            new WaitStageEndTutorialStep("stage_fp_01"),
            new WaitOpenScreenTutorialStep("FinishBattle"),
            new WinBattleConditionalTutorialStep(goTo: won),
            new DebugTutorialStep("The stage was lost"),
            won,
            new SetDefeatScreenHomeButtonActiveTutorialStep(false),
            new SetUnlockCharacterHeroButtonActiveTutorialStep(true)
        );

        Assert.InRange(m_game.Battle.BattleTimeElapsed, 0, 2);
        m_game.Until("NextStage");
        Assert.False(m_game.Sees("Home"));
    }

    [Fact]
    public void SpotlightsLieOnTheirTargetsAndOneStepHidesBothOfTheFight()
    {
        SetUpFight();
        var (round, square) = (m_game.Resolve<VignetteEffect>(), m_game.Resolve<SquareVignetteEffect>());
        var (left, right) = (new Int2(2, 2), new Int2(4, 2));
        var (glof, card) = (m_game.Unit("glof").Node, m_game.Runtime.Scenes.FindByName("Card glof")!);
        (TutorialBaseStep, Spotlight, Node, float Width)[] cases =
        [
            (new ActivateVignetteOnUnitViewTutorialStep("glof", new Vector2(300)), round, card, 300),
            (new ActiveVignetteOnCharacterTutorialStep("glof", new Vector2(200)), round, glof, 200),
            (
                new ActiveVignetteBetweenNodesTutorialStep(left, right, VignettePosition.Center) { Pivot = new(0.5f) },
                round,
                glof,
                3 * 136
            ),
            (new ActiveVignetteAreaAroundUnitTutorialStep("glof", left, right), square, glof, 2 * 136),
        ];
        foreach (var (step, spotlight, target, width) in cases)
        {
            m_game.Teach(step);
            var seenAt = Canvas.WorldToScreen(target, target.WorldRect.Center);
            Assert.InRange(Vector2.Distance(spotlight.Node.ToWorld(spotlight.Hole.Center), seenAt), 0, 1);
            Assert.Equal(width, spotlight.Hole.Width, tolerance: 2);
        }

        Assert.Equal((0.65f, 0.85f), (round.Alpha, square.Alpha));
        m_game.Teach(new HideVignetteTutorialStep(isToHideWorldVignette: true));
        Assert.True(round.IsShown);
        m_game.Teach(new HideVignetteTutorialStep());
        Assert.Null(m_game.Runtime.Scenes.Find<Spotlight>());
    }

    [Fact]
    public void TheCornerVignetteClampsItsSizeAndFallsBackToItsFirstAlpha()
    {
        m_game.ToleratesErrors = true;
        var manager = m_game.Resolve<VignetteManager>();
        var vignette = m_game.Runtime.Scenes.FindByName("Vignette")!.Get<Vignette>();

        manager.SetVignette(size: 20, (VignetteAlpha)3, shape: 0, x: 0, y: 0);

        Assert.Equal(vignette.Node.Size * 1.5f, vignette.Hole.Size);
        Assert.Equal(manager.GetVignetteAlpha(0), vignette.Alpha);
        Assert.EndsWith("index is out of range", Assert.Single(m_game.Errors).Message);
    }

    /// <summary>Glof is on the board, and the other heroes are on the shelf.</summary>
    private void SetUpFight(params string[] deck)
    {
        m_game.SetDeck(deck is [] ? ["glof"] : deck);
        m_game.SetUpFight(new FightPlan([], [new("grunt", 7, 2)]) { EnemyHealth = 20 });
        m_game.Spawn(new("glof", 3, 2));
    }
}
