namespace Corvane.Http;

using Runtime = Solmira.Engine.Runtime;

/// <summary>
/// Advances requests for callers that have no routine. It outlives scenes, so every call gets its callback.
/// </summary>
public sealed class WebRequestRunner : Component
{
    public static void SendWebRequest(IWebRequest request, Action<IWebRequest>? onComplete)
    {
        var instance = Runtime.Current.Get<Instance>();
        if (!instance.Runner.Exists())
            new Node(nameof(WebRequestRunner)).With(instance.Runner = new()).KeepAcrossScenes();
        instance.Runner.Send(request, onComplete);
    }

    public static IEnumerator<Wait> SendRoutine(IWebRequest request, Action<IWebRequest>? onComplete)
    {
        yield return Wait.For(request.Send());
        onComplete?.Invoke(request);
    }

    public void Send(IWebRequest request, Action<IWebRequest>? onComplete) =>
        StartRoutine(SendRoutine(request, onComplete));

    private sealed class Instance
    {
        public WebRequestRunner? Runner { get; set; }
    }
}
