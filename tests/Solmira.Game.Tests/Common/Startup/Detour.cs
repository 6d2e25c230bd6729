using System.Reflection;
using Corvane.Http;

namespace Solmira.Game.Tests.Common.Startup;

/// <summary>Sends a game's requests for one path to another host, or keeps them waiting, until it is disposed of.</summary>
internal sealed class Detour : IWebRequestFactory, IDisposable
{
    private readonly IWebRequestFactory m_usual;
    private readonly string m_path;
    private readonly string? m_host;

    public Detour(GameDriver game, string path, string? host = null)
    {
        game.Runtime.MakeCurrent();
        (m_usual, m_path, m_host) = (Defaults.WebRequestFactory, path, host);
        Defaults.WebRequestFactory = this;
    }

    public bool IsHolding { get; set; }

    /// <summary>Whether requests are held back before they reach the server, instead of their answers.</summary>
    public bool HoldsRequests { get; init; }

    /// <summary>How many requests have come this way.</summary>
    public int Count { get; private set; }

    public IWebRequest Create(RequestData request)
    {
        if (!request.Uri.AbsolutePath.EndsWith(m_path))
            return m_usual.Create(request);
        Count++;
        var made = DispatchProxy.Create<IWebRequest, HeldRequest>();
        ((HeldRequest)made).Inner = m_usual.Create(m_host is null ? request : request with { Uri = new Uri(m_host) });
        ((HeldRequest)made).Detour = this;
        return made;
    }

    public void Dispose() => (Defaults.WebRequestFactory, IsHolding) = (m_usual, false);

    public class HeldRequest : DispatchProxy
    {
        public IWebRequest Inner { get; set; } = null!;
        public Detour Detour { get; set; } = null!;

        protected override object? Invoke(MethodInfo? method, object?[]? arguments) =>
            method!.Name == nameof(IWebRequest.Send) ? Send() : method.Invoke(Inner, arguments);

        private IEnumerator<Wait> Send()
        {
            yield return Wait.While(() => Detour is { IsHolding: true, HoldsRequests: true });
            yield return Wait.For(Inner.Send());
            yield return Wait.While(() => Detour.IsHolding);
        }
    }
}
