using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Quests.Goals;

[StoredAs("SendCargoShipsGoal")]
internal sealed class SendCargoShipsGoal() : CountingGoal<OnCargoShipCompleteSignal>(GoalType.SEND_CARGO_SHIPS)
{
    protected override Sprite? Icon => m_assetService.GetHudSprite(GoalAssets.HUD_CARGO_SHIP);
}

[StoredAs("CargoShipCompleteBoxesGoal")]
internal sealed class CargoShipCompleteBoxesGoal()
    : CountingGoal<OnCargoShipRequirementCompleteSignal>(GoalType.CARGO_SHIP_COMPLETE_BOXES)
{
    protected override Sprite? Icon => m_assetService.GetIcon(GoalAssets.CARGO_SHIP_BOX);
}
