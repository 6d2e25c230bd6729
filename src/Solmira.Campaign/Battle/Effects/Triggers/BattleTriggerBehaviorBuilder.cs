using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Triggers;

/// <summary>Makes the behaviour for a kind of trigger.</summary>
internal sealed class BattleTriggerBehaviorBuilder(Container container) : IBuilder
{
    public T Create<T>(params object[] args) => container.Create<T>(args.AsSpan());

    /// <summary>An unknown kind gets the behaviour that never fires.</summary>
    public T CreateFromData<T>(Enum enumDataType, params object[] args)
    {
        var behavior = TriggerBehaviorInfo.GetTriggerBehaviorByKey((BattleSpecialSkillTriggerEnum)enumDataType);
        return (T)container.Create(behavior ?? typeof(SpecialSkillNoneTriggerBehavior), args.AsSpan());
    }
}

/// <summary>The behaviour class of each kind of trigger.</summary>
internal static class TriggerBehaviorInfo
{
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
        if (!s_behaviors.TryGetValue(kind, out var behavior))
            Log.Warning("No behavior was found");
        return behavior;
    }
}
