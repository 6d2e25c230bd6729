using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Lessons;
using Solmira.Resort.Production.Workshops;

namespace Solmira.Driving;

/// <summary>Puts a resort into the state in which a feature's lesson finds it, and starts that.</summary>
internal static class LaterLessonDriving
{
    private static readonly Dictionary<string, Action<GameDriver>> s_preparations = new()
    {
        [RestoringLesson.NAME] = game => game.GrowTo(2),
        [TradingLesson.NAME] = game => game.RestoreTradingPost(),
        [CargoLesson.NAME] = game => game.RestoreHarbour(Math.Max(5, game.Levels.CurrentLevel)),
        [NicknameLesson.NAME] = game => game.GrowTo(6),
        [WorkshopLesson.NAME] = game =>
        {
            game.GrowTo(7);
            game.BuildProducers(WorkshopAssets.MILL_KEY);
        },
        [DealerLesson.NAME] = game =>
        {
            game.GrowTo(8);
            game.RestoreWagon();
        },
        [VisitLesson.NAME] = game => game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.SOCIAL }),
    };

    /// <summary>In the order in which a resort grows into them.</summary>
    public static IEnumerable<string> LaterLessonNames => s_preparations.Keys;

    extension(GameDriver game)
    {
        /// <summary>As far as the lesson needs. What is there already stays as it is.</summary>
        public void PrepareFor(string lesson) => s_preparations[lesson](game);

        /// <summary>As far as the lesson needs, and with no screen left open.</summary>
        public void GrowFor(string lesson)
        {
            game.PrepareFor(lesson);
            game.Wait(3);
            game.Resolve<ScreenManager>().CloseAllScreens();
            game.Wait(1);
        }

        /// <summary>Starts a lesson again as a quest's reward would for the first time.</summary>
        public void RewardLesson(string lesson)
        {
            game.Resolve<TutorialPersistence>().RemoveTutorialFromPersistence(lesson);
            game.Claim(new TutorialReward(lesson));
            game.Step(2);
        }

        private void GrowTo(int level) => game.Levels.DebugPlayerLevelUp(Math.Max(level, game.Levels.CurrentLevel));
    }
}
