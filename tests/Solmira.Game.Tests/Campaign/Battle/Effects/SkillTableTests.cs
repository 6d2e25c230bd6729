using Newtonsoft.Json.Linq;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Effects.Triggers;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

/// <summary>Lets every unit of the tables fight on its own behaviour, until each record of its skills has been seen at work.</summary>
public sealed class SkillTableTests : IDisposable
{
    private const double LONGEST_FIGHT = 120;
    private const float STURDY = 5000;

    private static readonly Piece[] s_heroes = [new("glof", 3, 2), new("pemba", 0, 2), new("pemba", 0, 4)];
    private static readonly Piece[] s_enemies = [new("grunt", 5, 2), new("grunt", 6, 2), new("grunt", 7, 4)];

    private readonly GameDriver m_game = GameDriver.Loaded();
    private readonly HashSet<BattleUnit> m_doomed = [];
    private BattleUnit m_caster = null!;

    public static TheoryData<string> Units =>
        [.. Column("battlecharacter", "key").Concat(Column("battleenemy", "key"))];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheTableUsesEveryKindOfEffectAndEveryProjectile()
    {
        Assert.Equal(BattleEffectTypes.All.Keys.Order(), Column("battleeffects", "type").Distinct().Order());
        Assert.Equal(
            ProjectileTemplates.Keys.Order(),
            Column("battleeffects", "projectile_resource").Distinct().Order()
        );
    }

    [Theory]
    [MemberData(nameof(Units))]
    public void EveryRecordOfAUnitsSkillsWorksInAFight(string key)
    {
        StartFight(key);
        var awaited = Expectations().ToList();

        for (var frame = 0; awaited.Count > 0 && frame < LONGEST_FIGHT * m_game.FramesPerSecond; frame++)
        {
            KeepTheFightGoing(frame);
            m_game.Step();
            awaited.RemoveAll(expectation => expectation.IsSeen());
        }

        Assert.Empty(awaited.Select(expectation => expectation.Name));
    }

    private static IEnumerable<string> Column(string table, string field) =>
        JArray
            .Parse(File.ReadAllText(Path.Combine(ContentFolder.Find(), "data", $"{table}.json")))
            .Select(row => (string?)row[field] ?? "")
            .Where(value => value != "");

    private void StartFight(string key)
    {
        var isHero = m_game.Units.GetPlayerUnitDataByKey(key) is not null;
        var plan = isHero
            ? new FightPlan([new(key, 1, 2), s_heroes[^1]], s_enemies)
            : new FightPlan(s_heroes, [new(key, 7, 2), new("grunt", 7, 4)]);
        m_game.SetUpFight(plan with { Duration = 0 });
        m_caster = (isHero ? m_game.Units.Allies : m_game.Units.Enemies)[0];

        // The others only stand and strike, so that all that is seen comes from the one unit.
        foreach (var unit in m_game.Units.AllUnits)
        {
            var stats = unit.CurrentMergeStatsData with { Health = STURDY };
            unit.SetStats(
                unit == m_caster ? stats : stats with { SpecialAttackKey = "grunt_attack", UltimateEnergy = 0 }
            );
        }
        m_game.Ready();
    }

    private void KeepTheFightGoing(int frame)
    {
        var trigger = m_caster.CurrentMergeStatsData.SpecialAttackTrigger;
        if (frame == 8 * m_game.FramesPerSecond && trigger == BattleSpecialSkillTriggerEnum.Death)
            m_doomed.Add(m_caster);
        if (frame == 0 && trigger == BattleSpecialSkillTriggerEnum.AllyDeath)
            m_doomed.Add(m_game.Units.AllUnits.ByType(m_caster.UnitType)[1]);

        if (m_caster.HasUltimate() && m_caster.HasEnoughEnergyForUltimate())
            PutSomeoneBehindTheCaster();

        foreach (var unit in m_game.Units.AllUnits.AliveUnits())
            unit.Set(
                (Stats.Health, m_doomed.Contains(unit) ? 0 : Math.Max(unit.GetCurrentStat(Stats.Health), STURDY / 2))
            );
    }

    // Some ultimates strike backwards, where nobody would walk of their own accord.
    private void PutSomeoneBehindTheCaster()
    {
        var behind = m_game.Grid.FindNode(Cell + new Int2(m_caster.AnimationController.IsFacingToRight ? -1 : 1, 0));
        var bystander = m_game.Units.AllUnits.AliveUnits().Last(unit => unit.UnitType == BattleUnitType.Enemy);
        if (behind?.IsAvailable() != true)
            return;
        m_game.Resolve<BattleGridNavigationService>().StopMovement(bystander);
        m_game.Units.SetUnitOnCell(bystander, behind);
    }

    private IEnumerable<(string Name, Func<bool> IsSeen)> Expectations()
    {
        var stats = m_caster.CurrentMergeStatsData;
        (string Key, Info Damage, Info Heal)[] skills =
        [
            (stats.NormalAttackKey, Info.DamageDealtByBasicAttack, Info.HealDealtByBasicAttack),
            (stats.SpecialAttackKey, Info.DamageDealtBySpecialAttack, Info.HealDealtBySpecialAttack),
            (stats.UltimateAttackKey, Info.DamageDealtByUltimateAttack, Info.HealDealtByUltimateAttack),
        ];
        var table = m_game.Resolve<BattleEffectsDataManager>().BattleEffectsDatas;
        foreach (var (key, damage, heal) in skills.Where(skill => skill.Key != ""))
        foreach (var row in table.Where(row => row.Key.StartsWith(key, StringComparison.Ordinal)))
        {
            yield return ($"{row.Type} of {row.Key}", Evidence(row, damage, heal));
            if (row.Resource != "")
                yield return ($"view of {row.Type} of {row.Key}", () => IsShown(row.Resource));
            if (row.ProjectileResource != "")
                yield return ($"projectile of {row.Type} of {row.Key}", () => IsInFlight(row));
        }
    }

    private Func<bool> Evidence(BattleEffectsData row, Info damage, Info heal)
    {
        var start = m_caster.InitialGridNode!.Index;
        var marks = 0;
        return row.Type switch
        {
            "CurrentHealthModifier" => () => Counted(heal),
            "Burn" or "Poison" => () => Counted(damage) && Running(row).Any(effect => effect.CurrentVFX is not null),
            "Stun" => () => Running(row).Any(effect => effect.Defender.Conditions.Has(UnitConditions.Stunned)),
            "InstantKill" => () => m_game.Units.AllUnits.Exists(unit => !unit.IsAlive),
            "Mark" => () => m_caster.markedTargets.Count > 0,
            "ConsumeMark" => () =>
                (marks = Math.Max(marks, m_caster.markedTargets.Count)) > 0 && m_caster.markedTargets.Count == 0,
            "Summon" => () =>
                m_game.Units.AllUnits.Exists(unit =>
                    unit.Conditions.Has(UnitConditions.Summoned)
                    && unit.Statistics.GetStatistic(Info.FinalTotalDamageDealt) > 0
                ),
            "Leap" => () =>
                m_caster.Conditions.Has(UnitConditions.ImmuneToEffects) && Cell.X >= m_game.Grid.Width - 2 - start.X,
            "Dash" => () => Counted(Info.SpecialSkillActivations) && IsCasting && Math.Abs(Cell.X - start.X) > 0,
            _ when row.Duration > 0 => () => Running(row).Any(HasChangedItsStat),
            _ => () => Counted(damage),
        };
    }

    private Int2 Cell => m_game.Grid.GetNodeByUnit(m_caster)!.Index;

    private bool IsCasting =>
        m_caster.SpecialSkillTriggerManager.TriggerStatus == BattleSpecialSkillTriggerStatusEnum.ToProcess;

    private static bool HasChangedItsStat(BaseBattleEffect effect) =>
        effect.Defender.GetCurrentStat(effect.AffectedStatsType)
        != effect.Defender.BaseStats.GetStat(effect.AffectedStatsType);

    private bool Counted(Info info) => m_caster.Statistics.GetStatistic(info) > 0;

    private IEnumerable<BaseBattleEffect> Running(BattleEffectsData row) =>
        m_game
            .Units.AllUnits.SelectMany(unit => unit.EffectsController.ActiveEffects.Keys)
            .Where(effect => effect.Data == row);

    private bool IsShown(string viewKey) =>
        m_game.Runtime.Scenes.Active.Root.FindAll<VFXView>().Exists(view => view.FeedbackKey == viewKey);

    private bool IsInFlight(BattleEffectsData row) =>
        m_game
            .Runtime.Scenes.Active.Root.FindAll<Projectile>()
            .Exists(shot =>
                shot.IsFlying
                && shot.Node.Name == $"Projectile {row.ProjectileResource}"
                && shot.ProjectileContainer.IsActive == row.IsProjectileVisible
                && shot.m_useNodeForTarget == (row.Type.Contains("Piercing") || row.Type.Contains("Horizontal"))
            );
}
