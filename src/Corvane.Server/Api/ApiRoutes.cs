using Corvane.Server.Storage;
using Microsoft.AspNetCore.Routing;

namespace Corvane.Server.Api;

/// <summary>
/// Maps the backend's operations. Each runs as one transaction and, unless it is mapped as open, only for a device
/// that belongs to the player it names.
/// </summary>
internal sealed class ApiRoutes(IEndpointRouteBuilder routes, Database database, ServerOptions options)
{
    public void Get<T>(string endPoint, Func<Caller, T, CorvaneResponse> handler) =>
        Guarded(HttpMethods.Get, endPoint, handler);

    public void Post<T>(string endPoint, Func<Caller, T, CorvaneResponse> handler) =>
        Guarded(HttpMethods.Post, endPoint, handler);

    public void Put<T>(string endPoint, Func<Caller, T, CorvaneResponse> handler) =>
        Guarded(HttpMethods.Put, endPoint, handler);

    public void Delete<T>(string endPoint, Func<Caller, T, CorvaneResponse> handler) =>
        Guarded(HttpMethods.Delete, endPoint, handler);

    /// <summary>An operation of the time before login, which ignores any player id left from an earlier one.</summary>
    public void Open<T>(string method, string endPoint, Func<Call, T, CorvaneResponse> handler) =>
        Map(method, endPoint, http => Answer(http, handler));

    private void Guarded<T>(string method, string endPoint, Func<Caller, T, CorvaneResponse> handler) =>
        Map(
            method,
            endPoint,
            async http =>
            {
                // Checked before the body is read, to spend nothing on a stranger, and again where it counts.
                await database.TransactAsync(tables => new Caller(new Call(http.Request, tables, options)));
                await Answer<T>(http, (call, request) => handler(new Caller(call), request));
            }
        );

    private void Map(string method, string endPoint, RequestDelegate handler) =>
        routes.MapMethods(endPoint.Split('?')[0], [method], handler);

    private async Task Answer<T>(HttpContext http, Func<Call, T, CorvaneResponse> handler)
    {
        var request = await RequestBody.Read<T>(http.Request);
        var response = await database.TransactAsync(tables =>
            handler(new Call(http.Request, tables, options), request)
        );
        await Envelope.Write(http, response);
    }
}
