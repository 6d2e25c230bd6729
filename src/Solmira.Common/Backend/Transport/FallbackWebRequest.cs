/*
 * Pairs two requests and shows them as one: results are read from Current, which is the first
 * request until Send switches to the second. The switch needs a transport error and no abort; a
 * status such as 500 is an answer and stays. Headers and aborts go to both, since either may be
 * the one that runs.
 */
namespace Corvane.Http;

/// <summary>Tries a second transport once when the first gets no answer, whatever the verb.</summary>
public sealed class FallbackWebRequest(IWebRequest first, IWebRequest second) : IWebRequest
{
    private bool m_hasSwitched;
    private bool m_isAborted;

    public Uri Uri => Current.Uri;
    public HttpMethod Method => Current.Method;
    /// <summary>
    /// Stays false when the first has failed but the switch is still to come, so a polling caller
    /// does not take the first error for the final one.
    /// </summary>
    public bool IsDone => Current.IsDone && !IsAboutToSwitch;
    public bool HasError => Current.HasError;
    public string ErrorMessage => Current.ErrorMessage;
    public byte[] RawData => Current.RawData;
    public float DownloadProgress => Current.DownloadProgress;
    public ulong DownloadBytes => Current.DownloadBytes;
    public byte[] DownloadData => Current.DownloadData;
    public string DownloadDataAsText => Current.DownloadDataAsText;
    public long ResponseCode => Current.ResponseCode;

    private IWebRequest Current => m_hasSwitched ? second : first;
    private bool IsAboutToSwitch => !m_hasSwitched && first.HasError && !m_isAborted;

    public void SetRequestHeader(string name, string value)
    {
        first.SetRequestHeader(name, value);
        second.SetRequestHeader(name, value);
    }

    public string? GetRequestHeader(string name) => first.GetRequestHeader(name);

    public IReadOnlyDictionary<string, List<string>> GetRequestHeaders() => Current.GetRequestHeaders();

    public string? GetResponseHeader(string name) => Current.GetResponseHeader(name);

    public IEnumerator<Wait> Send()
    {
        yield return Wait.For(first.Send());
        if (!IsAboutToSwitch)
            yield break;

        // Set before the second starts, so that IsDone and the progress follow it from then on.
        m_hasSwitched = true;
        yield return Wait.For(second.Send());
    }

    public void Abort()
    {
        // Rules out the switch; otherwise the first request's cancellation error would set off the
        // second.
        m_isAborted = true;
        first.Abort();
        second.Abort();
    }

    public void Dispose()
    {
        first.Dispose();
        second.Dispose();
    }
}

/// <summary>Makes requests that fall back from one transport to another.</summary>
public sealed class FallbackWebRequestFactory(IWebRequestFactory first, IWebRequestFactory second) : IWebRequestFactory
{
    /// <summary>
    /// Both are made now because headers set before Send must reach both.
    /// </summary>
    public IWebRequest Create(RequestData requestData) =>
        new FallbackWebRequest(first.Create(requestData), second.Create(requestData));
}
