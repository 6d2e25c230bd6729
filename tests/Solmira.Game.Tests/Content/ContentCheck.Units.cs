using Solmira.Campaign.Battle.Units;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private const string STARTER = "glof";
    private const float LONGEST_DEATH = 2;

    private static readonly string[] s_clips =
    [
        "Idle",
        "Walk",
        "BasicAttack",
        "SpecialSkill",
        "UltimateSkill",
        "Die",
        "Celebrate",
    ];

    private void CheckUnits()
    {
        RequireUnique("unit key", Units.Select(unit => unit.Key));
        Require(m_heroes.Exists(hero => hero.Key == STARTER), $"the starting hero {STARTER} is missing");
        RequireAllUsed("finder", Enum.GetValues<TargetFinderEnum>(), Units.SelectMany(unit => unit.TargetFinderList));
        RequireAllUsed(
            "trigger",
            Enum.GetValues<BattleSpecialSkillTriggerEnum>(),
            Units.SelectMany(unit => unit.UnitStatsList).Select(stats => stats.SpecialAttackTrigger)
        );
        foreach (var unit in Units)
            CheckUnit(unit);
        m_heroes.ForEach(CheckHero);
        m_enemies.ForEach(CheckEnemy);
    }

    private void CheckUnit(BattleUnitData unit)
    {
        RequireTexts($"unit.{unit.PrefabKey}.", "name", "nickname", "description");
        Require(unit.TargetFinderList.Count > 0, $"{unit.Key} has no finder");
        Require(
            unit.TargetFinderList
                is not [TargetFinderEnum.ClosestEnemy, TargetFinderEnum.LowestHP or TargetFinderEnum.HighestHP, ..],
            $"{unit.Key} would choose among its friends while no foe can be reached"
        );
        Require(
            unit.UnitStatsList.DistinctBy(stats => (stats.SpecialAttackTrigger, stats.SpecialAttackTriggerParameter))
                .Count() == 1,
            $"{unit.Key} needs the same trigger in all its entries"
        );
        foreach (var stats in unit.UnitStatsList)
            CheckStats(unit, stats);

        if (files.FindRig(unit.PrefabKey) is { } rig)
            CheckRig(rig);
        else
            m_problems.Add($"rig of {unit.PrefabKey} is missing");
    }

    private void CheckStats(BattleUnitData owner, BattleUnitStatsData stats)
    {
        var unit = owner.Key;
        Require(
            stats is { Health: > 0, AttackSpeed: > 0, MovementSpeed: > 0, Range: >= 1, NormalAttackKey: not "" },
            $"{unit} needs health, both speeds, a range and an attack"
        );
        Require(
            stats.SpecialAttackTrigger == BattleSpecialSkillTriggerEnum.None == (stats.SpecialAttackKey == ""),
            $"{unit} needs both a special and its trigger, or neither"
        );
        Require(
            stats.UltimateEnergy == 0 == (stats.UltimateAttackKey == ""),
            $"{unit} needs both an ultimate and its energy, or neither"
        );
        var isRanger = owner is PlayerBattleUnitData { Category: "ranger" };
        var power = stats.Health / 5 + (isRanger ? 4.5f : 3) * stats.Attack * stats.AttackSpeed;
        Require(MathF.Abs(stats.PowerLevel - power) <= 1, $"{unit} shows a power of {stats.PowerLevel}, not {power:0}");
        var parameter = stats.SpecialAttackTriggerParameter;
        Require(
            stats.SpecialAttackTrigger switch
            {
                BattleSpecialSkillTriggerEnum.Delay => float.TryParse(parameter, out var seconds) && seconds > 0,
                BattleSpecialSkillTriggerEnum.AttackDone or BattleSpecialSkillTriggerEnum.AttackReceived =>
                    int.TryParse(parameter, out _),
                _ => true,
            },
            $"{unit} needs a number for its trigger"
        );
    }

    private void CheckRig(Rig rig)
    {
        foreach (var clip in s_clips)
            Require(rig.FindClip(clip) is not null, $"rig {rig.Key} lacks the clip {clip}");
        foreach (var clip in new[] { "BasicAttack", "SpecialSkill" })
            Require(
                rig.FindClip(clip)
                    ?.Events.Any(clipEvent =>
                        clipEvent.Name == $"Action_{clip}" || clipEvent.Name == "Action_ApplyEffect"
                    )
                    ?? true,
                $"rig {rig.Key} lacks the event Action_{clip}"
            );
        foreach (var point in new[] { "hit", "launch", "top" })
            Require(rig.HasPoint(point), $"rig {rig.Key} lacks the point {point}");
        Require(rig.FindClip("Die") is not { Duration: >= LONGEST_DEATH }, $"rig {rig.Key} dies too slowly");
    }

    private void CheckHero(PlayerBattleUnitData hero)
    {
        var key = hero.PrefabKey.ToLowerInvariant();
        Require(hero.Key == key, $"{hero.Key} must be its prefab key in lower case");
        RequireTexts($"character.{hero.PrefabKey}.", "info");
        RequireTexts($"class.{hero.Category}.", "name");
        RequireTexts($"unit.{(ItemRarity)hero.Rarity}.", "rarity");
        RequirePicture($"classes/{hero.Category}");

        // The highest merge level is looked for over all levels, so every level needs the same stars.
        var levels = Enumerable.Range(1, hero.UnitStatsList.Select(stats => stats.Level).DefaultIfEmpty(1).Max());
        var expected =
            from level in levels
            from stars in Enumerable.Range(1, hero.ManaCost.Length)
            select (level, stars);
        Require(
            hero.UnitStatsList.Select(stats => (stats.Level, stats.MergeLevel)).SequenceEqual(expected),
            $"{hero.Key} needs an entry for every level and priced star, in order"
        );

        if (hero.UnitStatsList.Exists(stats => stats.SpecialAttackKey != ""))
            CheckSkillCard("special");
        if (hero.UnitStatsList.Exists(stats => stats.UltimateAttackKey != ""))
            CheckSkillCard("ultimate");

        void CheckSkillCard(string kind)
        {
            RequireTexts($"battle.skill.{hero.Key}_{kind}_", "name", "description");
            RequirePicture($"skills/{hero.Key}-{kind}");
        }
    }

    private void CheckEnemy(EnemyBattleUnitData enemy)
    {
        Require(enemy.UnitStatsList is [{ Level: 1 }, ..], $"{enemy.Key} must begin with an entry for level 1");
        Require(
            IsBoss(enemy.Key) == enemy.PrefabKey.Contains("Boss"),
            $"{enemy.Key} must be a boss in both its keys, or in neither"
        );
    }

    private static bool IsBoss(string key) => key.Contains("boss");
}
