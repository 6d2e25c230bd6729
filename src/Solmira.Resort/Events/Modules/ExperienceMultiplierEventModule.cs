using Newtonsoft.Json;
using Solmira.Resort.Economy.Levels;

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
    ),
        IExperienceMultiplier
{
    public float Multiplier => Data.Multiplier;
}
