using Newtonsoft.Json;
using Solmira.Resort.Activities.Ruins.Blocks;

namespace Solmira.Resort.Activities.Ruins;

internal enum RuinsBlockType
{
    EMPTY,
    DIRT,
    STONE,
    ROCK,
    CLAY,
    TOOL_BLOCKS,
    NONE,
}

/// <summary>A kind of block: a row of "ruinsblockscontent".</summary>
internal sealed class RuinsBlockData
{
    [JsonProperty("id")]
    public int Id { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("type")]
    public RuinsBlockType Type { get; init; }

    /// <summary>Negative for a block that nothing breaks.</summary>
    [JsonProperty("health")]
    public int MaxHealth { get; init; }

    /// <summary>The key of the item that is seen in it, and lies there once it is broken.</summary>
    [JsonProperty("resource", NullValueHandling = NullValueHandling.Ignore)]
    public string Resource { get; init; } = "";

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Reward { get; init; } = [];

    public bool HasReward => Reward.Count > 0;
    public bool IsIndestructible => MaxHealth < 0;
}

/// <summary>A stretch of the dig: a row of "ruinsfloors".</summary>
internal sealed class RuinsFloorData
{
    [JsonProperty("group")]
    public int Group { get; init; }

    [JsonProperty("key", NullValueHandling = NullValueHandling.Ignore)]
    public string Key { get; init; } = "";

    /// <summary>Block ids, column after column and each from the top. Dropped once it is cut into columns.</summary>
    [JsonProperty("code", NullValueHandling = NullValueHandling.Ignore)]
    public List<int> Code { get; private set; } = [];

    /// <summary>How often it may be drawn from one filling of its group's pool.</summary>
    [JsonProperty("repetition_count")]
    public int RepetitionCount { get; init; }

    /// <summary>How many other floors pass before it may be drawn again.</summary>
    [JsonProperty("floors_interval")]
    public int FloorsInterval { get; init; }

    public List<RuinsColumnData> ColumnDatas { get; private set; } = [];

    public void Initialize(RuinsManager ruinsManager) => (ColumnDatas, Code) = (GetColumnDatas(Code, ruinsManager), []);

    /// <summary>Ids after the last whole column are ignored, and an unknown one stands for the empty block.</summary>
    private static List<RuinsColumnData> GetColumnDatas(List<int> code, RuinsManager manager) =>
        [
            .. code.Chunk(RuinsGridService.GRID_HEIGHT)
                .Where(ids => ids.Length == RuinsGridService.GRID_HEIGHT)
                .Select(ids => new RuinsColumnData([
                    .. ids.Select(id => manager.GetBlockDataById(id) ?? manager.EmptyBlockData!),
                ])),
        ];
}

/// <summary>The six blocks of a column, the top one first.</summary>
internal sealed record RuinsColumnData(IReadOnlyList<RuinsBlockData> RuinsBlockDatas);
