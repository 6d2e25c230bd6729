using Corvane.SDK;

namespace Corvane.Http;

using Runtime = Solmira.Engine.Runtime;

/// <summary>Logs what the transports do, if a tester has asked for that. Otherwise only the callers log failures.</summary>
internal static class HttpLog
{
    public const string PREFERENCE = "EnableHttpClientLogs";

    public static bool IsOn
    {
        get => Runtime.Current.Get<State>().IsOn;
        set => Runtime.Current.Get<State>().IsOn = value;
    }

    public static void Report(IWebRequest ended)
    {
        if (!IsOn)
            return;
        var outcome = ended.HasError ? ended.ErrorMessage : $"{ended.ResponseCode}, {ended.DownloadBytes} bytes";
        Log.Info($"[{ended.GetType().Name}] {ended.Method} {DeviceIdentity.Mask(ended.Uri.AbsoluteUri)}: {outcome}");
    }

    private sealed class State
    {
        public bool IsOn { get; set; }
    }
}
