using Solmira.Lab.Playing;
using Solmira.Resort.World.Balloons;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>What the lab's bot has made of the island by some days of its stay, from the saves in Gallery/Stays.</summary>
internal sealed class StayPages : IGallerySection
{
    private static readonly (string Name, Int2 Cell, float Size)[] s_views =
    [
        ("near", new(-21, 13), 4),
        ("far", new(-18, 10), 12),
        ("terraces", new(-3, 13), 9),
        ("lagoon", new(-18, -4), 9),
    ];

    public IEnumerable<GalleryPage> Pages() =>
        Stay.Names.Select(name => new GalleryPage($"resort/stay-{name}", studio => Photograph(name, studio)));

    private static void Photograph(string save, Studio studio)
    {
        var folder = Directory.CreateTempSubdirectory("solmira-").FullName;
        Stay.Unpack(save, folder);
        using var game = GameDriver.InResort(new LaunchOptions { DataDir = folder, Size = studio.Size });
        game.Wait(4);
        while (game.Sees("Close"))
        {
            game.Tap("Close");
            game.Wait(1);
        }
        game.Shot(studio.PathFor());
        foreach (var (name, cell, size) in s_views)
        {
            (game.WorldCamera.Node.Position, game.WorldCamera.Size) = (game.Resolve<Grid>().CellToWorld(cell), size);
            game.Resolve<BalloonZoomManager>().ExecuteZoom();
            game.Wait(0.5);
            game.Shot(studio.PathFor(name));
        }
        game.Quit();
        Directory.Delete(folder, recursive: true);
    }
}
