using System.Collections.Concurrent;
using System.CommandLine;
using System.IO.Enumeration;

namespace Solmira.Lab.Gallery;

/// <summary>The lab's <c>gallery</c>: photographs every page of every <see cref="IGallerySection"/>.</summary>
internal static class GalleryCommand
{
    public static Command Create()
    {
        var folder = new Argument<string>("DIR") { Description = "Where the pictures go" };
        var size = LaunchCommandLine.SizeOption();
        var only = new Option<string>("--only")
        {
            Description = "Only the pages with this in their name; * stands for anything",
            HelpName = "pattern",
        };
        var command = new Command("gallery", "Write a PNG of the kit, of every screen, and of all art and rigs.")
        {
            folder,
            size,
            only,
        };
        command.SetAction(result => Run(result.GetRequiredValue(folder), result.GetValue(size), result.GetValue(only)));
        return command;
    }

    private static int Run(string folder, Int2? size, string? pattern)
    {
        var all = AllPages();
        var chosen = all.FindAll(page => FileSystemName.MatchesSimpleExpression($"*{pattern}*", page.Name));
        if (chosen.Count == 0)
        {
            Console.Error.WriteLine($"No page matches. There are: {string.Join(", ", all.Select(page => page.Name))}");
            return 1;
        }

        // Threads of their own: a game blocks its thread while the pool serves its requests.
        var queue = new ConcurrentQueue<GalleryPage>(chosen);
        var workers = Enumerable
            .Range(0, Math.Max(1, Environment.ProcessorCount / 2))
            .Select(_ =>
                Task.Factory.StartNew(() => CountFailures(queue, folder, size), TaskCreationOptions.LongRunning)
            )
            .ToList();
        return workers.Sum(worker => worker.Result) == 0 ? 0 : 1;
    }

    /// <summary>Sections may list art or rigs, so a game with the content is current while they are asked.</summary>
    private static List<GalleryPage> AllPages()
    {
        using var runtime = new Runtime(new HostServices { ContentFolder = ContentFolder.Find() });
        return
        [
            .. typeof(GalleryCommand)
                .Assembly.GetTypes()
                .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IGallerySection)))
                .SelectMany(type => ((IGallerySection)Activator.CreateInstance(type)!).Pages()),
        ];
    }

    private static int CountFailures(ConcurrentQueue<GalleryPage> queue, string folder, Int2? size)
    {
        var failures = 0;
        while (queue.TryDequeue(out var page))
        {
            try
            {
                var studio = new Studio(Path.Combine(folder, page.Name), size);
                page.Make(studio);
                Console.WriteLine(string.Join('\n', studio.Paths));
            }
            catch (Exception error)
            {
                Console.Error.WriteLine($"{page.Name} failed: {(error is DriverException ? error.Message : error)}");
                failures++;
            }
        }
        return failures;
    }
}
