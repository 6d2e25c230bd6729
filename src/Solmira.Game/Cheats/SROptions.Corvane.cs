using Corvane.Http;
using Corvane.Models.Requests;
using Corvane.SDK.Internal;
using Solmira.Common.Debugging;

namespace Solmira.Game.Cheats;

internal sealed partial class SROptions
{
    private const string CORVANE = "Corvane";

    /// <summary>Has each exchange with the backend logged, from the next start on.</summary>
    [Option(CORVANE)]
    public bool EnableHttpClientLogs
    {
        get => FennickPlayerPrefs.GetInt(HttpLog.PREFERENCE) > 0;
        set => FennickPlayerPrefs.Set(HttpLog.PREFERENCE, value);
    }

    [Option(CORVANE)]
    public void HealthCheckWithHttpClient() =>
        CheckHealth(new ClientWebRequestFactory(), request => Log.Exception(((ClientWebRequest)request).Exception!));

    [Option(CORVANE)]
    public void HealthCheckWithEngineRequest() =>
        CheckHealth(new EngineWebRequestFactory(), request => Log.Error($"Error: {request.ErrorMessage}"));

    [Option(CORVANE)]
    public void SaveRequestHistory() => Upload("FennickSolmira_CV", CorvaneHttp.RequestHistory, Log.Info);

    private static void CheckHealth(IWebRequestFactory transport, Action<IWebRequest> reportFailure)
    {
        var address = new Uri($"{CorvaneHttp.BaseUrl}/{HealthCheck.Request.PLAIN_END_POINT}");
        var request = transport.Create(new(address, HttpMethod.Get, null, Defaults.Timeout));
        request.SetRequestHeader("version", CorvaneHttp.GetApiVersion());
        Coroutiner.DoCoroutine(Check());

        IEnumerator<Wait> Check()
        {
            using (request)
            {
                yield return Wait.For(request.Send());
                if (request.HasError)
                    reportFailure(request);
                else
                    Log.Info($"Status: {request.ResponseCode}\n{request.DownloadDataAsText}");
            }
        }
    }
}
