namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>The thin lines that divide a health bar into equal steps of health.</summary>
internal sealed class HealthBar : Visual
{
    private const float DEFAULT_DIVISION = 50;
    private const float LINE_WIDTH = 1.5f;
    private const float CLOSEST_LINES = 7;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private float m_healthAmountDivision = DEFAULT_DIVISION;

    public float MaxValue { get; private set; }
    public int LineCount { get; private set; }

    /// <summary>A line comes when health first rises above its step, and goes only when the maximum changes.</summary>
    public void UpdateHealthBar(float currentHealth, float maxHealth)
    {
        var steps = MathX.FloorToInt(maxHealth / m_healthAmountDivision);
        var passed = MathX.CeilToInt(currentHealth / m_healthAmountDivision) - 1;
        var kept = maxHealth > MaxValue ? 0 : LineCount;
        LineCount = Math.Min(steps, Math.Max(kept, passed));
        MaxValue = maxHealth;
    }

    protected override void OnCreate() =>
        m_healthAmountDivision = MathF.Max(1, m_settings.Get("", "health_division_amount", DEFAULT_DIVISION));

    protected override void Draw(Painter painter)
    {
        var box = Node.Rect;
        var gap = box.Width / (LineCount + 1);

        // A boss has so many lines that they would black its bar out, so only every few are drawn.
        var every = Math.Max(1, MathX.CeilToInt(CLOSEST_LINES / gap));
        for (var line = every; line <= LineCount; line += every)
            painter.Fill(
                new Rect(box.Min.X + line * gap - LINE_WIDTH / 2, box.Min.Y, LINE_WIDTH, box.Height),
                Theme.Ink.WithAlpha(0.45f)
            );
    }
}
