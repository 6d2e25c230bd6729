namespace Corvane.Http;

/// <summary>The second transport. It opens a connection of its own, and so gets past one that has gone stale.</summary>
public sealed class ClientWebRequest(RequestData requestData) : HttpExchange(requestData)
{
    private protected override HttpMessageInvoker OpenClient(HttpRequestMessage message)
    {
        message.Headers.ConnectionClose = true;
        var handler = NewHandler(Uri.IsLoopback);
        handler.ConnectTimeout = Timeout;
        return new(handler);
    }

    private protected override string Describe(Exception exception) => exception.ToString();
}

/// <summary>Makes requests on the second transport.</summary>
public sealed class ClientWebRequestFactory : IWebRequestFactory
{
    public IWebRequest Create(RequestData requestData) => new ClientWebRequest(requestData);
}

/// <summary>Translates the layer's verbs for the HTTP client.</summary>
public static class ClientWebRequestExtensions
{
    public static System.Net.Http.HttpMethod ToClientMethod(this HttpMethod method) =>
        method != HttpMethod.None && Enum.IsDefined(method)
            ? System.Net.Http.HttpMethod.Parse(method.ToString().ToUpperInvariant())
            : throw new ArgumentOutOfRangeException(nameof(method), method, null);
}
