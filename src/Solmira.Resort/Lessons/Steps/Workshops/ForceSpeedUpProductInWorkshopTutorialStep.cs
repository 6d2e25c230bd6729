using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Production;

namespace Solmira.Resort.Lessons.Steps.Workshops;

/// <summary>Has one machine's job finished for nothing, unless it ends by itself.</summary>
/// <param name="slotIndex">Counted from 1.</param>
internal sealed class ForceSpeedUpProductInWorkshopTutorialStep(int slotIndex) : WorkshopTutorialStep
{
    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    protected override void ListenToWork()
    {
        m_speedUpManager.SetSpeedUpFree();
        OnLeaving(m_speedUpManager.ResetSpeedUpCostAsDefault);
        CompleteOn<OnSpeedUpProductSignal>(_ => true);
        CompleteOn<OnJobDoneAutomaticallySignal>(signal => signal.PlayerFactory.Guid == Hall.CurrentFactory.Guid);
    }

    protected override void ShowTarget()
    {
        var machine = Hall.WorkshopScreenItemList.ElementAtOrDefault(slotIndex - 1);
        if (slotIndex < 1)
            GiveUp($"The machines are counted from 1, so none is number {slotIndex}");
        else if (machine is { ActiveSpeedUpButton.Node: { IsActive: true } button })
        {
            Hall.IgnoreHUDUpdate = true;
            Point(new(button, PointerDirection.Up, PointerType.CURVE_ARROW), [button]);
            Illuminate(button, OverlaySize.Small);
        }
        else
        {
            Log.Warning("The index is larger than the list or the product is ready");
            CompleteStep();
        }
    }
}
