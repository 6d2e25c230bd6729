using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Lessons;
using Solmira.Resort.Production.Workshops;

namespace Solmira.Lab.Driving;

/// <summary>Puts a resort into the state in which a feature's lesson finds it, and starts that.</summary>
internal static class LaterLessonDriving
{
    private static readonly Dictionary<string, Action<GameDriver>> s_preparations = new()
    {
        [RestoringLesson.NAME] = game => game.Levels.DebugPlayerLevelUp(2),
        [TradingLesson.NAME] = game => game.RestoreTradingPost(),
        [CargoLesson.NAME] = game => game.RestoreHarbour(),
        [NicknameLesson.NAME] = game => game.Levels.DebugPlayerLevelUp(6),
        [WorkshopLesson.NAME] = game =>
        {
            game.Levels.DebugPlayerLevelUp(7);
            game.BuildProducers(WorkshopAssets.MILL_KEY);
        },
        [DealerLesson.NAME] = game =>
        {
            game.Levels.DebugPlayerLevelUp(8);
            game.RestoreWagon();
        },
        [VisitLesson.NAME] = game => game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.SOCIAL }),
    };

    /// <summary>In the order in which a resort grows into them.</summary>
    public static IEnumerable<string> LaterLessonNames => s_preparations.Keys;

    extension(GameDriver game)
    {
        /// <summary>As far as the lesson needs, and with no screen left open.</summary>
        public void GrowFor(string lesson)
        {
            s_preparations[lesson](game);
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
    }
}
