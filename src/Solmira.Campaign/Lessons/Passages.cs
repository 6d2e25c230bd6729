using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Campaign.Lessons.Steps.Rounds;
using Solmira.Campaign.Lessons.Steps.Screens;
using Solmira.Campaign.Lessons.Steps.Shop;
using Solmira.Common.Tutorial;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The runs of steps that repeat in the battle mode's lessons.</summary>
internal static class Passages
{
    public const string FINISH_SCREEN = "FinishBattle";
    public const string TEAM_SCREEN = "CharacterSelection";
    private const string UNLOCK_SCREEN = "UnlockEvent";

    /// <summary>From wherever the player is to the first preparation of a stage that cannot be lost for good.</summary>
    public static TutorialBaseStep[] EnterStage(string stageKey) =>
        [
            new HideAllScreensTutorialStep(),
            new SetUnlimitRetriesTutorialStep(true),
            new LoadBattleStageTutorialStep(stageKey),
            NextPreparation(),
        ];

    /// <summary>The player is free meanwhile, to put away the cards that introduce new enemies.</summary>
    public static TutorialBaseStep NextPreparation() =>
        new WaitRoundStateStartTutorialStep<PreparationState>(unlockPlayer: true);

    /// <summary>A hint in a fight: beside the hero cards, where it hides nothing of the board.</summary>
    /// <param name="x">From the middle. There is room for two cards, unless the lesson has more.</param>
    public static DialogTutorialStep SayOnTheShelf(string hint, float x = 60) => SayBelow(hint, x);

    /// <summary>Shows how a hero is bought, and a good place for one. The player may do something else instead.</summary>
    public static TutorialBaseStep[] SuggestHero(string hint, string hero, Int2 cell) =>
        OnlyIf<BattleShopManager>(
            shop =>
                shop.IsPreparing
                && shop.CurrentAvailableCharacters.TryGetValue(hero, out var data)
                && shop.FindUnit(data) is null,
            [SayOnTheShelf(hint), new SuggestHeroTutorialStep(hero) { Cell = cell }]
        );

    /// <summary>Shows how a hero on the board is given another star. The player may do something else instead.</summary>
    public static TutorialBaseStep[] SuggestStar(string hint, string hero) =>
        OnlyIf<BattleShopManager>(
            shop => shop.CurrentAvailableCharacters.TryGetValue(hero, out var data) && shop.CanMergeUnit(data),
            [SayOnTheShelf(hint), new SuggestHeroTutorialStep(hero)]
        );

    /// <summary>Has Ready pressed, unless it has been, and the round fought, again and again until it is won.</summary>
    /// <param name="hint">What is said beside the button. Before they press it, the player may spend and move as they like.</param>
    /// <param name="advice">What is shown before the button is.</param>
    public static TutorialBaseStep[] WinRound(string hint, params TutorialBaseStep[] advice)
    {
        var (lost, won) = (new TutorialCommentTutorialStep("Round lost"), new TutorialCommentTutorialStep("Round won"));
        return
        [
            .. Fight(hint, won, advice),
            lost,
            Say("retry", x: -300),
            new ClickOnButtonTutorialStep<FinishBattleScreen>(finish => finish.DefeatRetryButton)
            {
                PointerDirection = PointerDirection.Up,
            },
            new CloseDialogTutorialStep(),
            NextPreparation(),
            .. Fight("retry_mana", won, new SuggestHeroTutorialStep()),
            new LoseBattleConditionTutorialStep(goTo: lost),
            won,
        ];
    }

    /// <summary>
    /// A stage's fights and its end. The win is saved at once, and left out if the game ended before the lesson did.
    /// </summary>
    public static TutorialBaseStep[] WinStage(string stageKey, TutorialBaseStep[] fights) =>
        OnlyIf<StagePersistence>(
            stages => !stages.IsStageCleared(stageKey),
            [
                .. fights,
                new WaitStageEndTutorialStep(stageKey),
                new SaveBeforehandTutorialStep(),
                // Before the screen opens, so that they never show.
                new SetVictoryScreenMainActionButtonActiveTutorialStep(false),
                new SetVictoryScreenHeroesButtonActiveTutorialStep(false),
                new WaitOpenScreenTutorialStep(FINISH_SCREEN),
                new SetUnlimitRetriesTutorialStep(false),
                new ClickOnButtonTutorialStep<FinishBattleScreen>(finish => finish.HomeButton)
                {
                    PointerDirection = PointerDirection.Up,
                    AlsoTouchable = finish => [finish.m_finishScreenTipsView.Node, finish.m_rewardsRoot],
                },
                new CloseScreenTutorialStep(FINISH_SCREEN),
            ]
        );

    /// <summary>Past whatever the stage has unlocked.</summary>
    public static TutorialBaseStep[] CollectPrizes()
    {
        var (reveal, done) = (
            new TutorialCommentTutorialStep("Next unlock"),
            new TutorialCommentTutorialStep("On the map")
        );
        return
        [
            new DelayTutorialStep(0), // The prizes come just after the screen has gone.
            new JumpIfTutorialStep<ScreenManager>(screens => !screens.IsStaying(UNLOCK_SCREEN), goTo: done),
            reveal,
            new ClickOnNextButtonInUnlockScreenTutorialStep { PointerDirection = PointerDirection.Up },
            new JumpIfTutorialStep<ScreenManager>(screens => screens.IsStaying(UNLOCK_SCREEN), goTo: reveal),
            new CloseScreenTutorialStep(UNLOCK_SCREEN),
            done,
        ];
    }

    /// <summary>A lost round ends with the finish screen open.</summary>
    private static TutorialBaseStep[] Fight(string hint, TutorialBaseStep won, params TutorialBaseStep[] advice) =>
        [
            .. IfPreparing([
                SayOnTheShelf(hint),
                .. advice,
                .. IfPreparing([new ClickOnStartRoundTutorialStep(unlockPlayer: true)]),
            ]),
            new CloseDialogTutorialStep(),
            new WaitRoundStateStartTutorialStep<ResultState>(unlockPlayer: true),
            new WinRoundConditionalTutorialStep(goTo: won),
            new WaitOpenScreenTutorialStep(FINISH_SCREEN),
        ];

    private static TutorialBaseStep[] IfPreparing(TutorialBaseStep[] steps) =>
        OnlyIf<BattleStageManager>(battle => battle.RoundState is PreparationState, steps);
}
