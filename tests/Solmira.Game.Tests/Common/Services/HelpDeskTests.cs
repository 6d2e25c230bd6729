using Corvane.SDK;
using Solmira.Common.Platform.HelpDesk;
using Solmira.Common.Platform.Push;
using Solmira.Common.Services.HelpDesk;

namespace Solmira.Game.Tests.Common.Services;

public sealed class HelpDeskTests
{
    [Fact]
    public async Task SupportOpensTheHelpPageAndKnowsThePlayer()
    {
        using var game = GameDriver.Loaded();
        game.Resolve<HelpshiftCustomManager>().ShowHelpshiftFAQ();

        var visit = Assert.Single(game.ReadJournal(LocalHelpDesk.FILE_NAME));
        var fields = visit["config"]!["customIssueFields"]!;
        Assert.Equal(CorvaneSDK.Player.Player!.PlayerId, visit["user"]!["userId"]);
        Assert.Equal(game.Server.Options.ContentEnvironment, fields["content_bucket"]!["value"]);
        Assert.DoesNotContain(DeviceIdentity.Id, visit.ToString());
        using var browser = new HttpClient();
        Assert.Contains("id=\"questions\"", await browser.GetStringAsync(Assert.Single(game.OpenedUrls)));
    }

    [Fact]
    public void OnlyItsOwnPushMessagesReachTheHelpDesk()
    {
        using var game = GameDriver.Loaded();
        foreach (var origin in new[] { "shop", "helpshift" })
            game.Resolve<LocalCloudMessaging>()
                .Send(new("test", new Dictionary<string, string> { ["origin"] = origin }));
        game.Step();

        Assert.EndsWith("origin:helpshift", Assert.Single(game.Log, entry => entry.Message.Contains("event_")).Message);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARequestIsReportedAsFiledOnlyIfItIs(bool isWritable)
    {
        using var game = GameDriver.Loaded();
        game.ToleratesErrors = !isWritable;
        if (!isWritable)
            Directory.CreateDirectory(Path.Combine(game.DataDir, LocalHelpDesk.FILE_NAME));
        bool? answer = null;
        Coroutiner.DoCoroutine(
            game.Resolve<HelpshiftCustomManager>().CreateIssueRequest("Help & more", filed => answer = filed)
        );
        game.Until(() => answer is not null);

        Assert.Equal(isWritable, answer);
        if (isWritable)
            Assert.Equal("Help & more", Assert.Single(game.ReadJournal(LocalHelpDesk.FILE_NAME))["messageBody"]);
    }

    [Fact]
    public void OpeningAnIssueAnswersItsCaller()
    {
        using var game = new GameDriver(stage: _ => { });
        bool? answer = null;
        game.Resolve<HelpshiftCustomManager>().OpenIssue("Delete my data", opened => answer = opened);

        Assert.False(answer);
    }
}
