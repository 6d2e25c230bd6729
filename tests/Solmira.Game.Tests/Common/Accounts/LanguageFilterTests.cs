using Corvane.SDK;
using Corvane.Server;
using Solmira.Common.Accounts;

namespace Solmira.Game.Tests.Common.Accounts;

public sealed class LanguageFilterTests
{
    private static LanguageFilterController Filter => CorvaneSDK.LanguageFilterController;

    [Fact]
    public void LoadingFetchesListsThatSeeThroughDisguises()
    {
        using var game = GameDriver.Loaded();
        game.Until(() => Filter.CanCheckWord);

        string[] banned = ["Admin", "the ADMIN here", "4dm1n", "a.d-m\ti n", "", " \t\""];
        string[] allowed = ["Badminton", "Glof 2", "Word", "From"];
        Assert.Equal(banned, banned.Concat(allowed).Where(Filter.IsWordBanned));
    }

    [Fact]
    public void AFailedDownloadTellsAllWhoWaitAndKeepsTheLists()
    {
        using var game = GameDriver.Loaded();
        game.Until(() => Filter.CanCheckWord);
        game.ToleratesErrors = true;
        List<bool> answers = [];

        Filter.Initialize("../missing", "Forbidden", "Replace", answers.Add);
        Filter.UpdateList(answers.Add);
        game.Wait(1);

        Assert.Equal([false, false], answers);
        Assert.Contains("Response:4", Assert.Single(game.Errors).Message);
        Assert.True(Filter.IsWordBanned("admin"));
    }

    [Theory]
    [InlineData("\"x\",\"yx\"")]
    [InlineData("\"x\",\"xx\"")]
    [InlineData("\"x\",\"y\"\n\"y\",\"x\"")]
    public void ReplacementsWithoutAnEndBanTheNameInsteadOfHanging(string rows)
    {
        var folder = Directory.CreateTempSubdirectory("solmira-");
        var words = folder.CreateSubdirectory("words").FullName;
        File.WriteAllText(Path.Combine(words, "replace.csv"), $"\"From\",\"To\"\n{rows}");
        File.WriteAllText(Path.Combine(words, "forbidden.csv"), "\"Word\"\n\"foul\"");
        using (
            var server = CorvaneServer.Start(
                new() { DataDirectory = folder.FullName, ContentDirectory = folder.FullName }
            )
        )
        using (var game = new GameDriver(new() { Server = new Uri(server.Address) }, stage: _ => { }))
        {
            Filter.Initialize();
            game.Until(() => Filter.CanCheckWord);

            Assert.Equal((true, false), (Filter.IsWordBanned("Max"), Filter.IsWordBanned("Glof")));
            Assert.Contains("too many iterations", Assert.Single(game.Errors).Message);
        }
        folder.Delete(recursive: true);
    }
}
