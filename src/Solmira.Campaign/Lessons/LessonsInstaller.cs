using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons;

/// <summary>The four lessons that take a new player from the first fight to the first spell, each starting the next.</summary>
internal sealed class LessonsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.BindTutorial(FirstFightLesson.Create());
        container.BindTutorial(TeamworkLesson.Create());
        container.BindTutorial(CampLesson.Create());
        container.BindTutorial(SpellLesson.Create());
    }
}
