using Solmira.Campaign.Lessons.Steps.Buttons;
using Solmira.Campaign.Lessons.Steps.Screens;
using Solmira.Common.Tutorial;
using static Solmira.Common.Tutorial.Teaching;

namespace Solmira.Campaign.Lessons;

/// <summary>The story between the fights: tutorials that only talk, each started once by a stage's reward.</summary>
internal sealed class StoryEpisodesInstaller : IInstaller
{
    private static readonly Vector2 s_atTheTeamsFeet = new(-255, -287);

    public void InstallBindings(Container container)
    {
        Episode(
            "story_lifeguard",
            [
                .. Talk("story.lifeguard"),
                new OpenMapScreenTutorialStep(),
                .. OnlyIf<TutorialManager>(tutorials => !tutorials.HasBeenElsewhere, Talk("story.booking")),
                new ShowWayToResortTutorialStep(),
            ]
        );
        Episode("story_toll", [.. Talk("story.stowaway"), .. Talk("story.toll")]);
        Episode("story_abdication", [.. Talk("story.abdication"), .. Talk("story.horoscope")]);
        Episode("story_warning", Talk("story.warning"));
        Episode("story_oath", Talk("story.oath"));
        Episode("story_sneeze", Talk("story.sneeze"));
        Episode("story_doorstep", Talk("story.doorstep"));
        Episode("story_hammock", Talk("story.hammock"));

        void Episode(string name, TutorialBaseStep[] steps) =>
            container.BindTutorial(new Tutorial(name, [new WaitHomeScreenTutorialStep(), .. steps]));
    }

    /// <summary>Its mini lines lie along the top edge, or at the team's feet, where they hide neither title nor cards.</summary>
    private static TutorialBaseStep[] Talk(string key) =>
        Either<ScreenManager>(
            screens => screens.IsStaying(Passages.TEAM_SCREEN),
            [new DialogTutorialStep(key, AnchorPoint.Center, s_atTheTeamsFeet) { IsFixed = true }],
            [AlongTheTop(key)]
        );
}
