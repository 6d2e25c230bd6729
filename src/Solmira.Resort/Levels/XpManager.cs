using Newtonsoft.Json;

namespace Solmira.Resort.Levels;

/// <summary>Knows the levels at which ordinary experience is refused. That is how the settings make a level the last.</summary>
internal sealed class XpManager(IOstrelSettings settings, IJsonNetConverter converter) : IOnLoadComplete
{
    private const string DEFAULT_LEVEL_RANGE_BLOCK = """[{"min":1,"max":1}]""";

    private List<LevelRange> m_ranges = [];

    public bool IsBlock { get; private set; }

    public void CheckBlock(int level) => IsBlock = m_ranges.Exists(range => range.Min <= level && level <= range.Max);

    public void OnLoadComplete()
    {
        try
        {
            var json = settings.Get("", "level_range_block_xp", DEFAULT_LEVEL_RANGE_BLOCK);
            m_ranges = converter.Deserialize<List<LevelRange>>(json) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            Log.Error("[XpManager] Deserialize fail");
        }
    }

    [StoredAs("LevelRange")]
    internal sealed record LevelRange
    {
        [JsonProperty("min")]
        public int Min { get; init; }

        [JsonProperty("max")]
        public int Max { get; init; }
    }
}
