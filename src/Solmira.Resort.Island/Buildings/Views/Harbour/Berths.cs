using Solmira.Resort.World.Design;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Views.Harbour;

/// <summary>Builds the harbour's piers and ships where the island's map marks them. A tap on one is a tap on the office.</summary>
internal static class Berths
{
    private const char PIER = 'Q';
    private const char SHIP = 'S';

    /// <summary>Of a pier, and of a ship.</summary>
    private static readonly Int2 s_size = new(5, 2);

    /// <returns>In lane order, which runs from the front of the picture to the back.</returns>
    public static (PierView[] Piers, ShipView[] Ships) Build(BuildingView office, IslandMap map)
    {
        return (
            Spawn<PierView>(PIER, PierView.Template),
            Spawn<ShipView>(SHIP, cell => ShipView.Template(cell).Hidden())
        );

        T[] Spawn<T>(char symbol, Func<Int2, Node> template)
            where T : Component =>
            [
                .. map
                    .Bounds.Where(cell => map.SymbolAt(cell) == symbol)
                    .OrderBy(cell => cell.Y)
                    .Select(cell =>
                    {
                        var view = office.Node.Spawn<T>(template(cell));
                        view.Node.Position = office.CurrentActiveTilemap.CellToWorld(cell);
                        return view;
                    }),
            ];
    }

    /// <summary>The origin of each cell that a pier or a ship covers.</summary>
    public static Dictionary<Int2, Int2> Footprints(IslandMap map) =>
        (
            from origin in map.Bounds
            where map.SymbolAt(origin) is PIER or SHIP
            from offset in Cells.Offsets(s_size)
            select (Cell: origin + offset, Origin: origin)
        ).ToDictionary(covered => covered.Cell, covered => covered.Origin);

    public static Node Part(string name, SpriteRenderer picture) =>
        new Node(name).With(picture, new SpriteCollider(picture));
}
