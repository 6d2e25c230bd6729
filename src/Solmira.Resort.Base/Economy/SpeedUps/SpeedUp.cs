using Newtonsoft.Json;

namespace Solmira.Resort.Economy.SpeedUps;

/// <summary>The kinds of timer, which each have their own prices.</summary>
internal enum SpeedUpType
{
    GENERAL = 1,
    BUILDING,
    PLANT,
    ACTIVITIES,
    REGATTA_TASK,
    DRUG_DEALER,
    DISPENSARY,
    FACTORY_GOODS,
    CARGO_SHIP,
    FESTIVAL_STAGE,
}

/// <summary>What it costs in hard currency to skip a wait of one length.</summary>
internal interface ISpeedUpInfo
{
    Duration Duration { get; }
    int Cost { get; }
}

/// <summary>A row of the table "speed up".</summary>
[StoredAs("SpeedUp")]
internal sealed record SpeedUp : ISpeedUpInfo
{
    [JsonProperty("type")]
    public SpeedUpType SpeedUpType { get; init; }

    [JsonProperty("seconds"), JsonConverter(typeof(DurationJsonConverter), DurationJsonConverterType.Seconds)]
    public Duration Duration { get; init; } = new();

    [JsonProperty("cost")]
    public int Cost { get; init; }
}
