/*
 * Carries out one HTTP request for both transports. Start builds the message and gets a client
 * from the subclass on the calling thread, then runs Transfer on the pool, which turns an answer
 * or an exception into one Outcome. The result properties read it through Ended, which is null
 * until the task has completed, so until then they show neither answer nor error. Only the two
 * byte counters move during a transfer. Headers must be set before Start, which puts them into the
 * message.
 */
using System.Text;

namespace Corvane.Http;

/// <summary>Why an exchange ended without an answer.</summary>
internal enum TransportFailure
{
    None,
    Error,
    Aborted,
    ConnectTimeout,
    Timeout,
}

/// <summary>
/// What the two transports share: the transfer runs on the thread pool, and its outcome becomes visible all at once
/// when it has ended.
/// </summary>
public abstract class HttpExchange : IWebRequest
{
    /// <summary>
    /// Names ignore case and values add up: X-A set to 1 and then x-a set to 2 make one entry with
    /// both.
    /// </summary>
    private readonly OrderedDictionary<string, List<string>> m_headers = new(StringComparer.OrdinalIgnoreCase);
    private readonly System.Net.Http.HttpMethod m_verb;
    private CancellationTokenSource m_abort = new();
    private Task<Outcome>? m_transfer;
    private long m_received;
    private long m_expected;

    private protected HttpExchange(RequestData requestData)
    {
        m_verb = requestData.Method.ToClientMethod();
        (Uri, Method, RawData, Timeout) = (
            requestData.Uri,
            requestData.Method,
            requestData.Data ?? [],
            requestData.Timeout
        );
    }

    public Uri Uri { get; }
    public HttpMethod Method { get; }
    public byte[] RawData { get; }
    public bool IsDone => m_transfer is { IsCompleted: true };
    /// <summary>
    /// Also false while the transfer runs, so ask IsDone first.
    /// </summary>
    public bool HasError => Failure != TransportFailure.None;
    public ulong DownloadBytes => (ulong)Volatile.Read(ref m_received);
    /// <summary>
    /// 256 of 1024 bytes give 0.25. With no announced length this is 0 until a complete answer
    /// makes it 1; a failed transfer keeps its last fraction.
    /// </summary>
    public float DownloadProgress =>
        Ended?.Response is not null ? 1
        : ExpectedLength > 0 ? (float)DownloadBytes / ExpectedLength
        : 0;
    public byte[] DownloadData => Ended?.Body ?? [];
    public string DownloadDataAsText => Encoding.UTF8.GetString(DownloadData);
    public long ResponseCode => (long)(Ended?.Response?.StatusCode ?? 0);

    public string ErrorMessage =>
        Failure switch
        {
            TransportFailure.None => "",
            TransportFailure.Aborted => "Request canceled!",
            TransportFailure.ConnectTimeout or TransportFailure.Timeout => "Request timeout!",
            _ => Exception is { } exception ? Describe(exception) : "Unknown Error!",
        };

    internal TransportFailure Failure => Ended?.Failure ?? TransportFailure.None;
    internal Exception? Exception => Ended?.Exception;
    internal string? StatusMessage => Ended?.Response?.ReasonPhrase;

    /// <summary>The length that the answer announced; 0 when it did not.</summary>
    internal long ExpectedLength => Volatile.Read(ref m_expected);

    private protected TimeSpan Timeout { get; }

    /// <summary>
    /// Result neither blocks nor throws here: the task has completed, and Transfer turns exceptions
    /// into an Outcome.
    /// </summary>
    private Outcome? Ended => IsDone ? m_transfer!.Result : null;

    public void SetRequestHeader(string name, string value)
    {
        m_headers.TryAdd(name, []);
        m_headers[name].Add(value);
    }

    public string? GetRequestHeader(string name) => m_headers.GetValueOrDefault(name)?[0];

    public IReadOnlyDictionary<string, List<string>> GetRequestHeaders() => m_headers;

    /// <summary>The header's text as it came, even where it is not well formed.</summary>
    public string? GetResponseHeader(string name) =>
        Ended?.Response is { } response
        && (
            response.Headers.NonValidated.TryGetValues(name, out var values)
            || response.Content.Headers.NonValidated.TryGetValues(name, out values)
        )
            ? values.ToString()
            : null;

    public IEnumerator<Wait> Send()
    {
        yield return Wait.For(Start());
        HttpLog.Report(this);
    }

    /// <summary>
    /// Counts before Start too: the transfer then ends as Aborted. Only Dispose lifts it, by
    /// putting a fresh source in place.
    /// </summary>
    public void Abort() => m_abort.Cancel();

    /// <summary>Stops a running transfer and forgets the outcome; the request can then be sent anew.</summary>
    public void Dispose()
    {
        Abort();
        (m_abort, m_transfer, m_received, m_expected) = (new(), null, 0, 0);
    }

    internal Task Start()
    {
        var message = BuildMessage();
        var client = OpenClient(message);
        // Taken here rather than inside the task, so that a Dispose that swaps m_abort cannot give
        // an old transfer the new token.
        var abort = m_abort.Token;
        return m_transfer = Task.Run(() => Transfer(client, message, abort));
    }

    /// <summary>A proxy from the environment could not reach a server on this machine.</summary>
    internal static SocketsHttpHandler NewHandler(bool isLoopback) =>
        new() { UseProxy = !isLoopback, UseCookies = false };

    /// <summary>A client for this one transfer, which disposes of it.</summary>
    private protected abstract HttpMessageInvoker OpenClient(HttpRequestMessage message);

    private protected abstract string Describe(Exception exception);

    private HttpRequestMessage BuildMessage()
    {
        var message = new HttpRequestMessage(m_verb, Uri)
        {
            Content = RawData.Length > 0 ? new ByteArrayContent(RawData) : null,
        };
        // The message refuses content headers such as Content-Type, which then go to the body;
        // without a body they are dropped.
        foreach (var (name, values) in m_headers)
            if (!message.Headers.TryAddWithoutValidation(name, values))
                message.Content?.Headers.TryAddWithoutValidation(name, values);
        return message;
    }

    private async Task<Outcome> Transfer(HttpMessageInvoker client, HttpRequestMessage message, CancellationToken abort)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(abort);
        // Covers the whole transfer down to the last byte of the body, not just the wait for the
        // headers.
        limit.CancelAfter(Timeout);
        try
        {
            // The invoker returns once the headers are in, so Receive can count the body as it
            // comes. Disposing of the response leaves its status and headers readable, which
            // Outcome relies on; its content must not be read later.
            using var response = await client.SendAsync(message, limit.Token);
            return new Outcome(response, await Receive(response.Content, limit.Token));
        }
        catch (Exception exception)
        {
            // The order matters: an abort cancels the linked limit too, and would otherwise read
            // as a timeout.
            var failure =
                abort.IsCancellationRequested ? TransportFailure.Aborted
                : limit.IsCancellationRequested ? TransportFailure.Timeout
                : exception.InnerException is TimeoutException ? TransportFailure.ConnectTimeout
                : TransportFailure.Error;
            // What had arrived is dropped, so a body cut off after a 200 shows code 0 and no data.
            return new Outcome(null, [], failure, exception);
        }
        finally
        {
            message.Dispose();
            client.Dispose();
        }
    }

    private async Task<byte[]> Receive(HttpContent content, CancellationToken limit)
    {
        // Written on a pool thread while the game's thread may be reading, hence Volatile.
        Volatile.Write(ref m_expected, content.Headers.ContentLength ?? 0);
        await using var stream = await content.ReadAsStreamAsync(limit);
        using var body = new MemoryStream();
        var buffer = new byte[16 * 1024];
        // A count of 0 marks the end. Each read gives at most 16384 bytes, so a body of 40000
        // takes three or more.
        while (await stream.ReadAsync(buffer, limit) is > 0 and var count)
        {
            body.Write(buffer, 0, count);
            Volatile.Write(ref m_received, body.Length);
        }
        return body.ToArray();
    }

    private sealed record Outcome(
        HttpResponseMessage? Response,
        byte[] Body,
        TransportFailure Failure = TransportFailure.None,
        Exception? Exception = null
    );
}
