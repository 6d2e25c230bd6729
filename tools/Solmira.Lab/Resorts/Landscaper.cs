using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Editing;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Tiles;

namespace Solmira.Lab.Resorts;

/// <summary>Turns a new resort into the one of a plan, by the rules of placing but at no cost.</summary>
internal sealed class Landscaper(GameDriver game, ResortPlan plan)
{
    private const string STREET = "street";
    private const int TURN_COST = 4;
    private const int REACH = 7;

    private static readonly Int2[] s_ways = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    private readonly Tilemap m_map = game.Map();
    private readonly PlaceTileUtility m_rules = game.Resolve<PlaceTileUtility>();
    private readonly IsoTile m_street = game.TileOf(STREET);

    public void Build()
    {
        Settle();
        var streets = Array.FindAll(plan.Quarters, quarter => quarter.Verge != "");
        foreach (var quarter in streets)
            PaveTo(new(quarter.X, quarter.Y));
        foreach (var quarter in plan.Quarters)
        foreach (var key in quarter.Buildings.Split(' '))
            Raise(game.TileOf(key), new(quarter.X, quarter.Y));
        foreach (var quarter in streets)
            PlantVerge(quarter);
        game.Resolve<WorldManager>().ApplyAndSortAllTilemaps();
    }

    private static int Distance(Int2 from, Int2 to) => Math.Abs(from.X - to.X) + Math.Abs(from.Y - to.Y);

    private void Settle()
    {
        game.Levels.DebugPlayerLevelUp(plan.Level);
        game.Ranks.DebugSetResortLevel(plan.ResortLevel);
        game.Resolve<ProfileAvatarPersistence>()
            .SetPlayerAvatar(game.Resolve<ProfileAvatarManager>().GetProfileDataByKey(plan.Avatar)!);
        for (var land = 2; land <= plan.Lands; land++)
            game.Land.Unlock(land);
        game.Wait(5);
        game.Fixables.ForEach(litter => game.Tiles.RemoveTileAt(m_map, litter.Position));
        foreach (var building in game.Resolve<BuildingPersistence>().Buildings.ToList())
            if (building.View is { } view && game.Land.IsUnlocked(view.Node.Position))
                building.ForceImmediateBuildingUpgrade(1);
    }

    private bool IsStreet(Int2 cell) => m_map.GetTile(cell) == m_street;

    private bool Fits(IsoTile tile, Int2 origin) => m_rules.CanPlaceAtNeighborhood(m_map, tile, origin);

    /// <summary>From the nearest street, with as few bends as may be.</summary>
    private void PaveTo(Int2 goal)
    {
        var open = new PriorityQueue<Step, int>();
        var start = m_map.CellBounds.Where(cell => Fits(m_street, cell)).MinBy(cell => Distance(cell, goal));
        var seen = new HashSet<(Int2, Int2)>();
        open.Enqueue(new(start, default, null), 0);
        while (open.TryDequeue(out var step, out var cost))
        {
            if (IsStreet(step.Cell))
            {
                for (var paved = step.Before; paved is not null; paved = paved.Before)
                    game.PutFinished(m_street, paved.Cell);
                return;
            }
            foreach (var way in s_ways)
                if (step.Cell + way is var next && (IsStreet(next) || Fits(m_street, next)) && seen.Add((next, way)))
                    open.Enqueue(new(next, way, step), cost + (way == step.Way ? 1 : TURN_COST));
        }
    }

    /// <summary>On the nearest lot, where one that faces a street and touches nothing else counts as nearer.</summary>
    private void Raise(IsoTile tile, Int2 near)
    {
        game.PutFinished(tile, m_map.CellBounds.Where(origin => Fits(tile, origin)).MinBy(Drawback));

        int Drawback(Int2 origin)
        {
            var lot = Cells.Offsets(tile.Size).Select(offset => origin + offset).ToList();
            var around = lot.SelectMany(cell => s_ways.Select(way => cell + way)).Except(lot).ToList();
            var facesStreet = around.Exists(cell => IsStreet(cell) && (cell.X < origin.X || cell.Y < origin.Y));
            return lot.Min(cell => Distance(cell, near))
                + (
                    facesStreet ? 0
                    : around.Exists(IsStreet) ? 2
                    : 4
                )
                + 2 * around.Count(cell => m_map.HasTile(cell) && !IsStreet(cell));
        }
    }

    private void PlantVerge(Quarter quarter)
    {
        var tiles = Array.ConvertAll(quarter.Verge.Split(' '), key => game.TileOf(key));
        var verge = m_map.CellBounds.Where(cell =>
            Distance(cell, new(quarter.X, quarter.Y)) <= REACH && Array.Exists(s_ways, way => IsStreet(cell + way))
        );
        foreach (var cell in verge.ToList())
            if (tiles[Math.Abs(cell.X + cell.Y) % tiles.Length] is var tile && Fits(tile, cell))
                game.PutFinished(tile, cell);
    }

    private sealed record Step(Int2 Cell, Int2 Way, Step? Before);
}
