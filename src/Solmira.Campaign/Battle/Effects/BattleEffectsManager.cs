using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>Runs skills: each record of a skill becomes an effect on every unit that its area reaches.</summary>
internal sealed class BattleEffectsManager
{
    private const int SPELL_AREA_PARAMETER = 1;

    private readonly HashSet<string> m_unknownTypes = [];

    [Inject]
    private readonly BattleEffectsDataManager m_battleEffectsDataManager = null!;

    [Inject]
    private readonly AffectedAreaService m_affectedAreaService = null!;

    [Inject]
    private readonly EffectServices m_services = null!;

    /// <summary>Whether the table holds a skill of that key.</summary>
    public bool HasEffect(string key) => m_battleEffectsDataManager.HasSkill(key);

    public void ExecuteSkill(string skillKey, BattleUnit? attacker, BattleUnit defender, BattleEffectContext context)
    {
        var records = m_battleEffectsDataManager.GetEffects(skillKey);
        for (var i = 0; i < records.Count; i++)
            ExecuteEffects(records[i], attacker, FindAffectedUnits(records[i], attacker, defender), context);
    }

    /// <summary>Whether a unit's skill would find anybody if it were cast now.</summary>
    public bool WouldReachAnyone(string skillKey, BattleUnit attacker, BattleUnit defender)
    {
        foreach (var record in m_battleEffectsDataManager.GetEffects(skillKey))
            if (FindReachedUnits(record, attacker, defender).Count > 0)
                return true;
        return false;
    }

    /// <summary>Runs a skill on a cell, for the player's side and with no attacker.</summary>
    public void ExecuteSkill(string skillKey, BattleGridNode node, BattleEffectContext context)
    {
        foreach (var record in m_battleEffectsDataManager.GetEffects(skillKey))
        {
            var team = BattleUnitType.Ally.RelativeType(record.AffectAreaRelativeType);
            var units = m_affectedAreaService.GetAffectedUnits(record.AffectAreaType, node, team, SPELL_AREA_PARAMETER);
            ExecuteEffects(record, null, units, context);
        }
    }

    /// <summary>Starts a record's effect on a unit, or stacks onto the one of its type that is running there.</summary>
    public void ExecuteEffect(
        BattleEffectsData record,
        BattleUnit? attacker,
        BattleUnit defender,
        BattleEffectContext context,
        int unitIndex
    )
    {
        if (GetEffectType(record) is not { } create || defender.Conditions.Has(UnitConditions.ImmuneToEffects))
            return;
        if (GetActiveEffect(defender, record.Type) is { } running)
        {
            ApplyStackedEffect(running);
            return;
        }

        var effect = create(new EffectCast(attacker, defender, record, context, m_services));
        if (attacker is null && effect.NeedsAttacker)
        {
            Log.Error($"The {record.Type} effect of {record.Key} needs an attacker");
            return;
        }
        effect.SetUnitIndex(unitIndex);
        effect.AddStackToEffect();
        effect.Execute();
    }

    /// <summary>Applies a running effect once more, with its own record, and without lengthening it.</summary>
    public static void ApplyStackedEffect(BaseBattleEffect effect)
    {
        if (!effect.CanStackEffect())
            return;
        effect.AddStackToEffect();
        effect.TryApplyEffect(1);
    }

    /// <summary>Ends the unit's running effects of the skill's types, whichever skill started them.</summary>
    public void CancelSkill(string skillKey, BattleUnit defender) =>
        CancelEffects(m_battleEffectsDataManager.GetEffects(skillKey), defender);

    public static void CancelEffects(IEnumerable<BattleEffectsData> records, BattleUnit defender)
    {
        foreach (var record in records)
            CancelEffect(record, defender);
    }

    public static void CancelEffect(BattleEffectsData record, BattleUnit defender)
    {
        if (GetActiveEffect(defender, record.Type) is { } running)
            defender.EffectsController.FinishEffect(running);
    }

    public static BaseBattleEffect? GetActiveEffect(BattleUnit unit, string typeName)
    {
        foreach (var (effect, _) in unit.EffectsController.ActiveEffects)
            if (effect.Data.Type == typeName)
                return effect;
        return null;
    }

    /// <summary>What makes the record's effects. An unknown type has none, and is logged the first time.</summary>
    public Func<EffectCast, BaseBattleEffect>? GetEffectType(BattleEffectsData record)
    {
        if (!BattleEffectTypes.All.TryGetValue(record.Type, out var create) && m_unknownTypes.Add(record.Type))
            Log.Error($"effect type {record.Type} does not exist");
        return create;
    }

    // A shot along a row is cast on the defender, but flies wherever the attacker faces.
    private List<BattleUnit> FindReachedUnits(BattleEffectsData record, BattleUnit attacker, BattleUnit defender) =>
        record.FliesAlongRow
            ? m_affectedAreaService.GetAffectedUnits(
                AffectAreaType.HorizontalFront,
                attacker,
                defender,
                record.AffectAreaRelativeType,
                m_services.Grid.Width
            )
            : FindAffectedUnits(record, attacker, defender);

    private List<BattleUnit> FindAffectedUnits(BattleEffectsData record, BattleUnit? attacker, BattleUnit defender) =>
        m_affectedAreaService.GetAffectedUnits(
            record.AffectAreaType,
            attacker,
            defender,
            record.AffectAreaRelativeType,
            record.AffectAreaParameter
        );

    private void ExecuteEffects(
        BattleEffectsData record,
        BattleUnit? attacker,
        IReadOnlyList<BattleUnit> units,
        BattleEffectContext context
    )
    {
        var isActivation =
            context
            is BattleEffectContext.SpecialAttack
                or BattleEffectContext.UltimateAttack
                or BattleEffectContext.Tutorial;
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units[i];
            ExecuteEffect(record, attacker, unit, context, i);
            if (isActivation)
                attacker?.Statistics.AddDistinctStatistic(ActivationsOn(unit.UnitType), unit);
        }
    }

    private static Info ActivationsOn(BattleUnitType team) =>
        team == BattleUnitType.Ally ? Info.SkillOnAlliesActivations : Info.SkillOnEnemiesActivations;
}
