using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Modules;

[StoredAs("SoftCurrencyMultiplierEventModuleData")]
internal sealed class SoftCurrencyMultiplierEventModuleData
    : BaseEventModuleData<SoftCurrencyMultiplierEventModule, SoftCurrencyMultiplierEventModulePersistence>
{
    [JsonProperty("multiplier")]
    public float Multiplier { get; init; }
}

[StoredAs("SoftCurrencyMultiplierEventModulePersistence")]
internal sealed class SoftCurrencyMultiplierEventModulePersistence : BaseEventModulePersistence;

/// <summary>Raises the coins that visitors and parties pay.</summary>
internal sealed class SoftCurrencyMultiplierEventModule(
    string instanceId,
    SoftCurrencyMultiplierEventModuleData data,
    SoftCurrencyMultiplierEventModulePersistence persistence
)
    : BaseEventModule<SoftCurrencyMultiplierEventModuleData, SoftCurrencyMultiplierEventModulePersistence>(
        instanceId,
        data,
        persistence
    );

internal static class SoftCurrencyMultiplierEventModuleExtensions
{
    /// <summary>Running modules stack, and together never lower the pay.</summary>
    public static float GetSoftCurrencyMultiplier(this IEventManager eventManager) =>
        MathF.Max(
            1,
            eventManager
                .GetActiveEventModules<SoftCurrencyMultiplierEventModule>()
                .Aggregate(1f, (product, module) => product * module.Data.Multiplier)
        );

    public static int MultiplySoftCurrency(this IEventManager eventManager, int coins) =>
        (int)MathF.Round(coins * eventManager.GetSoftCurrencyMultiplier());
}
