/*
 * Maps GET routes to content read from the content folder; handlers share no state of their own,
 * only the ContentFolder and options passed to Map. Archive downloads go through Download, which
 * picks a ZIP by environment and optional A/B group and answers 403 otherwise. Word lists and news
 * refuse an unknown name by throwing a Refusal instead. HTML pages all end in Page, which sets a
 * fragment into the common layout.
 */
using Corvane.Server.Api;
using Microsoft.AspNetCore.Routing;

namespace Corvane.Server.Content;

/// <summary>
/// Serves what needs no login: content, maintenance, remote settings, word lists and the legal and help pages.
/// </summary>
internal static class ContentHost
{
    public static void Map(IEndpointRouteBuilder routes, ContentFolder content, ServerOptions options)
    {
        // The catch-all keeps the slashes, so Download can split the rest of the path:
        // "live/b/game_data.zip" becomes three parts and yields group b's archive if "live" is the
        // configured environment and b has a folder. With nothing after the prefix the value is
        // null, which ends in Deny.
        routes.MapGet(HostPaths.CDN + "/{**path}", http => Download(http, content, options));
        routes.MapGet(HostPaths.REMOTE_SETTINGS, http => RemoteSettings(http, content, options));
        routes.MapGet($"/spreadsheets/d/{HostPaths.WORD_LIST_DOCUMENT}/gviz/tq", http => WordList(http, content));
        routes.MapGet(HostPaths.PRIVACY_POLICY, http => Page(http, content, "privacy"));
        routes.MapGet(HostPaths.TERMS_OF_SERVICE, http => Page(http, content, "terms"));
        routes.MapGet(HostPaths.STORE_PAGE, http => Page(http, content, "update"));
        routes.MapGet(HostPaths.FEEDBACK, http => Page(http, content, "feedback"));
        routes.MapGet(HostPaths.HELP, http => Page(http, content, "help"));
        routes.MapGet(HostPaths.NEWS + "/{file}", http => News(http, content));
    }

    /// <summary>
    /// Like a storage bucket, this answers 403 for what it does not have: the game takes that as "no maintenance" and
    /// as "no content of its own for this A/B group".
    /// </summary>
    private static Task Download(HttpContext http, ContentFolder content, ServerOptions options) =>
        (http.Request.RouteValues["path"] as string)?.Split('/') switch
        {
            ["server-maintenance.json"] when options.Maintenance is { } notice => http.Response.Send(
                Envelope.JSON,
                Wire.Write(new { title = notice.Title, message = notice.Message })
            ),
            [var bucket, .. var rest] when bucket == options.ContentEnvironment => rest switch
            {
                ["game_data.zip"] => Send(http, content.GameData()),
                ["localization.zip"] => Send(http, content.Localization()),
                [var group, "game_data.zip"] when content.HasGroup(group) => Send(http, content.GameData(group)),
                [var group, "localization.zip"] when content.HasGroup(group) => Send(http, content.Localization(group)),
                _ => Deny(http),
            },
            _ => Deny(http),
        };

    private static Task Deny(HttpContext http)
    {
        http.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }

    private static async Task Send(HttpContext http, ContentArchive archive)
    {
        // Headers must be set before the first write to the body, which sends them. The ETag
        // already carries its quotes.
        var response = http.Response;
        response.ContentType = "application/zip";
        response.ContentLength = archive.Bytes.Length;
        response.Headers.ETag = archive.ETag;
        response.Headers[HostPaths.PROVENANCE_HEADER] = HostPaths.PROVENANCE;
        await response.Body.WriteAsync(archive.Bytes);
    }

    private static Task RemoteSettings(HttpContext http, ContentFolder content, ServerOptions options)
    {
        var settings = content.RemoteSettings();
        // The options are laid over the file's values: a key in both takes the option's, and a key
        // only in the options is added.
        foreach (var (key, value) in options.RemoteSettings)
            settings[key] = value;
        return http.Response.Send(Envelope.JSON, Wire.Write(settings));
    }

    private static Task WordList(HttpContext http, ContentFolder content)
    {
        // Tab names match by exact case, and a request without "sheet" gives an empty text and is
        // refused like an unknown tab.
        var file = http.Request.Query["sheet"].ToString() switch
        {
            "Forbidden" => "words/forbidden.csv",
            "Replace" => "words/replace.csv",
            _ => throw Refusal.NotFound("The word lists have no such tab."),
        };

        // The game cuts the quotes off each line by position, so a carriage return would spoil every word.
        return http.Response.Send("text/csv; charset=utf-8", content.ReadText(file).ReplaceLineEndings("\n"));
    }

    /// <summary>The pages and pictures of the operators' mail.</summary>
    private static Task News(HttpContext http, ContentFolder content)
    {
        var file = (string)http.Request.RouteValues["file"]!;
        // With no slash or backslash allowed, the name cannot lead into another folder.
        var isPlainName = file.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.');
        var pictureType = Path.GetExtension(file) switch
        {
            ".png" => "image/png",
            ".jpg" => "image/jpeg",
            _ => null,
        };
        // The name is checked before it becomes part of a path. "june" looks for june.html,
        // "june.png" for the picture itself; other endings, even ".PNG", count as part of a page's
        // name.
        if (
            !isPlainName
            || content.ReadBytes($"pages/news/{file}{(pictureType is null ? ".html" : "")}") is not { } bytes
        )
            throw Refusal.NotFound("There is no such page.");
        // For a page, the bytes only proved that the file exists; Page reads it again as text.
        if (pictureType is null)
            return Page(http, content, $"news/{file}");
        http.Response.ContentType = pictureType;
        return http.Response.Body.WriteAsync(bytes).AsTask();
    }

    /// <summary>
    /// The name goes straight into a path, so callers pass a constant or one already checked. Both
    /// files are read on each request, so edits show without a restart.
    /// </summary>
    private static Task Page(HttpContext http, ContentFolder content, string name) =>
        http.Response.Send(
            "text/html; charset=utf-8",
            content.ReadText("pages/layout.html").Replace("<!-- page -->", content.ReadText($"pages/{name}.html"))
        );
}
