/*
 * Holds the usual time limit and the request factory; the factory is kept per game, so replacing
 * it affects only requests made afterwards.
 */
namespace Corvane.Http;

using Runtime = Solmira.Engine.Runtime;

/// <summary>How the game makes its HTTP requests.</summary>
public static class Defaults
{
    /// <summary>
    /// Applies to each transport by itself, so a request that falls back can take about 20 seconds.
    /// </summary>
    public static TimeSpan Timeout => TimeSpan.FromSeconds(10);

    public static IWebRequestFactory WebRequestFactory
    {
        get => Runtime.Current.Get<State>().Factory;
        internal set => Runtime.Current.Get<State>().Factory = value;
    }

    private sealed class State
    {
        public IWebRequestFactory Factory { get; set; } =
            new FallbackWebRequestFactory(new EngineWebRequestFactory(), new ClientWebRequestFactory());
    }
}
