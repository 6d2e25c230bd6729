namespace Solmira.Resort.Trade.Ships;

/// <summary>A ship has been sent off.</summary>
internal sealed record OnCargoShipCompleteSignal(ICargoShip CargoShip);

/// <summary>One box has been filled.</summary>
internal sealed record OnCargoShipRequirementCompleteSignal(ICargoShip CargoShip);

/// <param name="Guid">Of the harbour's building.</param>
internal sealed record OnCargoShipUnlockedSignal(ICargoShip CargoShip, Guid Guid);

internal sealed record OnCargoShipSpeedUpSignal;

/// <summary>The pop-up of a box has opened.</summary>
internal sealed record OnCargoShipItemClickedSignal;

/// <summary>A button of a box's pop-up has been used.</summary>
internal sealed record OnCargoShipPopUpClicked;

/// <summary>A ship has come back.</summary>
internal sealed record OnCargoShipLaneEndedAutomaticSignal;

internal sealed record OnAllRewardsCollectedOnCargoShipSignal(int CargoShipLaneIndex);
