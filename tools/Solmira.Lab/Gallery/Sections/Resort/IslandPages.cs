using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The island from near and far, and each neighborhood before and after it is unlocked.</summary>
internal sealed class IslandPages : IGallerySection
{
    private static readonly (string Key, Int2 Cell)[] s_sights =
    [
        ("terraces", new(-3, 13)),
        ("lagoon", new(-18, -8)),
        ("jungle", new(-15, 32)),
        ("hills", new(12, 26)),
        ("point", new(16, -9)),
    ];

    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("island", Visit)];

    /// <summary>From higher than the player's camera goes, to judge how the map is composed.</summary>
    private static void ShowWhole(GameDriver game)
    {
        game.Find<TouchCamera>().Enabled = false;
        game.Runtime.Scenes.FindAll<Canvas>().ForEach(canvas => canvas.Node.SetActive(false));
        (game.WorldCamera.Node.Position, game.WorldCamera.Size) = (
            game.Resolve<Grid>().CellToWorld(new Int2(-6, 10)),
            26
        );
        game.Wait(0.5);
    }

    private static void Visit(GameDriver game, Action<string> shoot)
    {
        var lands = game.Resolve<NeighborhoodManager>();
        shoot("start");
        Show("near", new Int2(-29, 12), 4);
        Show("far", new Int2(-20, 13), 12);
        foreach (var (key, cell) in s_sights)
            Show($"{key}-locked", cell, 10);
        foreach (var (key, _) in s_sights)
            lands.Unlock(lands.GetNeighborhoodModelByKey(key)!.Id);
        game.Wait(4);
        foreach (var (key, cell) in s_sights)
            Show(key, cell, 10);
        ShowWhole(game);
        shoot("whole");

        void Show(string name, Int2 cell, float size)
        {
            var camera = game.Resolve<Camera>();
            (camera.Node.Position, camera.Size) = (game.Resolve<Grid>().CellToWorld(cell), size);

            // The signs that hung under the HUD fade in again.
            game.Wait(0.6f);
            shoot(name);
        }
    }
}
