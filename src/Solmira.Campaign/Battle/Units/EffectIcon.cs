namespace Solmira.Campaign.Battle.Units;

/// <summary>One status icon. It fades out over the last part of its effect.</summary>
internal sealed class EffectIcon(IconEffectType effectType, float duration) : Component
{
    public const float SIZE = 28;
    private const float ENDLESS = 9999;
    private const float BLINK_START_PERCENTAGE = 0.2f;

    private readonly double m_end = Time.Now + duration;

    public IconEffectType EffectType => effectType;

    private CanvasGroup Group => field ??= Node.Get<CanvasGroup>();

    public static Node Template(IconData art, float duration = ENDLESS)
    {
        var icon = new Node($"Icon_{art.Type}").Add(
            UnitPlacement.Symbol("units/status-plate", SIZE),
            UnitPlacement.Symbol(art.Sprite, SIZE - 5)
        );
        if (art.Arrow is { } arrow)
            icon.Add(UnitPlacement.Symbol(arrow, 18).At(9, -5));
        return icon.With(new CanvasGroup(), new EffectIcon(art.Type, duration));
    }

    protected override void OnUpdate()
    {
        if (duration != ENDLESS)
            Group.Alpha = MathX.Clamp01((float)(m_end - Time.Now) / (duration * BLINK_START_PERCENTAGE));
    }
}
