using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Hud;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>Repeats a hero's energy bar on the shop card that it lies in.</summary>
internal sealed class UltimateSkillBarView : Component
{
    /// <summary>An ultimate spends the energy as it begins, so a full bar would hardly ever be seen.</summary>
    private const float LIT_SECONDS = 1.2f;

    [Inject]
    private readonly BattleUnitManager m_battleUnitManager = null!;

    internal required GenericBar m_energyBar;
    internal required Node m_glow;

    private BattleUnit? m_unit;
    private float m_energy;
    private double m_litUntil;

    private CharacterShopItemView Card => field ??= Node.FindInParents<CharacterShopItemView>()!;

    /// <summary>The card gives it its size and place.</summary>
    public static Node Template(out UltimateSkillBarView view) =>
        GenericBar
            .EnergyTemplate(out var bar)
            .Add(
                new Node("Glow")
                    .With(new Image { Sprite = Art.Get("units/bar-full") }, new Pulse { Period = 0.5f, Fade = 0.4f })
                    .Fill(-10)
                    .Hidden()
                    .Out(out var glow)
            )
            .With(view = new UltimateSkillBarView { m_energyBar = bar, m_glow = glow });

    public void StartBar()
    {
        StopBar();
        m_unit = m_battleUnitManager.GetBattleUnitByKey(Card.BattleUnitData.Key, BattleUnitType.Ally);
        if (m_unit is null)
        {
            Node.SetActive(false);
            return;
        }
        SetupBar(m_unit);
        m_unit.CurrentStats.onStatUpdate += UpdateBar;
    }

    public void StopBar()
    {
        m_unit?.CurrentStats.onStatUpdate -= UpdateBar;
        (m_unit, m_litUntil) = (null, 0);
        m_glow.SetActive(false);
    }

    protected override void OnUpdate()
    {
        var isLit = Time.UnscaledNow < m_litUntil;
        m_glow.SetActive(isLit);
        m_energyBar.CurrentValue = isLit ? m_energyBar.MaxValue : m_energy;
        if (isLit)
            m_energyBar.m_fillImage.FillAmount = 1;
    }

    protected override void OnDestroy() => StopBar();

    private void SetupBar(BattleUnit unit)
    {
        m_energyBar.MaxValue = unit.BaseStats.GetStat(Stats.UltimateEnergy);
        m_energy = unit.GetCurrentStat(Stats.Energy);
    }

    private void UpdateBar(Stats stat, float oldValue, float newValue)
    {
        var isAlive = m_unit!.IsAlive;
        if (stat == Stats.Health && isAlive != oldValue > 0)
            Card.ShowFallen(!isAlive); // A heal may still come before the fall.
        if (!isAlive)
            (m_energy, m_litUntil) = (0, 0);
        else if (stat == Stats.Energy)
        {
            m_energy = newValue;
            if (!m_unit.HasEnoughEnergyForUltimate())
                return;
            m_litUntil = Time.UnscaledNow + LIT_SECONDS;
            Card.TriggerUltimateTweens();
        }
    }
}
