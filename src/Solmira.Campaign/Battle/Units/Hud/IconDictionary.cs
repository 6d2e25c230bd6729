namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>The kinds of status icon. When a unit's row is full, the lowest gives way.</summary>
internal enum IconEffectType
{
    DamageReductionModifier,
    Unstoppable,
    Stun,
    Poison,
    Burn,
    CurrentHealthModifier,
    Mark,
    AttackDebuff,
    AttackSpeedDebuff,
    MovementSpeedDebuff,
    AttackBuff,
    MovementSpeedBuff,
    AttackSpeedBuff,
    ShieldModifier,
    None,
}

/// <summary>The picture of a status, and the plate behind it, whose colour and shape tell a buff from a debuff.</summary>
internal sealed record IconData(IconEffectType Type, string Sprite, string Plate = "units/status-plate");

/// <summary>Which picture stands for which status. All units share one.</summary>
internal sealed class IconDictionary
{
    private const string UP = "units/status-plate-up";
    private const string DOWN = "units/status-plate-down";

    private readonly IconData?[] m_iconDictionary = new IconData?[(int)IconEffectType.None + 1];
    private readonly List<IconData> m_iconDataList =
    [
        new(IconEffectType.DamageReductionModifier, "status/damage-reduction"),
        new(IconEffectType.Unstoppable, "status/invincible"),
        new(IconEffectType.Stun, "status/stun"),
        new(IconEffectType.Poison, "status/poison"),
        new(IconEffectType.Burn, "status/burn"),
        new(IconEffectType.CurrentHealthModifier, "status/heal"),
        new(IconEffectType.Mark, "status/mark"),
        new(IconEffectType.AttackDebuff, "status/attack", DOWN),
        new(IconEffectType.AttackSpeedDebuff, "status/attack-speed", DOWN),
        new(IconEffectType.MovementSpeedDebuff, "status/speed", DOWN),
        new(IconEffectType.AttackBuff, "status/attack", UP),
        new(IconEffectType.MovementSpeedBuff, "status/speed", UP),
        new(IconEffectType.AttackSpeedBuff, "status/attack-speed", UP),
        new(IconEffectType.ShieldModifier, "status/shield"),
    ];

    public IconDictionary() => Initialize();

    /// <summary>Builds the look-up anew from the list.</summary>
    public void Initialize()
    {
        Array.Clear(m_iconDictionary);
        foreach (var icon in m_iconDataList)
            TryEnter(icon);
    }

    public IconData? GetIcon(IconEffectType type)
    {
        var icon = m_iconDictionary[(int)type];
        if (icon is null)
            Log.Warning($"No icon found for effect type: {type}");
        return icon;
    }

    /// <summary>A kind that has a picture keeps it.</summary>
    public void AddIcon(IconEffectType type, string sprite)
    {
        var icon = new IconData(type, sprite);
        if (TryEnter(icon))
            m_iconDataList.Add(icon);
    }

    public void RemoveIcon(IconEffectType type)
    {
        if (GetIcon(type) is not { } icon)
            return;
        m_iconDictionary[(int)type] = null;
        m_iconDataList.Remove(icon);
    }

    private bool TryEnter(IconData icon)
    {
        ref var entry = ref m_iconDictionary[(int)icon.Type];
        if (entry is not null)
        {
            Log.Warning($"Icon already exists for effect type: {icon.Type}");
            return false;
        }
        entry = icon;
        return true;
    }
}
