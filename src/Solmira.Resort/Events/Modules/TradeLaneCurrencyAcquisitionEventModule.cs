using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Events.Modules;

[StoredAs("TradeLaneCurrencyAcquisitionEventModuleData")]
internal sealed class TradeLaneCurrencyAcquisitionEventModuleData
    : BaseEventModuleData<TradeLaneCurrencyAcquisitionEventModule, TradeLaneCurrencyAcquisitionEventModulePersistence>
{
    /// <summary>A part of the key of the lanes' building.</summary>
    [JsonProperty("target_building")]
    public string BuildingKey { get; init; } = "";

    [JsonProperty("item_id")]
    public int EventItemId { get; init; }

    /// <summary>The most tokens, which an average order of <see cref="MaxLevel"/> pays.</summary>
    [JsonProperty("max_1st_scale")]
    public float Max1stScale { get; init; }

    /// <summary>The fewest tokens, which an average order of <see cref="MinLevel"/> pays.</summary>
    [JsonProperty("min_1st_scale")]
    public float Min1stScale { get; init; }

    [JsonProperty("max_level")]
    public int MaxLevel { get; init; }

    [JsonProperty("min_level")]
    public int MinLevel { get; init; }
}

[StoredAs("TradeLaneCurrencyAcquisitionEventModulePersistence")]
internal sealed class TradeLaneCurrencyAcquisitionEventModulePersistence : BaseEventModulePersistence;

/// <summary>Adds the event's tokens to the orders of one building, the more the heavier an order is.</summary>
internal sealed class TradeLaneCurrencyAcquisitionEventModule(
    string instanceId,
    TradeLaneCurrencyAcquisitionEventModuleData data,
    TradeLaneCurrencyAcquisitionEventModulePersistence persistence
)
    : BaseEventModule<TradeLaneCurrencyAcquisitionEventModuleData, TradeLaneCurrencyAcquisitionEventModulePersistence>(
        instanceId,
        data,
        persistence
    )
{
    [Inject]
    private readonly IItemManager m_itemManager = null!;

    public override IItem EventItem => m_itemManager.GetItem(Data.EventItemId);

    /// <summary>Null for a lane of another building, or one that does not weigh its orders.</summary>
    public ItemReward? CalculateTokenReward(IEnumerable<Requirement> requirements, IWeighedLane tradeLane)
    {
        if (
            !tradeLane.BuildingId.Contains(Data.BuildingKey)
            || tradeLane.AverageWeight(Data.MinLevel) is not { } lower
            || tradeLane.AverageWeight(Data.MaxLevel) is not { } upper
        )
            return null;
        var weight = requirements
            .OfType<ItemRequirement>()
            .Sum(good => m_itemManager.GetItem(good.ItemId).TradingPostWeight * good.Quantity);
        var gain = upper == lower ? 0 : (Data.Max1stScale - Data.Min1stScale) * (weight - lower) / (upper - lower);
        var tokens = MathF.Min(MathF.Max(MathF.Round(gain + Data.Min1stScale), Data.Min1stScale), Data.Max1stScale);
        return new(Data.EventItemId, (int)MathF.Round(tokens));
    }
}

internal static class TradeLaneCurrencyAcquisitionEventModuleExtensions
{
    /// <summary>What all running events add to an order.</summary>
    public static IEnumerable<ItemReward> GetTokenRewards(
        this IEventManager eventManager,
        IReadOnlyList<Requirement> requirements,
        IWeighedLane tradeLane
    ) =>
        eventManager
            .GetActiveEventModules<TradeLaneCurrencyAcquisitionEventModule>()
            .Select(module => module.CalculateTokenReward(requirements, tradeLane))
            .OfType<ItemReward>();
}
