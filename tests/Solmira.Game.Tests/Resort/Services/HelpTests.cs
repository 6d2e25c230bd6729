using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.UI.Help;

namespace Solmira.Game.Tests.Resort.Services;

public sealed class HelpTests
{
    [Theory]
    [InlineData("button", false, true)]
    [InlineData("popup", true, false)]
    [InlineData("both", true, true)]
    public void ATriggerDecidesWhetherAHelpOpensOnceByItselfAndHasAButton(string trigger, bool popsUp, bool hasButton)
    {
        using var server = new OwnServer();
        server.Write(
            "text/helper/english.json",
            $$"""
            { "storage": { "screen_type": "Untitled", "trigger_type": "{{trigger}}",
              "messages": [{ "resource": "missing", "message": "Keep it tidy." }] } }
            """
        );
        using var game = GameDriver.InResort(server.Launch);

        game.Tap("Storage");
        game.Wait(1);
        Assert.Equal((popsUp, popsUp), (game.Sees("Keep it tidy."), game.Sees("Untitled")));
        game.Key(Key.Escape);
        game.Wait(1);
        game.SaveOnServer();
        game.RestartWithoutPreferences();
        game.Load();
        game.EnterResort();
        game.Tap("Storage");
        game.Wait(1);

        Assert.Equal((false, hasButton), (game.Sees("Keep it tidy."), game.Sees("HowTo")));
        if (!hasButton)
            return;
        game.Tap("HowTo");
        game.Until("Keep it tidy.");
        Assert.Single(game.Find<HelperScreen>().Node.FindAll<HelperStepView>());
    }

    [Fact]
    public void TheBuildersHelpFollowsTheBuilding()
    {
        using var game = GameDriver.InResort();
        foreach (
            var (building, title) in new[] { ("shed", "How enlarging works"), ("tea_house", "How building works") }
        )
        {
            var shown = game.Resolve<BuildingService>().FetchFirstBuildingByModelKey(building);
            game.Resolve<ScreenManager>().GetScreen<UpgradeBuildingScreen>().Show(new(shown, null, true, true));
            game.Tap("HowTo");
            game.Until(title);
            Assert.DoesNotContain(
                game.Find<HelperScreen>().Node.FindAll<Image>(),
                image => image.Sprite == Art.Get("icons/mail")
            );
            game.Resolve<ScreenManager>().CloseAllScreens();
            game.Wait(1);
        }
    }
}
