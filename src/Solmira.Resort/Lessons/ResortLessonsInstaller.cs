using Solmira.Common.Tutorial;

namespace Solmira.Resort.Lessons;

/// <summary>The resort's lessons: the first few start each other, and a quest's or a level's reward starts each later one.</summary>
internal sealed class ResortLessonsInstaller : IInstaller
{
    public static Tutorial[] Lessons() => [.. FirstLessons.Create(), .. LaterLessons.Create()];

    public void InstallBindings(Container container)
    {
        foreach (var lesson in Lessons())
            container.BindTutorial(lesson);
    }
}
