using System.Security.Cryptography;
using System.Text;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Design;

/// <summary>
/// A map as its designer writes it: a section for each tilemap, with tiles drawn as rows of characters or listed one
/// by one. docs/content.md gives the format.
/// </summary>
internal sealed class MapFile
{
    private const string FLIPPED = "flipped";
    private const string NO_TILE = "none";

    private readonly OrderedDictionary<string, Section> m_sections = [];
    private Section? m_section;

    /// <exception cref="FormatException">A line makes no sense; the message says which.</exception>
    public MapFile(string text)
    {
        foreach (var (index, line) in text.Split('\n', StringSplitOptions.TrimEntries).Index())
            try
            {
                ReadLine(line);
            }
            catch (FormatException error)
            {
                throw new FormatException($"Line {index + 1} of the map: {error.Message}", error);
            }
    }

    /// <summary>The cells that the rows of characters stand for, and that every tilemap spans.</summary>
    public CellBounds Bounds { get; private set; }

    /// <summary>Reads content/maps/NAME.txt.</summary>
    public static MapFile Load(string name) =>
        new(File.ReadAllText(Path.Combine(Runtime.Current.Host.ContentFolder, "maps", $"{name}.txt")));

    /// <summary>The characters of a section's rows, for whoever paints the ground. Blanks are left out.</summary>
    public IReadOnlyDictionary<Int2, char> Symbols(TilemapEnum tilemap) => m_sections[tilemap.ToString()].Symbols;

    /// <param name="findTile">Gives the tile that the map means by a name, or null.</param>
    public IReadOnlyList<TilemapInfo> ToTilemaps(Func<string, TileBase?> findTile)
    {
        Dictionary<string, TileBase> tiles = [];
        return [.. m_sections.Select(section => ToInfo(section.Key, section.Value))];

        TilemapInfo ToInfo(string name, Section section) =>
            new(name, Bounds.Size, Bounds.Min, [.. section.Placements.Select(placement => ToElement(name, placement))]);

        TilemapTileInfo ToElement(string tilemap, Placement placement)
        {
            var (name, cell, isFlipped, id) = placement;
            if (!tiles.TryGetValue(name, out var tile))
                tiles[name] = tile =
                    findTile(name) ?? throw new FormatException($"The map names an unknown tile, \"{name}\".");
            return new TilemapTileInfo(
                cell,
                tile,
                tilemap == nameof(TilemapEnum.Buildings) ? id ?? IdOf(name, cell) : default
            )
            {
                TransformMatrix = Matrix3x2.CreateScale(isFlipped ? -1 : 1, 1),
            };
        }
    }

    /// <summary>The same for as long as that tile stays on that cell.</summary>
    private static Guid IdOf(string tile, Int2 cell) =>
        new(SHA256.HashData(Encoding.UTF8.GetBytes($"{tile} {cell.X} {cell.Y}")).AsSpan(0, 16));

    private static Int2 Pair(string x, string y) => new(int.Parse(x), int.Parse(y));

    private static Placement ReadPlacement(string tile, Int2 cell, string[] options) =>
        new(
            tile,
            cell,
            options.Contains(FLIPPED),
            options.FirstOrDefault(word => word != FLIPPED) is { } id ? Guid.Parse(id) : null
        );

    private void ReadLine(string line)
    {
        if (line.StartsWith('|'))
        {
            ReadRow(line[1..(line.LastIndexOf('|') is > 0 and var end ? end : line.Length)]);
            return;
        }
        switch (line.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case []:
                break;
            case ["bounds", var x, var y, var width, var height]:
                Bounds = new CellBounds(Pair(x, y), Pair(width, height));
                break;
            case [['[', .. var name, ']']]:
                m_sections.TryAdd(name, new Section());
                m_section = m_sections[name];
                break;
            case [[var symbol], "=", var tile] when m_section is not null:
                m_section.Legend[symbol] = tile;
                break;
            case [var tile, var x, var y, .. var options] when m_section is not null:
                m_section.Placements.Add(ReadPlacement(tile, Pair(x, y), options));
                break;
            default:
                throw new FormatException($"\"{line}\" is not understood here.");
        }
    }

    private void ReadRow(string row)
    {
        if (m_section is not { } section || section.Rows == Bounds.Size.Y || row.Length != Bounds.Size.X)
            throw new FormatException($"A section has up to {Bounds.Size.Y} rows of {Bounds.Size.X} characters.");
        var y = Bounds.Max.Y - ++section.Rows;
        foreach (var (column, symbol) in row.Index().Where(entry => entry.Item != ' '))
        {
            var cell = new Int2(Bounds.Min.X + column, y);
            var tile =
                section.Legend.GetValueOrDefault(symbol)
                ?? throw new FormatException($"'{symbol}' is not in the legend.");
            section.Symbols[cell] = symbol;
            if (tile != NO_TILE)
                section.Placements.Add(new Placement(tile, cell));
        }
    }

    private sealed record Placement(string Tile, Int2 Cell, bool IsFlipped = false, Guid? Id = null);

    private sealed class Section
    {
        public Dictionary<char, string> Legend { get; } = [];
        public Dictionary<Int2, char> Symbols { get; } = [];
        public List<Placement> Placements { get; } = [];
        public int Rows { get; set; }
    }
}
