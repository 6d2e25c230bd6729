using Newtonsoft.Json;

namespace Solmira.Resort.Events.Modules;

[StoredAs("ExperienceMultiplierEventModuleData")]
internal sealed class ExperienceMultiplierEventModuleData
    : BaseEventModuleData<ExperienceMultiplierEventModule, ExperienceMultiplierEventModulePersistence>
{
    [JsonProperty("multiplier")]
    public float Multiplier { get; init; }
}

[StoredAs("ExperienceMultiplierEventModulePersistence")]
internal sealed class ExperienceMultiplierEventModulePersistence : BaseEventModulePersistence;

/// <summary>Raises every gain of experience.</summary>
internal sealed class ExperienceMultiplierEventModule(
    string instanceId,
    ExperienceMultiplierEventModuleData data,
    ExperienceMultiplierEventModulePersistence persistence
)
    : BaseEventModule<ExperienceMultiplierEventModuleData, ExperienceMultiplierEventModulePersistence>(
        instanceId,
        data,
        persistence
    );

internal static class ExperienceMultiplierEventModuleExtensions
{
    /// <summary>Running modules do not stack: the largest counts, and none lowers a gain.</summary>
    public static float GetMaxExperienceMultiplierByModule(this IEventManager eventManager) =>
        eventManager
            .GetActiveEventModules<ExperienceMultiplierEventModule>()
            .Aggregate(1f, (largest, module) => MathF.Max(largest, module.Data.Multiplier));
}
