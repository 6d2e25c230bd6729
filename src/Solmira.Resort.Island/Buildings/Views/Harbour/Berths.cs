using Solmira.Resort.World.Island;

namespace Solmira.Resort.Buildings.Views.Harbour;

/// <summary>Builds the harbour's piers and ships where the island's map marks them. A tap on one is a tap on the office.</summary>
internal static class Berths
{
    private const char PIER = 'Q';
    private const char SHIP = 'S';

    /// <returns>In lane order, which runs from the front of the picture to the back.</returns>
    public static (PierView[] Piers, ShipView[] Ships) Build(BuildingView office, IslandMap map)
    {
        // Each ship lies behind its pier, and before the next.
        return (
            Spawn<PierView>(PIER, lane => PierView.Template(office, OrderOf(lane))),
            Spawn<ShipView>(SHIP, lane => ShipView.Template(office, OrderOf(lane) - 1).Hidden())
        );

        T[] Spawn<T>(char symbol, Func<int, Node> template)
            where T : Component =>
            [
                .. map
                    .Bounds.Where(cell => map.SymbolAt(cell) == symbol)
                    .OrderBy(cell => cell.Y)
                    .Select(
                        (cell, lane) =>
                        {
                            var view = office.Node.Spawn<T>(template(lane));
                            view.Node.Position = office.CurrentActiveTilemap.CellToWorld(cell);
                            return view;
                        }
                    ),
            ];
    }

    public static Node Part(string name, SpriteRenderer picture) =>
        new Node(name).With(picture, new SpriteCollider(picture));

    private static int OrderOf(int lane) => 6 - 2 * lane;
}
