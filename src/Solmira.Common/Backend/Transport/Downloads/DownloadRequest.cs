/*
 * Wraps an HttpExchange as a routine that a caller sends and then steps once a frame until it is
 * over. The base class handles sending, polling and messages, while the subclasses pick the
 * transport and decide what counts as success and how the length is found. Send must come first,
 * as MoveNext ends at once without it.
 */
using System.Collections;
using Corvane.Http;

namespace Fennick.Modules.Requests.Internal;

/// <summary>Presents one transport's GET as an <see cref="IRequest"/>. Nothing calls this yet.</summary>
public abstract class DownloadRequest(HttpExchange exchange) : IRequest
{
    public Uri Uri => Exchange.Uri;
    public float Progress => Exchange.DownloadProgress;
    public long DownloadedBytes => (long)Exchange.DownloadBytes;
    public abstract long DownloadLength { get; }
    public bool IsDone => Exchange.IsDone;
    public abstract bool IsSuccess { get; }
    /// <summary>
    /// Where IsSuccess holds during the transfer, as in EngineRequest, this is an empty array
    /// rather than null until the end.
    /// </summary>
    public byte[]? Data => IsSuccess ? Exchange.DownloadData : null;
    public string? DataAsText => IsSuccess ? Exchange.DownloadDataAsText : null;
    public Wait Current => Wait.Frame;

    /// <summary>
    /// IsDone is asked first because ClientRequest reads as unsuccessful while it runs. A 404 is no
    /// transport error, so it takes the last text, with code, reason and body.
    /// </summary>
    public string FailMessage =>
        !IsDone || IsSuccess ? ""
        : Exchange.HasError ? TransportFailMessage
        : "Request finished Successfully, but the server sent an error. "
            + $"Status Code: {Exchange.ResponseCode}-{Exchange.StatusMessage} FailMessage: {Exchange.DownloadDataAsText}";

    object IEnumerator.Current => Current;

    protected HttpExchange Exchange { get; } = exchange;
    protected abstract string TransportFailMessage { get; }

    private bool IsSent { get; set; }

    public void Send()
    {
        IsSent = true;
        // Start is used in place of the exchange's own Send, so this download is not reported to
        // HttpLog.
        Runtime.Current.Track(Exchange.Start());
    }

    public bool MoveNext() => IsSent && !IsDone;

    public void Abort() => Exchange.Abort();

    public void Dispose()
    {
        // Without this, MoveNext would stay true for ever, since a disposed exchange no longer
        // counts as done.
        IsSent = false;
        Exchange.Dispose();
    }

    void IEnumerator.Reset() => throw new NotSupportedException();

    protected static RequestData Describe(Uri uri) => new(uri, HttpMethod.Get, null, TimeSpan.FromMinutes(10));
}

/// <summary>A download on the usual transport. It counts as a success until it fails. Nothing calls this yet.</summary>
public sealed class EngineRequest(Uri uri) : DownloadRequest(new EngineWebRequest(Describe(uri)))
{
    /// <summary>
    /// Works back from the fraction: 512 bytes at 0.25 give 2048. With no announced length it stays
    /// 0 until the answer is complete, then equals the bytes received.
    /// </summary>
    public override long DownloadLength => Progress > 0 ? (long)(DownloadedBytes / (double)Progress) : 0;
    public override bool IsSuccess => !Exchange.HasError && Exchange.ResponseCode < 400;

    protected override string TransportFailMessage => "Request Finished with Error! " + Exchange.ErrorMessage;
}

/// <summary>A download on the second transport. Nothing calls this yet.</summary>
public sealed class ClientRequest(Uri uri) : DownloadRequest(new ClientWebRequest(Describe(uri)))
{
    public override long DownloadLength => Exchange.ExpectedLength;
    public override bool IsSuccess => Exchange.ResponseCode is (>= 200 and < 300) or 304;

    protected override string TransportFailMessage =>
        Exchange.Failure switch
        {
            TransportFailure.Aborted => "Request Aborted!",
            TransportFailure.ConnectTimeout => "Connection Timed Out!",
            TransportFailure.Timeout => "Processing the request Timed Out!",
            _ => "Request Finished with Error! "
                + (Exchange.Exception is { } e ? $"{e.Message}\n{e.StackTrace}" : "No Exception"),
        };
}
