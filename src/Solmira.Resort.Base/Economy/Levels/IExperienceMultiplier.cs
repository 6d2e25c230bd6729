using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Economy.Levels;

/// <summary>A module that raises every gain of experience.</summary>
internal interface IExperienceMultiplier
{
    float Multiplier { get; }
}

internal static class ExperienceMultiplierEventModuleExtensions
{
    /// <summary>Running modules do not stack: the largest counts, and none lowers a gain.</summary>
    public static float GetMaxExperienceMultiplierByModule(this IEventManager eventManager) =>
        eventManager
            .GetActiveEventModules<IExperienceMultiplier>()
            .Aggregate(1f, (largest, module) => MathF.Max(largest, module.Multiplier));

    /// <summary>What a gain comes to while the running events last, as it is shown and as it is paid.</summary>
    public static int MultiplyExperience(this IEventManager eventManager, int experience) =>
        (int)MathF.Round(experience * eventManager.GetMaxExperienceMultiplierByModule());
}
