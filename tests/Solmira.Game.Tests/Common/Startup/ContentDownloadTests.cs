using System.IO.Compression;
using Corvane.Models;
using Microsoft.AspNetCore.Http;
using Solmira.Game.Tests.Common.Backend;

namespace Solmira.Game.Tests.Common.Startup;

public sealed class ContentDownloadTests
{
    private const string GOOD_TAG = "\"0123456789ABCDEF0123456789abcdef\"";

    private static readonly Dictionary<string, RequestDelegate> s_badAnswers = new()
    {
        ["but was '0'"] = WireServer.CutOff,
        ["Central Directory"] = Answer("This is no ZIP file, however long it may be."u8.ToArray()),
        ["lies outside its folder"] = Answer(Zip("item.json", "../../escaped.json")),
        ["expected to have length"] = Answer(Zip("item.json"), GOOD_TAG.Trim('"')),
        ["hold only letters"] = Answer(Zip("item.json"), "\"../../../escaped0123456789abcdef\""),
        ["but was 'elsewhere'"] = Answer(Zip("item.json"), from: "elsewhere"),
    };

    [Fact]
    public void EveryBadDownloadGivesTheDialogAndLeavesNothingBehind()
    {
        using var host = new WireServer();
        using var game = new GameDriver { ToleratesErrors = true };
        using (new Detour(game, "game_data.zip", host.Address))
            foreach (var (complaint, answer) in s_badAnswers)
            {
                // The second is for the transport's fallback.
                host.Mishaps.Clear();
                host.Mishaps.Enqueue(answer);
                host.Mishaps.Enqueue(answer);
                if (game.Sees("Retry"))
                    game.Tap("Retry");
                game.LoadUntil("Failed to download game data");

                Assert.Contains(complaint, game.Errors[^1].Message);
                Assert.Empty(Directory.GetFileSystemEntries(game.DataDir, "escaped*", SearchOption.AllDirectories));
                Assert.Empty(Directory.GetFiles(game.DataDir, "item.json", SearchOption.AllDirectories));
            }

        game.Tap("Retry");
        game.Load();
    }

    [Fact]
    public void NamesAreLowerCasedAHalfUnpackedFolderGoesAndAKnownVersionIsNotUnpackedAgain()
    {
        using var host = new WireServer();
        using var game = new GameDriver(stage: _ => { });
        game.Step();
        var cache = game.Resolve<ICacheManager>();
        var folder = cache.MountFilePath(CacheManagerExtensions.GAME_DATA_FOLDER);
        cache.SetText($"{CacheManagerExtensions.GAME_DATA_FOLDER}/unpacking.tmp/half.json", "[");

        foreach (var entry in (string[])["Tables/First.json", "Tables/First.json"])
        {
            cache.SetText($"{CacheManagerExtensions.GAME_DATA_FOLDER}/seen.txt", "");
            host.Mishaps.Enqueue(Answer(Zip(entry)));
            var download = Coroutiner.DoCoroutine(
                new Solmira.Common.Startup.Content.ContentDownloader(host.Address, folder).Start()
            );
            game.Until(() => download.IsDone);
        }

        List<int> table = [];
        Assert.True(File.Exists(Path.Combine(folder, "seen.txt")));
        Assert.True(cache.TryGetLatestGameData("Tables/First", ref table));
        Assert.Equal([1], table);
        Assert.Single(Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories));
    }

    private static RequestDelegate Answer(byte[] body, string tag = GOOD_TAG, string from = HostPaths.PROVENANCE) =>
        http =>
        {
            http.Response.Headers.ETag = tag;
            http.Response.Headers[HostPaths.PROVENANCE_HEADER] = from;
            return http.Response.Body.WriteAsync(body).AsTask();
        };

    private static byte[] Zip(params string[] names)
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create))
            foreach (var name in names)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write("[1]"u8);
            }
        return bytes.ToArray();
    }
}
