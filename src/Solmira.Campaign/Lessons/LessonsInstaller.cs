using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons;

/// <summary>
/// The four lessons of the battle mode. The first three start each other; the last waits for the player's next fight.
/// </summary>
internal sealed class LessonsInstaller : IInstaller
{
    public static Tutorial[] Lessons() =>
        [FirstFightLesson.Create(), TeamworkLesson.Create(), CampLesson.Create(), SpellLesson.Create()];

    public void InstallBindings(Container container)
    {
        foreach (var lesson in Lessons())
            container.BindTutorial(lesson);
        container.Bind<SpellLessonStarter>();
    }
}
