using Newtonsoft.Json;

namespace Solmira.Resort.Trade.Ships;

/// <summary>One voyage: the boxes to fill, the time of return, and the crates that come back.</summary>
internal interface ICargoShipDeal
{
    /// <summary>A copy.</summary>
    ICargoShipDealRequirement[] Requirements { get; }

    /// <summary>Null until the ship is back: they are chosen then.</summary>
    ICargoShipDealReward[]? Rewards { get; set; }

    /// <summary>Null until the ship leaves.</summary>
    DateTime? TimeToComplete { get; set; }
    bool IsDone { get; }
    bool CanComplete { get; }
}

[StoredAs("CargoShipDeal")]
internal sealed class CargoShipDeal : ICargoShipDeal
{
    [JsonProperty("requirements")]
    private ICargoShipDealRequirement[] m_requirements = [];

    public ICargoShipDealRequirement[] Requirements => [.. m_requirements];

    [JsonProperty("reward")]
    public ICargoShipDealReward[]? Rewards { get; set; }

    [JsonProperty("time_to_complete")]
    public DateTime? TimeToComplete { get; set; }

    [JsonProperty("is_done")]
    public bool IsDone { get; private set; }

    public bool CanComplete => Array.TrueForAll(m_requirements, box => box.IsDone);

    public sealed class Factory : Factory<ICargoShipDealRequirement[], CargoShipDeal>
    {
        public override CargoShipDeal Create(ICargoShipDealRequirement[] boxes) => new() { m_requirements = boxes };
    }
}

/// <summary>How many seconds a lane's voyage takes, from a player level on.</summary>
internal sealed class CargoShipDeliverytime
{
    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("delivery_time")]
    public int DeliveryTime { get; init; }
}
