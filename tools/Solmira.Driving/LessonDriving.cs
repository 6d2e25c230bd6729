using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Lessons.Steps.Screens;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.Levels.Retroactive;

namespace Solmira.Driving;

/// <summary>A pupil who does, through the pointer, whatever a tutorial asks. It needs a game that is loaded.</summary>
internal static class LessonDriving
{
    private const double LONGEST_TUITION = 900;

    extension(GameDriver game)
    {
        /// <summary>The tutorial that is running, if any.</summary>
        public Tutorial? Lesson => game.Runtime.Scenes.Active.Container.TryResolve<TutorialManager>()?.CurrentTutorial;

        public TutorialBaseStep? LessonStep =>
            game.Lesson is { } lesson ? lesson.TutorialSteps[lesson.CurrentStepIndex] : null;

        /// <summary>What the arrow or the hand shows, if one is to be seen on a node.</summary>
        public TutorialPointer.Data? PointedAt =>
            game.Runtime.Scenes.Find<TutorialPointer>()?.Shown is { Target: { IsActive: true } target } shown
            && CanvasGroup.AllowsInteraction(target)
                ? shown
                : null;

        /// <summary>Whether a tutorial is waiting for the player rather than for the game.</summary>
        public bool IsLessonAsking =>
            game.Lesson is not null
            && (
                game.PointedAt is not null
                || game.ButtonToReadOn() is not null
                || game.ButtonToLeave() is not null
                || game.IsAskedToClear()
            );

        /// <summary>Whether one of the first lessons leaves the player no choice of their own.</summary>
        public bool IsLessonSteering =>
            game.Lesson?.TutorialCategory == TutorialCategory.FTUE && game.Resolve<LockManager>().IsClickBlocked;

        /// <summary>Does the one thing that the tutorial asks for now; false if it asks for nothing.</summary>
        public bool FollowLesson()
        {
            if (!game.IsLessonAsking)
                return false;

            if (game.ButtonToReadOn() is { } button)
                game.Tap(button);
            else if (game.ButtonToLeave() is { } close)
                game.Tap(close);
            else if (game.IsAskedToClear())
                game.Key(Key.Escape);
            else if (game.PointedAt?.Target?.Find<TextField>() is not null)
                game.Submit("Pupil");
            else if (game.PointedAt is { Destination: { } destination } drag)
                game.Drag(drag.Target!, destination);
            else if (game.PointedAt is { Target: { } thing, WorldOffset: { } spot })
                game.Tap(game.PointAt(thing.Position + spot));
            else if (
                game.PointedAt!.Target!.Find<Button>() is { Interactable: false }
                && game.Battle.RoundState is PreparationState
            )
                game.Buy(game.Resolve<BattleShopManager>().CurrentAvailableCharacters.Keys.First(), 3, 2);
            else
                game.Tap(game.PointedAt!.Target!);
            game.Step(2);
            return true;
        }

        /// <summary>Follows the tutorials until a condition holds, or else until none is running.</summary>
        /// <param name="beforeMove">Runs each time that the player is asked for something.</param>
        public void FollowLessons(Func<bool>? until = null, Action? beforeMove = null)
        {
            until ??= () => game.Lesson is null;
            var end = Time.UnscaledNow + LONGEST_TUITION;
            while (true)
            {
                game.Until(() => until() || game.IsLessonAsking);
                if (until())
                    return;
                if (Time.UnscaledNow > end)
                    throw new DriverException(
                        $"The tutorial does not get past {game.Lesson?.CurrentStepName}. On the screen:\n{game.See()}"
                    );
                beforeMove?.Invoke();
                game.FollowLesson();
            }
        }

        /// <summary>From the hero's page, where the first lessons leave the player, into the next stage's first fight.</summary>
        public void FightAlone()
        {
            game.Wait(1.5);
            game.Visit("LevelUp/Continue", "Home", "Play", "Start");
            game.UntilPreparation();
            game.Buy("glof", 3, 2);
            game.Ready();
        }

        /// <summary>Writes into the text field that is on the screen.</summary>
        public void Submit(string text)
        {
            game.Retype(text);
            game.Key(Key.Enter);
        }

        /// <summary>Of a screen that a tutorial leaves to the player until they close it.</summary>
        private string? ButtonToLeave() =>
            game.LessonStep is WaitScreenCloseTutorialStep { ScreenKey: var key and not TutorialScreens.DIALOG }
            && game.Resolve<ScreenManager>().IsStaying(key)
                ? $"{key}Screen/Close"
                : null;

        /// <summary>Whether a tutorial waits for the bare map.</summary>
        private bool IsAskedToClear() =>
            game.LessonStep is WaitAllScreensCloseTutorialStep
            && !game.Resolve<LockManager>().IsClickBlocked
            && game.Resolve<ScreenManager>().GetLastScreen()
                is { AllowHideUsingEscape: true, IsClosing: false }
                    and not LootBoxScreen;

        private string? ButtonToReadOn()
        {
            var screens = game.Resolve<ScreenManager>();
            if (screens.GetLastScreen() is InterstitialScreen { IsClosing: false })
                return "Got it";
            if (screens.GetLastScreen() is ActScreen { IsClosing: false } act)
                return act.Node.FindInChildren<ActScreenGroup>()?.m_confirmButton.Node.IsActive == true
                    ? "Title card/Onward"
                    : null;
            if (screens.GetLastScreen() is LootBoxScreen { IsClosing: false, m_openButton.Interactable: true })
                return "Chest";
            if (
                screens.GetLastScreen()
                    is RetroactiveScreen { IsClosing: false }
                        or ResortLevelUpScreen { IsClosing: false }
                        or LevelUpScreen { IsClosing: false, IsScreenReady: true }
                && !game.Resolve<LockManager>().IsClickBlocked
            )
                return "Ok";
            if (screens.GetLastScreen() is not DialogScreen dialog)
                return null;
            return dialog.m_nextButton.Node.IsActive ? "Conversation/Next"
                : dialog.m_okButton.Node.IsActive ? "Mini dialog/OK"
                : null;
        }
    }
}
