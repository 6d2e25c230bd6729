namespace Solmira.Game.BattleMeta.Selection;

internal sealed record OnStartDragUnitSignal(BattleUnit BattleUnit);

/// <summary>The drag is over, however it ended. The unit may have been sold.</summary>
internal sealed record OnFinishDragUnitSignal(BattleUnit? BattleUnit);

/// <summary>A unit was dropped on a free cell.</summary>
internal sealed record OnUnitDraggedSignal(BattleUnit Unit);

internal sealed record OnSelectedUnitChangeSignal(SelectedUnitIdentifier SelectedUnit)
{
    public bool IsSelect => !SelectedUnit.Empty();
}
