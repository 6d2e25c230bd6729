namespace Corvane.Http;

/// <summary>The verb of an exchange.</summary>
public enum HttpMethod
{
    None,
    Get,
    Head,
    Post,
    Put,
    Delete,
    Patch,
    Merge,
    Options,
}

/// <summary>Describes an exchange. Absent or empty <paramref name="Data"/> means no body.</summary>
public readonly record struct RequestData(Uri Uri, HttpMethod Method, byte[]? Data, TimeSpan Timeout);

/// <summary>Makes unsent requests.</summary>
public interface IWebRequestFactory
{
    IWebRequest Create(RequestData requestData);
}

/// <summary>One HTTP exchange. Until there is an answer, its read-outs are empty or 0.</summary>
public interface IWebRequest : IDisposable
{
    Uri Uri { get; }
    HttpMethod Method { get; }
    bool IsDone { get; }

    /// <summary>No whole answer came. An answer with an error status is no error here.</summary>
    bool HasError { get; }
    string ErrorMessage { get; }

    /// <summary>The body that is sent.</summary>
    byte[] RawData { get; }
    float DownloadProgress { get; }
    ulong DownloadBytes { get; }
    byte[] DownloadData { get; }
    string DownloadDataAsText { get; }
    long ResponseCode { get; }

    /// <summary>Adds a value; a repeated name gets a further one.</summary>
    void SetRequestHeader(string name, string value);
    string? GetRequestHeader(string name);
    IReadOnlyDictionary<string, List<string>> GetRequestHeaders();
    string? GetResponseHeader(string name);

    /// <summary>Starts the exchange and ends, in a later frame, when it is over.</summary>
    IEnumerator<Wait> Send();
    void Abort();
}
