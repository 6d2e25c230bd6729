namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>A bar that eases towards its value or, with a trail, drops at once and lets the trail follow.</summary>
internal sealed partial class GenericBar : Component
{
    private const float FILL_AMOUNT_LERP_SPEED = 3;

    /// <summary>The share of health below which a hero's bar flashes in gold.</summary>
    private const float DANGER = 0.3f;
    private const float FLASH_SECONDS = 0.5f;

    internal required Image m_fillImage;
    internal Image? m_fillImage_feedback;
    internal HealthBar? m_healthBar;

    private bool m_isHero;

    public float MaxValue { get; set; }
    public float CurrentValue { get; set; }

    public void SetMaxValue(float maxValue, bool isHealthRelated = false)
    {
        MaxValue = maxValue;
        SetCurrentValue(CurrentValue, isHealthRelated);
    }

    public void SetCurrentValue(float currentValue, bool isHealthRelated = false)
    {
        CurrentValue = currentValue;
        if (isHealthRelated)
            m_healthBar?.UpdateHealthBar(CurrentValue, MaxValue);
    }

    public void SetColor(BattleUnitType unitType)
    {
        m_isHero = unitType == BattleUnitType.Ally;
        ShowFill(isFlash: false);
    }

    protected override void OnLateUpdate()
    {
        if (MaxValue == 0)
            return;

        var ratio = CurrentValue / MaxValue;
        if (m_fillImage_feedback is not null)
            m_fillImage.FillAmount = ratio;
        var easing = m_fillImage_feedback ?? m_fillImage;
        easing.FillAmount = MathX.Lerp(easing.FillAmount, ratio, Time.Delta * FILL_AMOUNT_LERP_SPEED);
        if (m_isHero)
            ShowFill(isFlash: ratio < DANGER && Time.Now % FLASH_SECONDS < FLASH_SECONDS / 2);
    }

    private void ShowFill(bool isFlash) =>
        m_fillImage.Sprite = Art.Get(
            isFlash ? "units/bar-energy"
            : m_isHero ? "units/bar-ally"
            : "units/bar-enemy"
        );
}
