using Corvane.Server.Storage;
using Microsoft.AspNetCore.Routing;

namespace Corvane.Server.Api;

/// <summary>
/// Maps the backend's operations, each at the verb and path that its request type names. Each runs as one transaction
/// and, unless it is mapped as open, only for a device that belongs to the player it names.
/// </summary>
internal sealed class ApiRoutes(IEndpointRouteBuilder routes, Database database, ServerOptions options)
{
    public void Map<T>(Func<Caller, T, CorvaneResponse> handler)
        where T : CorvaneRequest =>
        Listen<T>(async http =>
        {
            // Checked before the body is read, to spend nothing on a stranger, and again where it counts.
            await database.TransactAsync(tables => new Caller(new Call(http.Request, tables, options)));
            await Answer<T>(http, (call, request) => handler(new Caller(call), request));
        });

    /// <summary>An operation of the time before login, which ignores any player id left from an earlier one.</summary>
    public void Open<T>(Func<Call, T, CorvaneResponse> handler, string? otherPath = null)
        where T : CorvaneRequest => Listen<T>(http => Answer(http, handler), otherPath);

    private void Listen<T>(RequestDelegate handler, string? otherPath = null)
        where T : CorvaneRequest
    {
        var (method, path) = CorvaneRequest.RouteOf<T>();
        routes.MapMethods(otherPath ?? path, [method.Method], handler);
    }

    private async Task Answer<T>(HttpContext http, Func<Call, T, CorvaneResponse> handler)
    {
        var request = await RequestBody.Read<T>(http.Request);
        var response = await database.TransactAsync(tables =>
            handler(new Call(http.Request, tables, options), request)
        );
        await Envelope.Write(http, response);
    }
}
