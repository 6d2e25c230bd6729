/*
 * Turns results and failures into HTTP answers of one shape. ReportFailures wraps the rest of the
 * pipeline and maps what it throws, or a bare error status, to a status and a message. Fail and
 * Write both end in Send, which sets the headers and writes the text.
 */
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace Corvane.Server.Api;

/// <summary>Writes answers, and every failure, in the envelope that the game reads.</summary>
internal static class Envelope
{
    public const string JSON = "application/json; charset=utf-8";

    public static Task Write(HttpContext http, object data) => http.Response.Send(JSON, Wire.WriteEnvelope(data));

    public static Task Send(this HttpResponse response, string contentType, string text)
    {
        // Headers must be set before WriteAsync, which starts the response and fixes them.
        response.ContentType = contentType;
        response.Headers.XContentTypeOptions = "nosniff";
        return response.WriteAsync(text);
    }

    public static async Task ReportFailures(HttpContext http, RequestDelegate next)
    {
        try
        {
            await next(http);
            // Catches error statuses set without a body, such as the 404 for an unmatched path,
            // which becomes {"data":{"Message":"Not Found"}}. A response that has started is left
            // alone, as its status can no longer change.
            if (http.Response is { HasStarted: false, StatusCode: >= 400 and var status })
                await Fail(http, status, ReasonPhrases.GetReasonPhrase(status));
        }
        catch (Refusal refusal)
        {
            await Fail(http, refusal.Status, refusal.Message);
        }
        catch (BadHttpRequestException e)
        {
            await Fail(http, e.StatusCode, e.Message);
        }
        catch (Exception) when (http.RequestAborted.IsCancellationRequested)
        {
            // Nobody is left to answer.
        }
        catch (Exception e) when (!http.Response.HasStarted)
        {
            // The route's pattern, not the path, which may hold a device id.
            http.RequestServices.GetRequiredService<ILogger<CorvaneServer>>()
                .LogError(e, "{Route} failed", http.GetEndpoint());
            // The caller gets a fixed text; the exception's details go only to the log.
            await Fail(http, StatusCodes.Status500InternalServerError, "The server failed; its log says why.");
        }
    }

    private static Task Fail(HttpContext http, int status, string message)
    {
        http.Response.StatusCode = status;
        return Write(http, new { Message = message });
    }
}
