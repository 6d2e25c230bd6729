namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>One status icon. It fades out over the last part of its effect, and can be shown again for the next.</summary>
internal sealed class EffectIcon(IconEffectType effectType) : Component
{
    public const float SIZE = 36;
    private const float ENDLESS = 9999;
    private const float BLINK_START_PERCENTAGE = 0.2f;

    private float m_duration = ENDLESS;
    private double m_end;

    public IconEffectType EffectType => effectType;

    private CanvasGroup Group => field ??= Node.Get<CanvasGroup>();

    public static Node Template(IconData art) =>
        new Node("Icon_" + art.Type)
            .Add(UnitPlacement.Symbol(art.Plate, SIZE), UnitPlacement.Symbol(art.Sprite, SIZE * 0.78f))
            .With(new CanvasGroup(), new EffectIcon(art.Type));

    public void Show(float duration)
    {
        (m_duration, m_end) = (duration, Time.Now + duration);
        Group.Alpha = 1;
        Node.SetActive(true);
        Node.MoveToFront();
    }

    protected override void OnUpdate()
    {
        if (m_duration != ENDLESS)
            Group.Alpha = MathX.Clamp01((float)(m_end - Time.Now) / (m_duration * BLINK_START_PERCENTAGE));
    }
}
