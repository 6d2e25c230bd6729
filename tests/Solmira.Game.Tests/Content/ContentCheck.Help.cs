using Solmira.Resort.UI.Help;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckHelp()
    {
        foreach (var (key, help) in files.Json("text/helper/english").ToObject<Dictionary<string, Helper>>()!)
        {
            Require(Enum.TryParse<HelperScreenType>(key.Split('.')[0], out _), $"no screen asks for the help {key}");
            Require(help.HelperMessages.Count <= HelperScreen.STEPS, $"the help {key} has too many steps");
            RequireTexts($"helper.{help.ScreenType}", ".title");
            foreach (var step in help.HelperMessages)
                RequirePicture($"resort/{step.Resource}");
        }
    }
}
