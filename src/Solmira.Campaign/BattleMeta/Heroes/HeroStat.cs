using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>A figure of a hero's sheet. Its texts are "stat.KEY" and "stat.KEY.description".</summary>
internal sealed record HeroStat(string Key, string Icon, Func<BattleUnitStatsData, float> Read, string Unit = "")
{
    public static readonly HeroStat Power = new("power", "swords", stats => (int)stats.PowerLevel);
    public static readonly HeroStat Health = new("health", "heart", stats => stats.Health);
    public static readonly HeroStat Attack = new("attack", "sword", stats => stats.Attack);
    public static readonly HeroStat AttackSpeed = new(
        "attack_speed",
        "status/attack-speed",
        stats => stats.AttackSpeed
    );
    public static readonly HeroStat Range = new("range", "target", stats => stats.Range);
    public static readonly HeroStat Crit = new(
        "crit",
        "status/critical-damage",
        stats => stats.CriticalChance * 100,
        "%"
    );
    public static readonly HeroStat MoveSpeed = new("move_speed", "boot", stats => stats.MovementSpeed);
    public static readonly HeroStat Defense = new("defense", "shield", stats => stats.BlockingEffectiveness * 100, "%");
    public static readonly HeroStat BlockChance = new(
        "block_chance",
        "status/block",
        stats => stats.BlockingChance * 100,
        "%"
    );
    public static readonly HeroStat Dps = new("dps", "sword", stats => (int)(stats.Attack * stats.AttackSpeed));
    public static readonly HeroStat Energy = new("energy", "energy", stats => stats.StartEnergy);

    public string Show(BattleUnitStatsData stats) => HeroTexts.Figure(Read(stats)) + Unit;
}

/// <summary>A stat's name with two figures. Holding it explains the stat.</summary>
internal sealed class HeroStatRow : Component
{
    internal required HeroStat m_stat;
    internal required Label m_first;
    internal required Node[] m_between;
    internal required Label m_second;
    internal required TooltipGenericShower m_tooltip;

    /// <param name="between">What stands between the two figures.</param>
    public static Node Template(HeroStat stat, params ReadOnlySpan<Node> between)
    {
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, 36), Stance = TooltipStance.Sliding };
        return Kit.Plate(
                Theme.Night.Shade,
                [
                    Kit.Icon(stat.Icon, 52),
                    Kit.Text(Theme.NoteOnDark with { Size = 28, Weight = FontWeight.ExtraBold }, $"stat.{stat.Key}")
                        .LeftAligned()
                        .Flex(),
                    Kit.Caption(out var first).RightAligned(),
                    .. between,
                    Kit.Caption(out var second).Wide(between.IsEmpty ? 92 : 110),
                ]
            )
            .Named($"Stat {stat.Key}")
            .Gap(10)
            .Padded(14, 8)
            .Solid()
            .Stretched()
            .With(
                tooltip,
                new HeroStatRow
                {
                    m_stat = stat,
                    m_first = first,
                    m_between = between.ToArray(),
                    m_second = second,
                    m_tooltip = tooltip,
                }
            );
    }

    /// <summary>The stat and what the next level adds. At the highest level that is a dash, or nothing.</summary>
    public void ShowGain(BattleUnitStatsData current, BattleUnitStatsData? next, bool keepsDash)
    {
        m_first.Text = m_stat.Show(current);
        m_second.Text = HeroTexts.FormatNextLevelStatText(m_stat.Read(current), m_stat.Read(next ?? current));
        m_second.TextColor = m_second.Text == HeroTexts.NO_GAIN ? Theme.Night.Light : Color.White;
        m_second.Node.SetActive(next is not null || keepsDash);
    }

    /// <summary>The stat before and after a level, or once if it has stayed the same.</summary>
    public void ShowChange(BattleUnitStatsData last, BattleUnitStatsData current)
    {
        m_first.Text = m_stat.Show(last);
        m_second.Text = m_stat.Show(current);
        var hasChanged = m_first.Text != m_second.Text;
        m_second.TextColor = hasChanged ? Theme.Primary.Light : Theme.Night.Light;
        foreach (var node in m_between.Prepend(m_first.Node))
            node.SetActive(hasChanged);
    }

    protected override void OnEnable() =>
        m_tooltip.SetInfo($"stat.{m_stat.Key}", $"stat.{m_stat.Key}.description", localized: true);
}
