using Corvane.Microservices;
using Corvane.Models;
using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using Corvane.Runtime;
using Corvane.SDK;
using Corvane.SDK.Internal;
using Corvane.Server;

namespace Solmira.Game.Tests.Common.Backend;

public sealed class ClientAndServerTests : BackendTest
{
    private CorvaneServer Server =>
        field ??= Own(CorvaneServer.Start(new() { DataDirectory = Path.Combine(Folder, "server") }));

    [Fact]
    public void ASaveReturnsToTheSameDataFolderAfterARestart()
    {
        var player = Login();
        Assert.True(player.IsFTUE);
        Save(new PersistenceItem("heroes", """{"name":"Glöf"}"""));
        Assert.False(CorvaneSDK.Player.Player!.IsFTUE);
        Quit();

        Assert.Equal(player.PlayerId, Login().PlayerId);
        var save = Outcome<SyncGetInfo.Response>(CorvaneSDK.SyncController.Get);
        Assert.Equal([new("heroes", """{"name":"Glöf"}""")], save.Persistences);
        Assert.Equal(DateTimeKind.Utc, save.Player!.LastSaveGame.Kind);
        Assert.DoesNotContain(Logged, entry => entry.Level == LogLevel.Error);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("cut off\n")]
    public void AFolderWithoutASoundDeviceIdGetsANewOneAndANewPlayer(string? damaged)
    {
        var first = Login();
        Quit();
        var file = Path.Combine(Folder, DeviceIdentity.FILE_NAME);
        File.Delete(file);
        if (damaged is not null)
            File.WriteAllText(file, damaged);

        Assert.NotEqual(first.PlayerId, Login().PlayerId);
        Assert.Matches("^[0-9a-f]{32}$", File.ReadAllText(file));
    }

    [Fact]
    public void ARefusedSaveNamesItsReason()
    {
        Server.MarkSaveOutdated(Login().PlayerId);

        var error = Assert.IsType<CorvaneError>(Save());
        Assert.Equal(nameof(ErrorCode.IS_LOCAL_PERCISTENCE_OUTDATED), error.Message);
        Assert.Equal(CorvaneErrorCode.VALIDATION_ERROR, error.CorvaneErrorCode);
    }

    [Fact]
    public void AttributesAreFoundThroughSocialAccounts()
    {
        const string SOCIAL_ID = "a/b?c&d %2F";
        Login();
        Outcome<UpdateSocialId.Response>((ok, fail) => CorvaneSDK.Player.UpdateSocialId(SOCIAL_ID, ok, fail));
        Outcome<ConnectMedia.Response>(
            (ok, fail) => CorvaneSDK.SocialMediasController.Connect(SOCIAL_ID, SocialMediaPlatform.FACEBOOK, ok, fail)
        );
        Outcome<IncrementAttributeItems.Response>(
            (ok, fail) => CorvaneSDK.AttributesController.IncrementOneAttribute("level", 3, true, ok, fail)
        );

        SocialMediaDTO[] friends =
        [
            new("stranger", SocialMediaPlatform.FACEBOOK),
            new(SOCIAL_ID, SocialMediaPlatform.FACEBOOK),
        ];
        var scores = Outcome<SocialMediaLeaderboardScoreDTO[]>(
            (ok, fail) => CorvaneSDK.AttributesController.GetAttributesBySocialMedias(friends, ["level"], ok, fail)
        );

        Assert.Equal((SOCIAL_ID, 3), (Assert.Single(scores).SocialId, scores[0].Attributes[0].Value));
        Assert.Null(CorvaneSDK.Player.Player!.SocialId);
    }

    [Fact]
    public void TheRequestHistoryCanBeUploadedAndDoesNotGiveTheDeviceAway()
    {
        Login();
        Outcome<GetDevice.Response>((ok, fail) => CorvaneSDK.DevicesController.GetDevice(DeviceIdentity.Id, ok, fail));
        var history = Wire.Write(CorvaneHttp.GetRequestHistory());

        var stored = Outcome<StoreEndpoint.Response>(
            (ok, fail) =>
                Coroutiner.DoCoroutine(StoreEndpoint.Send(new("history", DeviceIdentity.Id, history), ok, fail))
        );
        using var download = Fennick.Modules.Requests.Request.Get(new Uri(stored.Url));
        Run(download.Send());

        Assert.Equal(history, download.DownloadDataAsText);
        Assert.Contains("/devices/***", history);
        Assert.Contains(CorvaneHttp.RequestHistory, request => request.Body.Contains("\"English\""));
        Assert.DoesNotContain(DeviceIdentity.Id, history);
    }

    private Player Login()
    {
        ConnectTo(Server.Address);
        return Outcome<LoginPlayer.Response>(
            (ok, fail) => CorvaneSDK.Player.LoginPlayer(ok, fail, new Player { Language = "English" }, "Desktop")
        ).Player!;
    }

    private object? Save(params PersistenceItem[] items) =>
        Assert.Single(
            Outcomes((ok, fail) => CorvaneSDK.SyncController.Save(CorvaneSDK.Player.Player, items, [], ok, fail))
        );
}
