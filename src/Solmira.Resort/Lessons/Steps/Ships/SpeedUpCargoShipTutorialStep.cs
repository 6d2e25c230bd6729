using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Trade.Ships;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>Has the first ship called back for nothing, unless it comes back by itself.</summary>
internal sealed class SpeedUpCargoShipTutorialStep : CargoShipTutorialStep
{
    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    protected override void OnStart()
    {
        CompleteOn<OnCargoShipLaneEndedAutomaticSignal>(_ => true);
        CompleteOn<OnCargoShipSpeedUpSignal>(_ => true);
        m_speedUpManager.SetSpeedUpFree();
        OnLeaving(m_speedUpManager.ResetSpeedUpCostAsDefault);
        if (FirstLane is not { CooldownButton.Node: var button } lane)
            GiveUp(CLOSED_ERROR);
        else if (lane.CargoShip.IsUnderWay)
            Point(new(button, PointerDirection.Left, PointerType.CURVE_ARROW), [button]);
        else
            CompleteStep();
    }

    protected override void OnComplete() => Harbour.Hide();
}
