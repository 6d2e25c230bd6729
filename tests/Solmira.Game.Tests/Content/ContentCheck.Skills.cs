using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Grid;
using static Solmira.Campaign.Battle.Effects.AffectAreaType;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private static readonly string[] s_lineKinds =
    [
        "PiercingAttack",
        "HorizontalPiercingProjectile",
        "HorizontalProjectile",
    ];
    private static readonly string[] s_movingKinds = ["Dash", "DashDamage", "Leap"];
    private static readonly string[] s_attackersKinds =
    [
        "BasicAttack",
        "Mark",
        "ConsumeMark",
        "Summon",
        .. s_lineKinds,
        .. s_movingKinds,
    ];
    private static readonly string[] s_gridSkills =
    [
        GridModifierKeys.BOMB_SKILL,
        GridModifierKeys.BURN_SKILL,
        GridModifierKeys.ENERGY_BOOST_SKILL,
    ];
    private static readonly AffectAreaType[] s_aimedAreas =
    [
        SingleTarget,
        Radial,
        HorizontalRight,
        AllAllies,
        AllEnemies,
        AllUnits,
    ];

    private void CheckSkills()
    {
        string[] withoutAttacker = [.. s_gridSkills, .. m_spells.Select(spell => spell.Key)];
        var ofUnits = Units
            .SelectMany(unit => unit.UnitStatsList)
            .SelectMany(stats => new[] { stats.NormalAttackKey, stats.SpecialAttackKey, stats.UltimateAttackKey });
        string[] named = [.. withoutAttacker, .. ofUnits.Where(key => key != "")];
        var skills = m_effects.Select(effect => effect.Key).ToList();

        m_problems.AddRange(named.Except(skills).Select(key => $"skill {key} has no effect"));
        RequireAllUsed("skill", skills, named.Concat(m_effects.Select(ChainedSkill).OfType<string>()));
        RequireAllUsed("effect kind", BattleEffectTypes.All.Keys, m_effects.Select(effect => effect.Type));
        RequireAllUsed("area", Enum.GetValues<AffectAreaType>(), m_effects.Select(effect => effect.AffectAreaType));
        RequireAllUsed("value type", Enum.GetValues<EffectValueType>(), m_effects.Select(effect => effect.ValueType));
        RequireUnique("spell key", m_spells.Select(spell => spell.Key));
        Require(m_spells.Exists(spell => spell.Key == "fireball"), "the spell fireball is missing");

        m_effects.ForEach(CheckEffect);
        m_spells.ForEach(CheckSpell);
        foreach (var effect in m_effects.Where(effect => withoutAttacker.Contains(effect.Key)))
            CheckWithoutAttacker(effect);
    }

    private static string? ChainedSkill(BattleEffectsData effect) =>
        effect.Type is "DashDamage" or "Leap" ? $"{effect.Key}_after"
        : s_lineKinds.Contains(effect.Type) ? $"{effect.Key}_pierced"
        : null;

    private void CheckEffect(BattleEffectsData effect)
    {
        var name = $"{effect.Type} of {effect.Key}";
        Require(BattleEffectTypes.All.ContainsKey(effect.Type), $"{name} is no kind of effect");
        if (effect.Type == "Summon")
        {
            Require(effect.AffectAreaType == Self, $"{name} must be cast on Self");
            Require(m_enemies.Exists(enemy => enemy.Key == effect.BaseValue), $"{name} names no enemy");
        }
        else
            Require(effect.ValueFloatArray.Length > 0, $"{name} has no value");

        if (
            s_lineKinds.Contains(effect.Type)
            || s_movingKinds.Contains(effect.Type)
            || s_gridSkills.Contains(effect.Key)
        )
            Require(effect.AffectAreaType == SingleTarget, $"{name} must have a SingleTarget");
        if (effect.Type is "Stun" or "Invincibility" || effect.Key == GridModifierKeys.BURN_SKILL)
            Require(effect.Duration > 0, $"{name} needs a duration");
        if (effect.Key == GridModifierKeys.BOMB_SKILL)
            Require(effect.Duration <= 0, $"{name} must be instant");
        if (effect.ProjectileResource != "" || s_lineKinds.Contains(effect.Type))
            CheckProjectile(effect.ProjectileResource, mustBeStraight: s_lineKinds.Contains(effect.Type), name);
    }

    private void CheckProjectile(string key, bool mustBeStraight, string user)
    {
        RequirePicture($"projectiles/{key}");
        var projectile = files.FindTemplate($"Projectiles/{key}Projectile.prefab")?.Invoke().Get<Projectile>();
        Require(projectile is not null, $"projectile {key} is missing");
        Require(!mustBeStraight || projectile is StraightProjectile, $"{user} needs a straight projectile");
    }

    private void CheckWithoutAttacker(BattleEffectsData effect) =>
        Require(
            effect
                is { ProjectileResource: "", ValueType: not EffectValueType.AttackMultiplier, AffectAreaType: not Self }
                && !s_attackersKinds.Contains(effect.Type),
            $"{effect.Type} of {effect.Key} needs an attacker and has none"
        );

    private void CheckSpell(PlayerSkillsData spell)
    {
        Require(s_aimedAreas.Contains(spell.AffectedAreaType), $"{spell.Key} has an area that cannot be aimed");

        // The cell that is aimed at is always lit, whatever the area.
        Require(
            m_effects.TrueForAll(effect =>
                effect.Key != spell.Key
                || effect.AffectAreaType == spell.AffectedAreaType
                || effect.AffectAreaType == AffectAreaType.SingleTarget
            ),
            $"{spell.Key} lights one area and hits another"
        );
        RequireTexts($"playerspell.{spell.Key}.", "name", "description", "effect", "duration");
        RequireTexts("playerskill.guide.", spell.Key);
        RequirePicture($"spells/{spell.Key}");
    }
}
