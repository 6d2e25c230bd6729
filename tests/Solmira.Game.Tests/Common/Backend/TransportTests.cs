/*
 * Exercises single web requests beneath the SDK: the retry after a broken exchange, timeouts,
 * aborts and the two download adapters. WireServer notes a request before it plays the next queued
 * mishap, so its record counts failed tries as well. Post builds the request and Run carries it to
 * its end; once the mishaps are used up, the server answers normally.
 */
using Corvane.Http;
using Fennick.Modules.Requests;
using Fennick.Modules.Requests.Internal;

namespace Solmira.Game.Tests.Common.Backend;

public sealed class TransportTests : BackendTest
{
    /// <summary>
    /// The single mishap spoils the first try, either before any answer or after one byte of a
    /// promised 1000, and the second gets "whole". Setting Tag twice joins the values as "a, b",
    /// and both tries must carry them.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABrokenExchangeIsSentOnceMoreWithItsBodyAndHeaders(bool midAnswer)
    {
        var server = Serve(body: "whole");
        server.Mishaps.Enqueue(midAnswer ? WireServer.CutOff : WireServer.HangUp);
        using var request = Post(server);
        request.SetRequestHeader("Tag", "a");
        request.SetRequestHeader("Tag", "b");

        Run(request.Send());

        Assert.Equal(
            (false, 200, "whole", 1f),
            (request.HasError, request.ResponseCode, request.DownloadDataAsText, request.DownloadProgress)
        );
        // The server sends ETag without the quotes the standard asks for, and the value must be
        // readable all the same, whatever the case of the name.
        Assert.Equal("not-quoted", request.GetResponseHeader("etag"));
        Assert.Equal(
            [("a, b", "body"), ("a, b", "body")],
            server.Requests.Select(seen => (seen.Headers["Tag"], seen.Body))
        );
    }

    [Fact]
    public void AnExchangeIsNotDoneWhileItsSecondTryIsStillToCome()
    {
        var server = Serve();
        server.Mishaps.Enqueue(WireServer.HangUp);
        using var request = Post(server);

        WebRequestRunner.SendWebRequest(request, null);
        // This waits for the tracked work alone, without the Run that carries requests to their
        // end in the other tests, so the second try is still pending.
        Assert.True(Runtime.Current.WaitForTrackedWork(TimeSpan.FromMinutes(1)));

        Assert.False(request.IsDone);
    }

    [Fact]
    public void TwoSilencesEndInAnErrorWithoutAnAnswer()
    {
        var server = Serve();
        server.Mishaps.Enqueue(WireServer.Stall);
        // Two stalls are needed, since after one the second try would be answered. Each try may
        // last 0.05 seconds.
        server.Mishaps.Enqueue(WireServer.Stall);
        using var request = Post(server, seconds: 0.05);

        Run(request.Send());

        Assert.Equal(
            (true, "Request timeout!", 0, ""),
            (request.HasError, request.ErrorMessage, request.ResponseCode, request.DownloadDataAsText)
        );
    }

    [Fact]
    public void AnAbortedExchangeIsNotSentAgain()
    {
        var server = Serve();
        using var request = Post(server);
        // The abort happens while the server holds the request, so it is certain to hit an
        // exchange already under way.
        server.Mishaps.Enqueue(http =>
        {
            request.Abort();
            return WireServer.Stall(http);
        });

        Run(request.Send());

        Assert.Equal("Request canceled!", request.ErrorMessage);
        Assert.Single(server.Requests);
    }

    /// <summary>
    /// Both adapters must give the same results and the same wording. After a 404 the body is found
    /// in FailMessage only, and DataAsText stays null.
    /// </summary>
    [Theory]
    [InlineData(typeof(EngineRequest))]
    [InlineData(typeof(ClientRequest))]
    public void ADownloadReportsItsDataOrWhyThereIsNone(Type adapter)
    {
        var server = Serve(body: "text");
        Assert.Equal((true, "text", ""), Download(server.Address));

        server.Status = 404;
        Assert.Equal(
            (
                false,
                null,
                "Request finished Successfully, but the server sent an error. Status Code: 404-Not Found FailMessage: text"
            ),
            Download(server.Address)
        );
        Assert.StartsWith("Request Finished with Error! ", Download(WireServer.NOWHERE).FailMessage);

        (bool, string?, string FailMessage) Download(string address)
        {
            using var download = (IRequest)Activator.CreateInstance(adapter, new Uri(address))!;
            download.Send();
            Run(download);
            return (download.IsSuccess, download.DataAsText, download.FailMessage);
        }
    }

    /// <summary>
    /// The default of 60 seconds keeps the timeout out of the way of tests that are not about it.
    /// </summary>
    private static IWebRequest Post(WireServer server, double seconds = 60) =>
        Defaults.WebRequestFactory.Create(
            new(new Uri(server.Address), Corvane.Http.HttpMethod.Post, [.. "body"u8], TimeSpan.FromSeconds(seconds))
        );
}
