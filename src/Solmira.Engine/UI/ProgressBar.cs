using Solmira.Engine.Drawing;

namespace Solmira.Engine.UI;

/// <summary>A level bar. When it drops, it does so at once and a trail follows.</summary>
public sealed class ProgressBar : Component
{
    private const float TRAIL_SECONDS = 0.4f;

    private float m_trailValue;
    private float m_trailSpeed;

    /// <summary>Stretched from the left end of its parent as far as the value reaches; so is the trail.</summary>
    public required Image Fill { get; init; }
    public Image? Trail { get; init; }

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            var share = float.IsNaN(value) ? 0 : MathX.Clamp01(value);
            if (field == share)
                return;
            field = share;
            m_trailValue = MathF.Max(m_trailValue, share);
            m_trailSpeed = (m_trailValue - share) / TRAIL_SECONDS;
            Show();
        }
    }

    /// <summary>Sets the value and leaves no trail.</summary>
    public void Jump(float value)
    {
        Value = value;
        m_trailValue = Value;
        Show();
    }

    protected override void OnEnable() => Jump(Value);

    protected internal override void OnUpdate()
    {
        if (m_trailValue == Value)
            return;
        m_trailValue = MathX.MoveTowards(m_trailValue, Value, m_trailSpeed * Time.UnscaledDelta);
        Show();
    }

    private static void Reach(Image image, float share)
    {
        image.Enabled = share > 0;
        image.Node.AnchorMax = image.Node.AnchorMax with { X = share };
    }

    private void Show()
    {
        Reach(Fill, Value);
        if (Trail is not null)
            Reach(Trail, m_trailValue > Value ? m_trailValue : 0);
    }
}
