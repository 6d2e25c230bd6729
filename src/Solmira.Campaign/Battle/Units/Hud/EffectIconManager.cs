namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>The status icons of a unit, one above another from its node: one for each kind of effect at work.</summary>
internal sealed class EffectIconManager : Component
{
    [Inject]
    private readonly IconDictionary m_iconDictionary = null!;

    internal int m_maxNumberOfIcons = 2;

    private readonly List<EffectIcon> m_activeIcons = [];

    // Effects come and go all the time, so their icons are kept.
    private readonly List<EffectIcon> m_hiddenIcons = [];

    /// <summary>In the order of their coming.</summary>
    public IReadOnlyList<EffectIcon> ActiveIcons => m_activeIcons;

    public static IconEffectType GetIconEffectType(string type, float duration, string value) =>
        type switch
        {
            "AttackModifier" => value.Contains('-') ? IconEffectType.AttackDebuff : IconEffectType.AttackBuff,
            "AttackSpeedModifier" => value.Contains('-')
                ? IconEffectType.AttackSpeedDebuff
                : IconEffectType.AttackSpeedBuff,
            "SpeedModifier" => value.Contains('-')
                ? IconEffectType.MovementSpeedDebuff
                : IconEffectType.MovementSpeedBuff,
            "CurrentHealthModifier" => duration > 0 ? IconEffectType.CurrentHealthModifier : IconEffectType.None,
            "DamageReductionModifier" => value == "1" ? IconEffectType.DamageReductionModifier : IconEffectType.None,
            "Stun" => IconEffectType.Stun,
            "ShieldModifier" => IconEffectType.ShieldModifier,
            "Burn" => IconEffectType.Burn,
            "Poison" => IconEffectType.Poison,
            "Mark" => IconEffectType.Mark,
            "CriticalChanceModifier" or "BlockChanceModifier" or "MaxHealthModifier" or "UltimateEnergyModifier" =>
                IconEffectType.None,
            _ => Unlisted(),
        };

    public void UpdateIcons(IconEffectType effect, float effectDuration)
    {
        if (Find(m_activeIcons, effect) is not null || m_iconDictionary.GetIcon(effect) is not { } art)
            return;

        if (m_activeIcons.Count >= m_maxNumberOfIcons)
            RemoveIcon(
                m_activeIcons.Aggregate(static (low, icon) => icon.EffectType < low.EffectType ? icon : low).EffectType
            );
        var icon = Find(m_hiddenIcons, effect) ?? Node.Spawn<EffectIcon>(EffectIcon.Template(art));
        m_hiddenIcons.Remove(icon);
        m_activeIcons.Add(icon);
        icon.Show(effectDuration);
        Arrange();
    }

    public void RemoveIcon(IconEffectType type)
    {
        if (Find(m_activeIcons, type) is not { } icon)
            return;
        m_activeIcons.Remove(icon);
        m_hiddenIcons.Add(icon);
        icon.Node.SetActive(false);
        Arrange();
    }

    public void RemoveAllIconsAndRestartIconDictionary()
    {
        m_activeIcons.Clear();
        m_hiddenIcons.Clear();
        Node.DestroyChildren();
        m_iconDictionary.Initialize();
    }

    // Not an error: valid effects without an icon, such as a range buff, come here too.
    private static IconEffectType Unlisted()
    {
        Log.Info("Invalid type for BattleEffectType");
        return IconEffectType.None;
    }

    private static EffectIcon? Find(List<EffectIcon> icons, IconEffectType type) =>
        icons.Find(icon => icon.EffectType == type);

    private void Arrange()
    {
        for (var i = 0; i < m_activeIcons.Count; i++)
            m_activeIcons[i].Node.LocalPosition = new Vector2(0, i * EffectIcon.SIZE);
    }
}
