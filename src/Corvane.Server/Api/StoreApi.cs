using Corvane.Server.Storage;
using Microsoft.AspNetCore.Routing;

namespace Corvane.Server.Api;

/// <summary>
/// Keeps a text from the debug tools and answers where it can be read. It speaks without an envelope.
/// </summary>
internal static class StoreApi
{
    public static void Map(IEndpointRouteBuilder routes, Database database)
    {
        routes.MapPut(HostPaths.STORE, http => Keep(http, database));
        routes.MapGet(HostPaths.STORE + "/{id}", http => Show(http, database));
    }

    private static async Task Keep(HttpContext http, Database database)
    {
        var upload = await RequestBody.Read<Upload>(http.Request);
        var id = await database.TransactAsync(tables =>
        {
            // An upload has no headers, so the device id in its body is the credential; the text must not give it away.
            var device = tables.Devices.Find(Device.DigestOf(upload.DeviceId)) ?? throw Refusal.Unauthorized();
            return tables.Uploads.Add(
                device.PlayerId,
                RequestBody.Name(upload.App, "App"),
                upload.Data.Replace(upload.DeviceId, "***")
            );
        });
        var url = $"{http.Request.Scheme}://{http.Request.Host}{HostPaths.STORE}/{id}";
        await http.Response.Send(Envelope.JSON, Wire.Write(new { Url = url }));
    }

    private static async Task Show(HttpContext http, Database database)
    {
        var text = await database.TransactAsync(tables => tables.Uploads.Find((string)http.Request.RouteValues["id"]!));
        await http.Response.Send(
            "text/plain; charset=utf-8",
            text ?? throw Refusal.NotFound("There is no such upload.")
        );
    }

    private sealed record Upload(string App, string DeviceId, string Data);
}
