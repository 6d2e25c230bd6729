using Solmira.Resort.Production;
using Solmira.Resort.Production.Workshops;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckHalls()
    {
        foreach (var row in files.Table<GameFactoryData>("factory").Where(row => row is not FactoryData))
        {
            var look = row is FennickUniversityData ? row.Key : "workshop";
            RequireTexts($"screen.workshop.{row.Key}", ".title");
            RequireTexts($"screen.{look}", ".speed_up_ad_cooldown_text", ".empty", ".completed");
            foreach (var picture in new[] { $"{look}_left", $"{look}_middle", $"{row.Key}-locked" })
                RequirePicture(WorkshopAssets.FOLDER + picture);
            Require(JobsOf(row).Count() <= WorkshopScreen.CARDS, $"{row.Key} has more jobs than its hall has cards");
        }
    }
}
