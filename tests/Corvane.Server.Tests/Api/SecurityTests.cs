using System.Text;
using System.Text.RegularExpressions;

namespace Corvane.Server.Tests.Api;

public sealed class SecurityTests : ServerTest
{
    private const SocialMediaPlatform PLATFORM = SocialMediaPlatform.GOOGLE_PLAY_GAMES;

    /// <summary>Verb and path of every operation that the wire records know, served or not.</summary>
    private static IEnumerable<string> AllOperations =>
        from type in typeof(Wire).Assembly.GetTypes()
        where type.GetField("END_POINT") is not null
        let template = (string)type.GetField("END_POINT")!.GetRawConstantValue()!
        from verb in new[] { "GET", "POST", "PUT", "DELETE" }
        select $"{verb} /{Regex.Replace(template, @"\{\w+\}", "1")}";

    [Theory]
    [InlineData("http://127.0.0.1:50x")]
    [InlineData("http://127.0.0.1:0;http://lokalhost:0")]
    public void AMistypedAddressDoesNotOpenEveryInterface(string urls) =>
        Assert.Throws<FormatException>(() => CorvaneServer.Start(new ServerOptions { Urls = urls }));

    [Fact]
    public void OnlyTheStartUpOperationsAnswerADeviceThatIsNotTheNamedPlayers()
    {
        var intruder = NewPlayer();
        intruder.PlayerId = NewPlayer().PlayerId;

        var answered = AllOperations
            .Distinct()
            .Where(line => intruder.Send(line, "{}").Status is not (401 or 404 or 405));

        Assert.Equal(
            [
                "GET /apimatch/1",
                "GET /attributes/configurations",
                "GET /health",
                "GET /time",
                "PUT /devices/migrate", // It finds the body empty before it asks whose the device is.
                "PUT /players/loginplayer",
            ],
            answered.Order()
        );
        Assert.Equal(401, intruder.Save(new PersistenceItem("a", "1")).Status);
        intruder.Id = "";
        Assert.Equal(401, intruder.Try(new LoginPlayer.Request(null, null)).Status);
    }

    [Fact]
    public void NamingAnotherPlayersThingsGetsNowhere()
    {
        var (victim, intruder) = (NewPlayer(), NewPlayer());
        victim.Save(new PersistenceItem("a", "1"));
        victim.Call(new ConnectMedia.Request("social", PLATFORM));
        var snapshot = int.Parse(victim.Call(new CreateSnapshot.Request(null)).SnapshotKey);
        var digest = victim.Call(new GetPlayerDevices.Request()).Devices[0].DeviceId;
        var before = victim.Get("/sync").Text;

        Answer[] attempts =
        [
            intruder.Try(
                new SyncSaveProgress.Request(new Player { PlayerId = victim.PlayerId }, [new("a", "2")], [], true)
            ),
            intruder.Try(new PutAttributeItems.Request([new() { PlayerId = victim.PlayerId, Name = "level" }])),
            intruder.Try(new IncrementOtherPlayerAttribute.Request(victim.PlayerId, "level", 1, true)),
            intruder.Try(new IncrementOtherPlayerAttribute.Request(victim.PlayerId, "likes_amount", -5, true)),
            intruder.Try(new GetSnapshotPersistence.Request(snapshot, null)),
            intruder.Try(new LoadSnapshot.Request(snapshot, null)),
            intruder.Try(new GetDevice.Request(digest)),
            intruder.Try(new RemoveDevice.Request(digest)),
            intruder.Try(new UpdateDevice.Request(victim.PlayerId)),
            intruder.Try(new MigrateAccountWithSocialId.Request(intruder.Id, "social", PLATFORM, true)),
            intruder.Try(new MigrateSocialMedia.Request("social", PLATFORM, intruder.PlayerId)),
            intruder.Try(new MigrateSocialMedia.Request("mine", PLATFORM, victim.PlayerId)),
            intruder.Try(new DisconnectSocialMedia.Request("social", PLATFORM)),
        ];

        Assert.All(attempts, answer => Assert.Contains(answer.Status, new[] { 403, 404 }));
        Assert.Equal(before, victim.Get("/sync").Text);
        Assert.Single(victim.Call(new GetPlayerSocialMedias.Request()).Medias);
        Assert.Equal(
            401,
            new TestDevice(Server.Address) { Id = digest, PlayerId = victim.PlayerId }
                .Get("/sync")
                .Status
        );
    }

    [Fact]
    public void OtherPlayersRecordsShowNoDeviceOrSocialId()
    {
        var (owner, other) = (NewPlayer(), NewPlayer());
        owner.Call(new UpdateSocialId.Request("secret"));
        owner.Call(new ConnectMedia.Request("shared", PLATFORM));
        owner.Call(new SyncSaveProgress.Request(null, [], [new() { Name = "level", Value = 4 }], false));

        var listed = Assert.Single(
            other.Call(new GetPlayersWithAttributes.Request([owner.PlayerId, "nobody"], ["level"])).Players
        );
        var refusal = Wire.Read<ConnectMediaDuplicatedSocialIdError>(
            other.Try(new ConnectMedia.Request("shared", PLATFORM)).Message
        )!;

        Assert.Equal((4, 4), (listed.Attributes[0].Value, refusal.Attributes![0].Value));
        Assert.All(
            [listed, refusal.Player!],
            player =>
                Assert.Equal((owner.PlayerId, null, null), (player.PlayerId, player.SocialId, player.LastSaveDeviceId))
        );
    }

    [Fact]
    public void AVisitorGetsOnlyWhatShowsTheResortAndChangesNothing()
    {
        var (host, visitor) = (NewPlayer(), NewPlayer());
        PersistenceItem[] shown = [new("BuildingPersistence", "1"), new("BuildingsTilemapPersistable_3_-4", "2")];
        host.Save([
            .. shown,
            new("StoragePersistence", "3"),
            new("BuildingPersistenceOfMail", "4"),
            new("buildingstilemappersistable_3_-4", "5"),
        ]);
        var before = host.Get("/sync").Text;

        var visit = visitor.Call(new GetPlayerPersistenceFromRoute.Request(host.PlayerId));

        Assert.Equal(host.PlayerId, visit.PlayerId);
        Assert.Equal(shown, visit.PlayerPersistences);
        Assert.Equal(before, host.Get("/sync").Text);
        Assert.Equal(404, visitor.Try(new GetPlayerPersistenceFromRoute.Request("nobody")).Status);
    }

    [Fact]
    public void AResortOfTooManyBytesKeysIncludedIsNotShown()
    {
        var (host, visitor) = (NewPlayer(), NewPlayer());
        var visit = new GetPlayerPersistenceFromRoute.Request(host.PlayerId);
        host.Save(new PersistenceItem("StoragePersistence", new string('1', 3_000_000)));
        Assert.Empty(visitor.Call(visit).PlayerPersistences);

        host.Save([
            .. Enumerable
                .Range(0, 3000)
                .Select(cell => new PersistenceItem($"BuildingsTilemapPersistable_{cell:D350}", new string('2', 350))),
        ]);
        Assert.Equal(403, visitor.Try(visit).Status);
    }

    [Fact]
    public void TheDeviceIdIsStoredNowhereNotEvenInAnUpload()
    {
        var device = NewPlayer();
        device.Save(new PersistenceItem("a", "1"));
        var upload = device.Send(
            "PUT /store",
            Wire.Write(
                new
                {
                    App = "log",
                    DeviceId = device.Id,
                    Data = "I am " + device.Id,
                }
            )
        );
        var url = Wire.Read<Dictionary<string, string>>(upload.Text)!["Url"];

        Assert.Equal("I am ***", Stranger().Get(new Uri(url).AbsolutePath).Text);
        Assert.Equal(401, device.Send("PUT /store", """{"App":"log","DeviceId":"unknown","Data":"x"}""").Status);
        Server.Dispose();
        Assert.All(
            Directory.GetFiles(Options.DataDirectory),
            file => Assert.DoesNotContain(device.Id, File.ReadAllText(file, Encoding.Latin1))
        );
    }

    [Fact]
    public void MalformedRequestsGetA4xxInTheEnvelopeAndChangeNothing()
    {
        var device = NewPlayer();
        device.Save(new PersistenceItem("a", "1"));
        device.Call(new AddAttribute.Request(double.MaxValue, "big", 0));
        var before = device.Get("/sync").Text;
        (string Line, string Body)[] requests =
        [
            ("PUT /sync", "not json"),
            ("PUT /sync", "null"),
            ("PUT /sync", "[]"),
            ("PUT /sync", "{}"),
            ("PUT /sync", """{"Persistence":[{"Key":"a","Value":"2"}"""),
            ("PUT /sync", """{"Persistence":[{"Key":"a","Value":"2"},null]}"""),
            ("PUT /sync", """{"Persistence":[{"Key":"a","Value":"2"},{"Key":" "}]}"""),
            ("PUT /sync", """{"Persistence":[{"Key":"a","Value":{}}]}"""),
            ("PUT /sync", """{"Persistence":[],"Attributes":[{"Name":"n","Value":NaN}]}"""),
            ("PUT /sync", """{"Persistence":[],"Attributes":[{"Name":null}]}"""),
            ("PUT /sync", """{"Persistence":[],"Player":{"CreationDate":"never"}}"""),
            ("PUT /sync", """{"Unknown":""" + new string('[', 100_000)),
            ("PUT /sync", $$"""{"Persistence":[{"Key":"a","Value":"{{new string('x', 9_000_000)}}"}]}"""),
            ("PUT /players/nickname", $$"""{"m_nickname":"{{new string('x', 65)}}"}"""),
            ("PUT /snapshots", """{"m_snapshotKey":99999999999999999999999}"""),
            ("POST /attributes", """{"AttributeKey":"k","TimedToLive":9223372036854775807}"""),
            ("POST /attributes/increment", """{"ToIncrement":{"big":1.7e308}}"""),
            (
                "POST /attributes/multiple",
                Wire.Write(new { PlayerIds = Enumerable.Repeat("p", 10_001), AttributeNames = new[] { "a" } })
            ),
            ("POST /social-medias/connect", """{"Id":"x","Platform":99}"""),
            ("DELETE /attributes/other", """{"AttrName":"big"}"""),
            ("PUT /store", """{"App":"a","DeviceId":"","Data":"x"}"""),
            ("GET /apimatch/abc", "{}"),
            ("PATCH /sync", "{}"),
            ("GET /nowhere", "{}"),
        ];

        Assert.All(
            requests.Select(request => device.Send(request.Line, request.Body)),
            answer =>
            {
                Assert.InRange(answer.Status, 400, 499);
                Assert.NotEmpty(answer.Message);
            }
        );
        Assert.Equal(before, device.Get("/sync").Text);
    }

    [Fact]
    public void NoOperationFailsOnAnEmptyBody()
    {
        var device = NewPlayer();
        Assert.All(
            AllOperations.Distinct(),
            line =>
            {
                device.Login();
                Assert.InRange(device.Send(line, "{}").Status, 200, 499);
            }
        );
    }
}
