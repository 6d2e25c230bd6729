using Corvane.Http;

namespace Fennick.Modules.Requests;

/// <summary>
/// A download that is its own routine: send it, then run it until it is over. Nothing calls this yet.
/// </summary>
public interface IRequest : IEnumerator<Wait>
{
    Uri Uri { get; }
    float Progress { get; }
    long DownloadLength { get; }
    long DownloadedBytes { get; }
    bool IsDone { get; }
    bool IsSuccess { get; }

    /// <summary>Empty while the download runs, and when it has succeeded.</summary>
    string FailMessage { get; }
    byte[]? Data { get; }
    string? DataAsText { get; }

    void Send();
    void Abort();
}

/// <summary>Makes plain downloads.</summary>
public static class Request
{
    /// <summary>An unsent GET. A file inside the app's package is not worth a second try over the network.</summary>
    public static IWebRequest Get(Uri uri)
    {
        var factory = uri.Scheme == "jar" ? new EngineWebRequestFactory() : Defaults.WebRequestFactory;
        return factory.Create(new RequestData(uri, HttpMethod.Get, null, TimeSpan.FromSeconds(60)));
    }
}
