using Solmira.Campaign.Battle.Shop;

namespace Solmira.Campaign.Battle.Units;

/// <summary>Repeats a hero's energy bar on the shop card that it lies in.</summary>
internal sealed class UltimateSkillBarView : Component
{
    [Inject]
    private readonly BattleUnitManager m_battleUnitManager = null!;

    internal required GenericBar m_energyBar;

    private BattleUnit? m_unit;

    private CharacterShopItemView Card => field ??= Node.FindInParents<CharacterShopItemView>()!;

    /// <summary>The card gives it its size and place.</summary>
    public static Node Template(out UltimateSkillBarView view) =>
        GenericBar.EnergyTemplate(out var bar).With(view = new UltimateSkillBarView { m_energyBar = bar });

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
        m_unit = null;
    }

    protected override void OnDestroy() => StopBar();

    private void SetupBar(BattleUnit unit)
    {
        m_energyBar.CurrentValue = unit.GetCurrentStat(Stats.Energy);
        m_energyBar.MaxValue = unit.BaseStats.GetStat(Stats.UltimateEnergy);
    }

    private void UpdateBar(Stats stat, float oldValue, float newValue)
    {
        if (stat != Stats.Energy)
            return;
        m_energyBar.CurrentValue = newValue;
        if (m_unit!.HasEnoughEnergyForUltimate())
            Card.TriggerUltimateTweens();
    }
}
