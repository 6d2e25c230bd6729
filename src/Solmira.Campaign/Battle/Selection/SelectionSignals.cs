using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Selection;

/// <summary>A unit was dropped on a free cell.</summary>
internal sealed record OnUnitDraggedSignal(BattleUnit Unit);

internal sealed record OnSelectedUnitChangeSignal(SelectedUnitIdentifier SelectedUnit)
{
    public bool IsSelect => !SelectedUnit.Empty();
}
