/*
 * Picks the behaviour class for a kind of trigger and has the container make it with the unit as
 * an argument. CreateFromData asks the static table in TriggerBehaviorInfo for the class and falls
 * back to the one for None. A new kind needs an entry in that table, and its class must implement
 * ISpecialSkillTriggerBehavior.
 */
namespace Solmira.Game.Battle.Effects.Triggers;

/// <summary>Makes the behaviour for a kind of trigger.</summary>
internal sealed class BattleTriggerBehaviorBuilder(Container container)
{
    /// <summary>
    /// For callers that know the class at compile time and have their own arguments to pass.
    /// </summary>
    public T Create<T>(params ReadOnlySpan<object?> arguments) => container.Create<T>(arguments);

    /// <summary>An unknown kind gets the behaviour that never fires.</summary>
    public ISpecialSkillTriggerBehavior CreateFromData(BattleSpecialSkillTriggerEnum kind, BattleUnit unit) =>
        (ISpecialSkillTriggerBehavior)
            container.Create(
                TriggerBehaviorInfo.GetTriggerBehaviorByKey(kind) ?? typeof(SpecialSkillNoneTriggerBehavior),
                unit
            );
}

/// <summary>The behaviour class of each kind of trigger.</summary>
internal static class TriggerBehaviorInfo
{
    /// <summary>
    /// The compiler does not check these types against the interface; a wrong one fails only at the
    /// cast in CreateFromData.
    /// </summary>
    private static readonly Dictionary<BattleSpecialSkillTriggerEnum, Type> s_behaviors = new()
    {
        [BattleSpecialSkillTriggerEnum.None] = typeof(SpecialSkillNoneTriggerBehavior),
        [BattleSpecialSkillTriggerEnum.Entry] = typeof(SpecialSkillEntryTriggerBehavior),
        [BattleSpecialSkillTriggerEnum.Death] = typeof(SpecialSkillDeathTriggerBehavior),
        [BattleSpecialSkillTriggerEnum.AttackDone] = typeof(SpecialSkillAttackDoneTriggerBehavior),
        [BattleSpecialSkillTriggerEnum.AttackReceived] = typeof(SpecialSkillAttackReceivedtTriggerBehavior),
        [BattleSpecialSkillTriggerEnum.AllyDeath] = typeof(SpecialSkillAllyDeathTriggerBehavior),
        [BattleSpecialSkillTriggerEnum.Delay] = typeof(SpecialSkillDelayTriggerBehavior),
    };

    public static Type? GetTriggerBehaviorByKey(BattleSpecialSkillTriggerEnum kind)
    {
        // On a miss behavior is null, which the caller replaces. None is listed, so it gets the
        // same class without the warning.
        if (!s_behaviors.TryGetValue(kind, out var behavior))
            Log.Warning("No behavior was found");
        return behavior;
    }
}
