/*
 * Sends requests through two long-lived handlers, one for this machine and one for other hosts,
 * shared by the whole game. Start calls OpenClient before it moves to the thread pool, and must
 * itself be called on the game's thread, because the handlers are found through Runtime.Current.
 */
namespace Corvane.Http;

using Runtime = Solmira.Engine.Runtime;

/// <summary>The usual transport, over connections that the game keeps open between requests.</summary>
public sealed class EngineWebRequest(RequestData requestData) : HttpExchange(requestData)
{
    private protected override HttpMessageInvoker OpenClient(HttpRequestMessage message)
    {
        var pool = Runtime.Current.Get<ConnectionPool>();
        // The exchange disposes of its client after each transfer; the flag keeps that from
        // closing the shared handler.
        return new(Uri.IsLoopback ? pool.Local : pool.Remote, disposeHandler: false);
    }

    private protected override string Describe(Exception exception) => exception.Message;

    private sealed class ConnectionPool : IDisposable
    {
        public SocketsHttpHandler Local { get; } = NewHandler(isLoopback: true);
        public SocketsHttpHandler Remote { get; } = NewHandler(isLoopback: false);

        public void Dispose()
        {
            Local.Dispose();
            Remote.Dispose();
        }
    }
}

/// <summary>Makes requests on the usual transport.</summary>
public sealed class EngineWebRequestFactory : IWebRequestFactory
{
    public IWebRequest Create(RequestData requestData) => new EngineWebRequest(requestData);
}
