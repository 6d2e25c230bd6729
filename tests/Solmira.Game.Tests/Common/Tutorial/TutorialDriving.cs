using Solmira.Common.Tutorial;

namespace Solmira.Game.Tests.Common.Tutorial;

/// <summary>Runs tutorials that a test has written in a game that is loaded.</summary>
internal static class TutorialDriving
{
    extension(GameDriver game)
    {
        public TutorialManager Tutorials => game.Resolve<TutorialManager>();

        public void Know(params Solmira.Common.Tutorial.Tutorial[] tutorials)
        {
            foreach (var tutorial in tutorials)
                game.Resolve<Container>().BindTutorial(tutorial);
            game.Tutorials.Init();
        }

        public void Teach(params TutorialBaseStep[] steps)
        {
            Assert.Null(game.Lesson);
            var name = $"test_{game.Tutorials.Tutorials.Count}";
            game.Know(new Solmira.Common.Tutorial.Tutorial(name, steps));
            game.Tutorials.TryStartTutorial(name);
        }

        /// <summary>Teaches the steps, and does as they ask until they are through.</summary>
        public void Learn(params TutorialBaseStep[] steps)
        {
            game.Teach(steps);
            game.FollowLessons();
        }
    }
}
