using System.Net.NetworkInformation;
using System.Text;
using Corvane.Http;
using Corvane.Models;

namespace Corvane.SDK.Internal;

/// <summary>Turns a request record into one exchange with the backend, and its outcome into one callback.</summary>
public static partial class CorvaneHttp
{
    private static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(20);

    /// <summary>The backend's address in the current environment; unset until start-up picks one.</summary>
    public static string? BaseUrl
    {
        get => Current.BaseUrl;
        set => Current.BaseUrl = value;
    }

    public static string ApiEnviroment
    {
        get => Current.Environment;
        set => Current.Environment = value;
    }

    public static uint BuildNumber
    {
        get => Current.BuildNumber;
        set => Current.BuildNumber = value;
    }

    /// <summary>Every request sent since the game started, oldest first.</summary>
    public static List<RequestData> RequestHistory => Current.History;

    private static State Current => Solmira.Engine.Runtime.Current.Get<State>();

    public static RequestData[] GetRequestHistory() => [.. RequestHistory];

    /// <summary>
    /// A request that cannot be built throws here and gets no callback. An answer whose "data" is null is a success
    /// without a response, and a success callback that throws is followed by the failure callback.
    /// </summary>
    public static void DoRequest<TRequest, TResponse>(
        TRequest request,
        Action<TResponse>? onSuccess,
        Action<CorvaneError>? onFailure
    )
        where TRequest : CorvaneRequest<TResponse>
        where TResponse : CorvaneResponse
    {
        var uri = MountUri(request.GetEndPoint());
        var body = Encoding.UTF8.GetBytes(Wire.Write(request));
        var webRequest = Defaults.WebRequestFactory.Create(
            new(uri, GetHttpMethod(request.GetHttpMethod()), body, s_timeout)
        );
        AddHeaders(webRequest);
        RequestHistory.Add(RequestData.Of(webRequest));
        WebRequestRunner.SendWebRequest(webRequest, ended => OnHandleRequest(ended, onSuccess, onFailure));
    }

    public static void AddHeaders(IWebRequest request)
    {
        request.SetRequestHeader("Content-Type", "application/json; charset=UTF-8");
        request.SetRequestHeader(Wire.DEVICE_HEADER, DeviceIdentity.Id);
        if (GetPlayerId() is { } playerId)
            request.SetRequestHeader(Wire.PLAYER_HEADER, playerId);
        request.SetRequestHeader("version", GetApiVersion());
        request.SetRequestHeader("buildNumber", BuildNumber.ToString());
        request.SetRequestHeader("environment", ApiEnviroment);
        request.SetRequestHeader("platform", GetPlatform());
    }

    public static string GetApiVersion() =>
        FennickPlayerPrefs.GetInt("override_api_ver") == 1 ? "v" + FennickPlayerPrefs.GetInt("api_ver")
        : CorvaneSDK.ApiMatchController.ApiVersion is { } match ? "v" + match.Version
        : "latest";

    /// <summary>The one platform name that backends know, whatever the game runs on.</summary>
    public static string GetPlatform() => "android";

    public static string? GetPlayerId() => CorvaneSDK.Player.Player?.PlayerId;

    public static Uri MountUri(Uri endPoint) =>
        BaseUrl is null
            ? throw new UriFormatException("The backend's base address is not set.")
            : new($"{BaseUrl}/{endPoint.OriginalString}");

    public static HttpMethod GetHttpMethod(System.Net.Http.HttpMethod verb) =>
        verb.Method switch
        {
            "GET" => HttpMethod.Get,
            "POST" => HttpMethod.Post,
            "PUT" => HttpMethod.Put,
            "DELETE" => HttpMethod.Delete,
            "HEAD" => HttpMethod.Head,
            "OPTIONS" => HttpMethod.Options,
            _ => throw new ArgumentOutOfRangeException(nameof(verb), verb, null),
        };

    public static void HasInternet(Action<bool> onComplete)
    {
        // A backend on this machine needs no network: if it does not answer, the fault is its own.
        var address = CorvaneSDK.CorvaneSDKSettings.ProbeAddress;
        if (address.IsLoopback || !NetworkInterface.GetIsNetworkAvailable())
        {
            onComplete(address.IsLoopback);
            return;
        }

        WebRequestRunner.SendWebRequest(
            Defaults.WebRequestFactory.Create(new(address, HttpMethod.Get, null, s_timeout)),
            probe =>
            {
                using (probe)
                    onComplete(!probe.HasError);
            }
        );
    }

    private sealed class State
    {
        public string? BaseUrl { get; set; }
        public string Environment { get; set; } = "live";
        public uint BuildNumber { get; set; }
        public List<RequestData> History { get; } = [];
    }
}
