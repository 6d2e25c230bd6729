using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Figure;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Views;

/// <summary>What a floating combat text reports.</summary>
internal enum FloatTextFeedbackType
{
    None,
    Stun,
    Burn,
    Poison,
    StatsModificator,
    Damage,
    Heal,
    Shield,
    Block,
    Crit,
    FireballSpell,
}

/// <summary>Turns what happens to a unit into a text that rises above it.</summary>
internal sealed class BattleFloatingTextFeedbacksService(
    FloatingText.PoolManager floatingTextFactory,
    I18N i18N,
    AssetService assetService,
    BattleUnitManager unitManager
)
{
    private const float FONT_SIZE = 52;
    private const float SMALL_FONT_SIZE = 44;

    /// <summary>The share of a unit's full health below which a change is a small one.</summary>
    private const float SMALL_SHARE = 0.05f;

    /// <summary>With so many others close by, an ordinary number is smaller and sooner gone.</summary>
    private const int CROWD = 3;
    private const float CROWD_REACH = 1.5f * BattleSpace.CELL_DISTANCE;
    private const float CROWDED_SCALE = 0.85f;
    private const float CROWDED_TIME = 0.7f;

    /// <summary>What the player's heroes lose must not be taken for what they deal.</summary>
    private static readonly Color s_woundColor = Color.Hex(0xFF9478);

    private readonly List<FighterSight> m_fighters = [];
    private readonly Dictionary<FontStyleType, FloatingMotion> m_hurriedMotions = [];

    private Sprite? BlockIcon => field ??= assetService.GetBattleTextIconSprite("Block");
    private Sprite? CriticalIcon => field ??= assetService.GetBattleTextIconSprite("Critical");

    public static string GetTextForModifier(float value, Stats stats) =>
        stats == Stats.Health ? $"{value:#,0.###}" : $"{value:#,0.###} {stats}";

    public void ShowFloatTextFeedback(
        FloatTextFeedbackType feedbackType,
        BattleUnit battleUnit,
        Stats stats,
        float value,
        bool unscaledTime
    )
    {
        var rounded = MathF.Round(MathF.Abs(value));
        var (text, style, icon) = Describe(feedbackType, stats, rounded);
        if (text is null)
            return;

        var number = NumberOf(text, battleUnit, style, unscaledTime, icon);
        if (style is FontStyleType.Damage or FontStyleType.Crit && battleUnit.UnitType == BattleUnitType.Ally)
            number = number with { FontColor = s_woundColor };
        if (stats == Stats.Health && rounded < SMALL_SHARE * battleUnit.BaseStats.GetStat(Stats.Health))
            number = number with { FontSize = SMALL_FONT_SIZE };
        if (stats == Stats.Health && IsSummedUp(feedbackType))
            number = number with
            {
                SumOf = battleUnit,
                Amount = feedbackType == FloatTextFeedbackType.Block ? rounded : -rounded,
            };
        floatingTextFactory.Create(number);
    }

    public void ShowFloatText(
        string text,
        BattleUnit battleUnit,
        FontStyleType fontStyleType,
        bool unscaledTime,
        Sprite? icon = null
    ) => floatingTextFactory.Create(NumberOf(text, battleUnit, fontStyleType, unscaledTime, icon));

    public void ShowStatModifierFloatText(Stats stats, float value, BattleUnit battleUnit, bool unscaledTime)
    {
        if (stats != Stats.None)
            ShowFloatText(GetTextForModifier(value, stats), battleUnit, FontStyleType.White, unscaledTime);
    }

    public void ShowContinuosEffectFloatText(
        FloatTextFeedbackType feedbackType,
        BattleUnit battleUnit,
        bool unscaledTime
    ) => ShowFloatText(feedbackType.ToString(), battleUnit, FontStyleType.White, unscaledTime);

    /// <summary>Large numbers stand alone; the small ones come by the dozen.</summary>
    private static bool IsSummedUp(FloatTextFeedbackType type) =>
        type
            is FloatTextFeedbackType.Damage
                or FloatTextFeedbackType.Burn
                or FloatTextFeedbackType.Poison
                or FloatTextFeedbackType.Block;

    /// <summary>The text is null for what is no news: what a shield has taken whole, or a full health bar has no room for.</summary>
    private (string? Text, FontStyleType Style, Sprite? Icon) Describe(
        FloatTextFeedbackType type,
        Stats stats,
        float rounded
    )
    {
        var amount = GetTextForModifier(rounded, stats);
        var loss = rounded == 0 ? null : "-" + amount;
        return type switch
        {
            FloatTextFeedbackType.Burn => (loss, FontStyleType.Burn, null),
            FloatTextFeedbackType.Poison => (loss, FontStyleType.Poison, null),
            FloatTextFeedbackType.Damage => (loss, FontStyleType.Damage, null),
            FloatTextFeedbackType.FireballSpell => (loss, FontStyleType.FireballSpell, null),
            FloatTextFeedbackType.Crit => (loss, FontStyleType.Crit, CriticalIcon),
            FloatTextFeedbackType.Heal => (rounded == 0 ? null : "+" + amount, FontStyleType.Heal, null),
            FloatTextFeedbackType.Block => (
                rounded == 0 ? i18N.Get("feedback.fullblock") : amount,
                FontStyleType.Block,
                BlockIcon
            ),
            FloatTextFeedbackType.StatsModificator or FloatTextFeedbackType.Shield => (
                stats == Stats.None ? null : amount,
                FontStyleType.White,
                null
            ),
            _ => (type.ToString(), FontStyleType.White, null),
        };
    }

    private List<FighterSight> LookAround(BattleUnit subject)
    {
        m_fighters.Clear();
        m_fighters.Add(subject.Sight);
        foreach (var unit in unitManager.AllUnits)
            if (unit.IsAlive && unit != subject)
                m_fighters.Add(unit.Sight);
        return m_fighters;
    }

    private FloatingMotion? HurriedMotionOf(FontStyleType style)
    {
        if (
            !m_hurriedMotions.TryGetValue(style, out var hurried)
            && assetService.GetFloatingTextPreset(style) is { } motion
        )
            m_hurriedMotions[style] = hurried = motion with
            {
                Scale = CROWDED_SCALE * motion.Scale,
                Seconds = CROWDED_TIME * motion.Seconds,
            };
        return hurried;
    }

    private static bool IsCrowded(List<FighterSight> fighters)
    {
        var others = 0;
        for (var i = 1; i < fighters.Count; i++)
            if (Vector2.Distance(fighters[i].Face.Center, fighters[0].Face.Center) < CROWD_REACH)
                others++;
        return others >= CROWD;
    }

    private FloatingText.Data NumberOf(
        string text,
        BattleUnit battleUnit,
        FontStyleType fontStyleType,
        bool unscaledTime,
        Sprite? icon
    )
    {
        var fighters = LookAround(battleUnit);
        var isGreat = fontStyleType is FontStyleType.Crit or FontStyleType.FireballSpell;
        return new(text, battleUnit.HudView.Position, IsWorldPosition: true)
        {
            FontStyle = fontStyleType,
            Icon = icon,
            UnscaledTime = unscaledTime,
            FontSize = FONT_SIZE,
            WorldLayer = UnitSorting.TOP,
            Fighters = fighters,
            Motion = !isGreat && IsCrowded(fighters) ? HurriedMotionOf(fontStyleType) : null,
        };
    }
}
