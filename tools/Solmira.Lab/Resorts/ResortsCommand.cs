using System.CommandLine;
using System.IO.Compression;
using System.Text;
using Corvane.Models;
using Corvane.Models.Entities;
using Corvane.SDK;
using SkiaSharp;

namespace Solmira.Lab.Resorts;

/// <summary>The lab's <c>resorts</c>: builds the resorts that come with the game, and keeps what a visitor gets of their saves.</summary>
internal static class ResortsCommand
{
    public static Command Create()
    {
        var command = new Command(
            "resorts",
            "Build the residents' resorts anew, and write their saves into the content."
        );
        command.SetAction(_ =>
        {
            foreach (var plan in ResortPlan.All)
                Build(plan, ContentFolder.Find());
        });
        return command;
    }

    private static void Build(ResortPlan plan, string content)
    {
        using var game = GameDriver.InResort();
        game.WatchesRecords = false;
        new Landscaper(game, plan).Build();
        game.Wait(4);
        game.Saver.TrySaveLocalAndServer();
        game.Wait(1);

        PersistenceItem[]? save = null;
        CorvaneSDK.PlayerPersistence.LoadAllPlayerPersistence(
            game.PlayerId,
            answer => save = answer.PlayerPersistences,
            null
        );
        game.Until(() => save is not null);
        var path = Path.Combine(content, "config", "resorts", $"{plan.Name}.json.gz");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = new GZipStream(File.Create(path), CompressionLevel.SmallestSize))
            file.Write(Encoding.UTF8.GetBytes(Wire.Write(save)));
        Console.WriteLine($"{plan.Name}: {game.Placed.Count} buildings in {new FileInfo(path).Length} bytes");

        if (plan == ResortPlan.All[^1])
            TakePostcard(game, Path.Combine(content, "pages", "news", "postcard.jpg"));
    }

    private static void TakePostcard(GameDriver game, string path)
    {
        game.VisitShowplace();
        game.Runtime.Scenes.FindAll<Canvas>().ForEach(canvas => canvas.Node.SetActive(false));
        using var view = Screenshot.Take(game.Runtime);
        using var middle = new SKBitmap();
        view.ExtractSubset(middle, SKRectI.Create(660, 60, 620, 520));
        using var jpeg = middle.Encode(SKEncodedImageFormat.Jpeg, quality: 80);
        File.WriteAllBytes(path, jpeg.ToArray());
    }
}
