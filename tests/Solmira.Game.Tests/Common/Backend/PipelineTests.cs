/*
 * Checks how a call to the SDK becomes a request and how its answer, or the lack of one, reaches
 * the success or failure callback. Most tests script a local server with Serve, or point the SDK
 * at a dead address with ConnectTo, then start an operation through Outcome or Outcomes and look
 * at what the callbacks received. The server's record and CorvaneHttp.RequestHistory show what was
 * really sent.
 */
using Corvane.Http;
using Corvane.Microservices;
using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.Runtime;
using Corvane.SDK;
using Corvane.SDK.Internal;
using RequestData = Corvane.Http.RequestData;

namespace Solmira.Game.Tests.Common.Backend;

public sealed class PipelineTests : BackendTest
{
    /// <summary>
    /// The order of the four calls matters, as each leaves state for the next. The first goes out
    /// as "latest" and its answer sets version 3; the login answer then supplies p1, which appears
    /// as X-Player-Id from the third request on.
    /// </summary>
    [Fact]
    public void HeadersFollowTheVersionMatchTheLoginAndTheOverride()
    {
        var server = Serve(body: """{"data":{"m_apiMatch":{"Version":3},"m_player":{"PlayerId":"p1"}}}""");
        CorvaneHttp.BuildNumber = 212;
        Outcomes((ok, fail) => CorvaneSDK.ApiMatchController.GetMatchByBuildNumber(212, ok, fail));
        Outcomes((ok, fail) => CorvaneSDK.Player.LoginPlayer(ok, fail, new Player(), "Desktop"));
        server.Body = """{"data":{"Player":null,"Offers":null}}""";
        var save = Outcome<SyncGetInfo.Response>(CorvaneSDK.SyncController.Get);
        // The override outranks the version learnt from the server: with it set to 1, api_ver 7
        // turns v3 into v7.
        FennickPlayerPrefs.Set("override_api_ver", 1);
        FennickPlayerPrefs.Set("api_ver", 7);
        Outcomes(CorvaneSDK.TimeController.GetTime);

        Assert.Equal(["latest", "v3", "v3", "v7"], server.Requests.Select(seen => seen.Headers["version"]));
        Assert.Equal(
            [null, null, "p1", "p1"],
            server.Requests.Select(seen => seen.Headers.GetValueOrDefault("X-Player-Id"))
        );
        // The answer held null for Offers and nothing for Persistences, yet both are read as empty
        // arrays.
        Assert.Equal((0, 0), (save.Persistences.Length, save.Offers.Length));

        var (line, headers, body) = server.Requests.First();
        Assert.Equal(("GET /apimatch/212", "{}"), (line, body));
        string[] names = ["Content-Type", "X-Device-Id", "buildNumber", "environment", "platform"];
        Assert.Equal(
            ["application/json; charset=UTF-8", DeviceIdentity.Id, "212", "live", "android"],
            names.Select(name => headers[name])
        );
    }

    /// <summary>
    /// An error status decides the kind, and the message comes from the JSON body if there is one.
    /// A 503 with HTML counts as a connection error too, while a 500 with JSON does not. A 200
    /// fails as a serialization error when it is empty, has no data member or holds an unreadable
    /// date. No case is sent again.
    /// </summary>
    [Theory]
    [InlineData(404, """{"data":{"message":"Gone"}}""", CorvaneErrorCode.VALIDATION_ERROR, "Gone")]
    [InlineData(500, """{"data":{"message":"Oops"}}""", CorvaneErrorCode.CRITICAL_ERROR, "Oops")]
    [InlineData(503, "<html>Busy</html>", CorvaneErrorCode.CRITICAL_ERROR, "", true)]
    [InlineData(200, "", CorvaneErrorCode.SERIALIZATION_ERROR, "")]
    [InlineData(200, "[]", CorvaneErrorCode.SERIALIZATION_ERROR, "")]
    [InlineData(200, """{"m_time":"2026-01-01T00:00:00Z"}""", CorvaneErrorCode.SERIALIZATION_ERROR, "")]
    [InlineData(200, """{"data":{"m_time":"soon"}}""", CorvaneErrorCode.SERIALIZATION_ERROR, "")]
    public void ABadAnswerIsOneFailure(
        int status,
        string body,
        CorvaneErrorCode kind,
        string message,
        bool isFromGateway = false
    )
    {
        var server = Serve(status, body);

        var error = Outcome<CorvaneError>(CorvaneSDK.TimeController.GetTime);

        Assert.Equal((kind, message, body), (error.CorvaneErrorCode, error.Message, error.RawBody));
        Assert.Equal("Corvane.Models.Requests.GetTime+Response", error.Action);
        Assert.Equal(isFromGateway, error.IsConnectionError);
        Assert.Single(server.Requests);
    }

    [Fact]
    public void NullDataIsASuccessAndTypeNamesAreNotObeyed()
    {
        // Null data still counts as an answer: the success callback runs once, with null.
        var server = Serve(body: """{"data":null}""");
        Assert.Null(Assert.Single(Outcomes(CorvaneSDK.SyncController.Get)));

        // If the type name were followed, the result would not be a GetTime.Response and Outcome
        // would not find one.
        server.Body = """{"data":{"$type":"System.IO.FileInfo, System.IO.FileSystem"}}""";
        Outcome<GetTime.Response>(CorvaneSDK.TimeController.GetTime);
    }

    /// <summary>
    /// One call can therefore run both callbacks, and the exception's message is handed to the
    /// second.
    /// </summary>
    [Fact]
    public void ASuccessCallbackThatThrowsIsFollowedByTheFailureCallback()
    {
        Serve();

        var error = Outcome<CorvaneError>(
            (_, fail) => CorvaneSDK.TimeController.GetTime(_ => throw new InvalidOperationException("Oops"), fail)
        );

        Assert.Equal((CorvaneErrorCode.UNKNOWN, "Oops"), (error.CorvaneErrorCode, error.Message));
    }

    /// <summary>
    /// For a loopback address the failure is blamed on the connection, not on the device's internet
    /// access as in the next test.
    /// </summary>
    [Fact]
    public void ASilentServerOnThisMachineIsAConnectionError()
    {
        ConnectTo(WireServer.NOWHERE);

        var error = Outcome<CorvaneError>(CorvaneSDK.TimeController.GetTime);

        Assert.Equal(CorvaneErrorCode.CONNECTION_ERROR, error.CorvaneErrorCode);
        Assert.NotEmpty(error.Message);
    }

    [Fact]
    public void AProbeThatGetsNoAnswerEitherMeansTheDeviceIsOffline()
    {
        ConnectTo("https://backend.invalid");
        // Every request made from here on, a probe included, goes to the dead address, so the test
        // never depends on the real network.
        Defaults.WebRequestFactory = new UnpluggedFactory();

        Assert.Equal(
            CorvaneErrorCode.LOCAL_INTERNET_ERROR,
            Outcome<CorvaneError>(CorvaneSDK.TimeController.GetTime).CorvaneErrorCode
        );
        // Only the call itself is in the history; a probe leaves no entry.
        Assert.Single(CorvaneHttp.RequestHistory);
    }

    [Fact]
    public void ACallOutlivesItsScene()
    {
        Serve();
        Game.Scenes.Register("Next", _ => { });

        Outcome<GetTime.Response>(
            (ok, fail) =>
            {
                // The scene is replaced while the call is still under way, and the success
                // callback must arrive all the same.
                CorvaneSDK.TimeController.GetTime(ok, fail);
                Game.Scenes.Load("Next");
            }
        );
    }

    /// <summary>
    /// These errors are thrown straight at the caller and not passed to a failure callback. An id
    /// of ".." would otherwise climb out of its place in the path.
    /// </summary>
    [Fact]
    public void ARequestThatCannotBeBuiltThrowsAndSendsNothing()
    {
        ConnectTo(WireServer.NOWHERE);
        Assert.Throws<ArgumentException>(() => CorvaneSDK.GuildsController.GetInfo("..", null, null));
        Assert.Throws<ArgumentException>(() =>
            CorvaneSDK.LeaderboardsController.JoinLeaderboardByEventIdAndName(1, " ", null, null)
        );
        Assert.Throws<ArgumentNullException>(
            "title",
            () =>
                CorvaneSDK.MessagesController.CreatePlayerMessage(
                    "p",
                    null!,
                    null!,
                    1,
                    false,
                    null,
                    null,
                    [],
                    default,
                    null,
                    null
                )
        );
        // This comes last, because without a base address the earlier calls could throw for the
        // wrong reason.
        CorvaneHttp.BaseUrl = null;
        Assert.Throws<UriFormatException>(() => CorvaneSDK.TimeController.GetTime(null, null));

        Assert.Empty(CorvaneHttp.RequestHistory);
    }

    /// <summary>
    /// Neither a Url under status 500 nor an unreadable body under 200 counts as stored, and the
    /// failure text must quote what the server said.
    /// </summary>
    [Theory]
    [InlineData(500, """{"Url":"http://somewhere"}""")]
    [InlineData(200, "<html>")]
    public void AnUploadThatWasNotStoredFails(int status, string body)
    {
        Serve(status, body);

        var message = Outcome<string>(
            (ok, fail) => Coroutiner.DoCoroutine(StoreEndpoint.Send(new("log", "device", "text"), ok, fail))
        );

        Assert.Contains(body, message);
    }

    private sealed class UnpluggedFactory : IWebRequestFactory
    {
        /// <summary>
        /// Only the address is replaced; the copy keeps the other request data as they were.
        /// </summary>
        public IWebRequest Create(RequestData requestData) =>
            new EngineWebRequest(requestData with { Uri = new Uri(WireServer.NOWHERE) });
    }
}
