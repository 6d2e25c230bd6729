/*
 * Sends a text by HTTP PUT as a coroutine, so nothing happens until the caller steps it. Success
 * needs three things: no transport error, a status below 400 and a readable answer with a
 * non-empty address. Anything else goes to onFail.
 */
using System.Text;
using Corvane.Http;
using Corvane.Models;
using Corvane.SDK;
using Newtonsoft.Json;

namespace Corvane.Microservices;

/// <summary>Uploads a text, such as a log, and learns the address under which it can be read.</summary>
public static class StoreEndpoint
{
    public static IEnumerator<Wait> Send(Request request, Action<Response>? onSuccess, Action<string>? onFail)
    {
        var address = new Uri(CorvaneSDK.CorvaneSDKSettings.StoreEndPoint);
        var body = Encoding.UTF8.GetBytes(Wire.Write(request));
        using var exchange = Defaults.WebRequestFactory.Create(new(address, HttpMethod.Put, body, Defaults.Timeout));
        yield return Wait.For(exchange.Send());

        if (exchange.HasError)
            onFail?.Invoke(exchange.ErrorMessage);
        else if (exchange.ResponseCode < 400 && TryRead(exchange.DownloadDataAsText) is { Url.Length: > 0 } response)
            onSuccess?.Invoke(response);
        else
            onFail?.Invoke($"The store answered {exchange.ResponseCode}: {exchange.DownloadDataAsText}");
    }

    private static Response? TryRead(string json)
    {
        try
        {
            return Wire.Read<Response>(json);
        }
        catch (JsonException)
        {
            // Null sends a malformed answer, such as an HTML page with status 200, to the last
            // branch of Send, which quotes it.
            return null;
        }
    }

    public sealed record Request(string App, string DeviceId, string Data);

    public sealed record Response(string Url);
}
