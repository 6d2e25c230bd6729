using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>What is selected: a unit on the board, the hero of a card, or nothing.</summary>
internal sealed class SelectedUnitIdentifier : IEquatable<SelectedUnitIdentifier>
{
    private readonly BattleUnit? m_battleUnit;
    private readonly BattleUnitData? m_unitData;
    private readonly BattleUnitManager? m_battleUnitManager;

    public SelectedUnitIdentifier(BattleUnit? unit = null) => m_battleUnit = unit;

    public SelectedUnitIdentifier(BattleUnitData data, BattleUnitManager unitManager) =>
        (m_unitData, m_battleUnitManager) = (data, unitManager);

    public BattleUnitData? Data => m_battleUnit?.BattleUnitData ?? m_unitData;

    /// <summary>For a card, the hero's unit as soon as it has been bought.</summary>
    public BattleUnit? BattleUnit =>
        m_unitData is null ? m_battleUnit : m_battleUnitManager?.GetBattleUnitByKey(m_unitData.Key);

    public bool Empty() => Data is null;

    /// <summary>Not symmetric: a unit equals its hero's card, but the card does not equal the unit.</summary>
    public bool Equals(SelectedUnitIdentifier? other) =>
        other is not null && (other.m_battleUnit is { } unit ? Equals(unit) : Equals(other.m_unitData));

    public bool Equals(BattleUnit? unit) => unit is null ? Empty() : unit == m_battleUnit;

    public bool Equals(BattleUnitData? data) => ReferenceEquals(data, Data);

    public override bool Equals(object? obj) =>
        obj switch
        {
            SelectedUnitIdentifier other => Equals(other),
            BattleUnit unit => Equals(unit),
            BattleUnitData data => Equals(data),
            _ => false,
        };

    // The record is all that equal identifiers are sure to share.
    public override int GetHashCode() => HashCode.Combine(Data);

    public override string ToString() => $"m_battleUnit: {m_battleUnit?.Node}, m_unitData: {m_unitData?.Key}";
}
