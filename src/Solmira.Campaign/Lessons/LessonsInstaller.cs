using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons;

/// <summary>The four lessons that take a new player from the first fight to the first spell, each starting the next.</summary>
internal sealed class LessonsInstaller : IInstaller
{
    public static Tutorial[] Lessons() =>
        [FirstFightLesson.Create(), TeamworkLesson.Create(), CampLesson.Create(), SpellLesson.Create()];

    public void InstallBindings(Container container)
    {
        foreach (var lesson in Lessons())
            container.BindTutorial(lesson);
    }
}
