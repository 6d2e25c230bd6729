using System.IO.Compression;

namespace Corvane.Server.Tests.Content;

public sealed class ContentHostTests : ServerTest
{
    private const string GAME_DATA = "/cdn/solmira/game_data.zip";
    private const string LOCALIZATION = "/cdn/solmira/localization.zip";

    [Fact]
    public void TheVersionOfAnArchiveFollowsItsContentAlone()
    {
        Write("data/items.json", "[1]");
        var first = Stranger().Get(GAME_DATA);
        Write("data/items.json", "[2]");
        var changed = Stranger().Get(GAME_DATA);
        Write("data/items.json", "[1]");

        Assert.Matches("^\"[0-9a-f]{32}\"$", first.Headers.ETag!.Tag);
        Assert.Equal([HostPaths.PROVENANCE], first.Headers.GetValues("x-amz-meta-from"));
        Assert.Equal(new Dictionary<string, string> { ["items.json"] = "[2]" }, Unzip(changed));
        Assert.NotEqual(first.Headers.ETag, changed.Headers.ETag);
        Assert.Equal(first.Headers.ETag, Stranger().Get(GAME_DATA).Headers.ETag);
    }

    [Fact]
    public void ALanguagesFilesAreMergedAndMayNotShareAKey()
    {
        Write("text/english/a.json", """{"one": "2026-01-01T00:00:00+02:00"}""");
        Write("text/english/b.json", """{"two": "Zwölf"}""");
        Write("text/dialogues/english.json", "{ }");

        Assert.Equal(
            new Dictionary<string, string>
            {
                ["english.json"] = """{"one":"2026-01-01T00:00:00+02:00","two":"Zwölf"}""",
                ["dialogues/english.json"] = "{ }",
            },
            Unzip(Stranger().Get(LOCALIZATION))
        );

        Write("text/english/c.json", """{"ONE": "again"}""");
        Assert.Equal(500, Stranger().Get(LOCALIZATION).Status);
    }

    [Fact]
    public void AGroupsOwnFilesAreLaidOverTheCommonOnes()
    {
        Write("data/items.json", "[1]");
        Write("data/levels.json", "[1]");
        Write("text/english/a.json", """{"one": "1"}""");
        Write("groups/beta/data/items.json", "[2]");
        Write("groups/beta/text/english/b.json", """{"two": "2"}""");

        Assert.Equal(
            new Dictionary<string, string> { ["items.json"] = "[2]", ["levels.json"] = "[1]" },
            Unzip(Stranger().Get("/cdn/solmira/beta/game_data.zip"))
        );
        Assert.Equal(
            """{"one":"1","two":"2"}""",
            Unzip(Stranger().Get("/cdn/solmira/beta/localization.zip"))["english.json"]
        );
        Assert.Equal("[1]", Unzip(Stranger().Get(GAME_DATA))["items.json"]);
        Assert.All(
            (string[])["other", "", "..%2Fgroups%2Fbeta", "beta%2F"],
            group => Assert.Equal(403, Stranger().Get($"/cdn/solmira/{group}/game_data.zip").Status)
        );
    }

    [Fact]
    public void WhatTheHostLacksIsForbiddenAndMaintenanceIsAnnouncedWhileItIsSet()
    {
        string[] absent =
        [
            "/cdn/server-maintenance.json",
            "/cdn/solmira/group-b/game_data.zip",
            "/cdn/other/game_data.zip",
            "/cdn/solmira/..%2F..%2Fconfig%2Fattributes.json",
        ];
        Assert.All(absent, path => Assert.Equal(403, Stranger().Get(path).Status));

        Options.Maintenance = new("Back soon", "Raking the beach.");
        Assert.Equal("""{"title":"Back soon","message":"Raking the beach."}""", Stranger().Get(absent[0]).Text);
    }

    [Fact]
    public void RemoteSettingsAreTextsAndTheConfigurationHoldsOverTheFile()
    {
        Write(
            "config/remote-settings.json",
            """{"delay": 4.5, "on": true, "list": [1, 2], "name": "a", "url": "file"}"""
        );
        Options.RemoteSettings["url"] = "configured";

        Assert.Equal(
            """{"delay":"4.5","on":"true","list":"[1,2]","name":"a","url":"configured"}""",
            Stranger().Get(HostPaths.REMOTE_SETTINGS).Text
        );
    }

    [Fact]
    public void TheShippedContentIsServed()
    {
        var device = Stranger();
        var sheet = $"/spreadsheets/d/{HostPaths.WORD_LIST_DOCUMENT}/gviz/tq?tqx=out:csv&sheet=";

        Assert.Contains("helper/english.json", Unzip(device.Get(LOCALIZATION)).Keys);
        Assert.Equal(200, device.Get(HostPaths.REMOTE_SETTINGS).Status);
        Assert.All(device.Call(new GetConfiguration.Request()).Configurations, rule => Assert.True(rule.Validate()));
        Assert.Matches("^\"Word\"\n(\"[a-z]+\"\n)+$", device.Get(sheet + "Forbidden").Text);
        Assert.Matches("^(\"[^\"]+\",\"[^\"]*\"\n)+$", device.Get(sheet + "Replace").Text);
        Assert.Contains("<h1>Privacy policy</h1>", device.Get(HostPaths.PRIVACY_POLICY).Text);
        Assert.Contains("<h1>Terms of service</h1>", device.Get(HostPaths.TERMS_OF_SERVICE).Text);
    }

    private static Dictionary<string, string> Unzip(Answer answer)
    {
        using var zip = new ZipArchive(new MemoryStream(answer.Bytes));
        return zip.Entries.ToDictionary(entry => entry.FullName, entry => new StreamReader(entry.Open()).ReadToEnd());
    }

    private void Write(string name, string text)
    {
        Options.ContentDirectory = Path.Combine(Folder, "content");
        var path = Path.Combine(Options.ContentDirectory, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
