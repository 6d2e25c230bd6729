using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Interstitials;
using Solmira.Campaign.BattleMeta.Shop;
using Solmira.Common.Tutorial;

namespace Solmira.Lab.Driving;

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
            game.Runtime.Scenes.Find<TutorialPointer>()?.Shown is { Target.IsActive: true } shown ? shown : null;

        /// <summary>Whether a tutorial is waiting for the player rather than for the game.</summary>
        public bool IsLessonAsking =>
            game.Lesson is not null && (game.PointedAt is not null || game.ButtonToReadOn() is not null);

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
            else if (game.PointedAt is { Destination: { } destination } drag)
                game.Drag(drag.Target!, destination);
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
                    throw new DriverException($"The tutorial does not get past {game.Lesson?.CurrentStepName}.");
                beforeMove?.Invoke();
                game.FollowLesson();
            }
        }

        private string? ButtonToReadOn()
        {
            var screens = game.Resolve<ScreenManager>();
            if (screens.GetLastScreen() is InterstitialScreen { IsClosing: false })
                return "Got it";
            if (screens.GetLastScreen() is ActScreen { IsClosing: false } act)
                return act.Node.FindInChildren<ActScreenGroup>()?.m_confirmButton.Node.IsActive == true
                    ? "Title card/Onward"
                    : null;
            if (screens.GetLastScreen() is not DialogScreen dialog)
                return null;
            return dialog.m_nextButton.Node.IsActive ? "Conversation/Next"
                : dialog.m_okButton.Node.IsActive ? "Mini dialog/OK"
                : null;
        }
    }
}
