using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Lessons.Steps.Factories;

/// <summary>
/// Has jobs of the open factory finished free of charge. What lies on its shelves counts as done. Nothing calls this yet.
/// </summary>
internal sealed class ForceSpeedUpProductTutorialStep(int amountToSpeedUp = 1) : TutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    private int m_done;
    private int m_wanted;

    private FactoryScreen Screen => m_screenManager.GetScreen<FactoryScreen>();

    protected override void OnStart()
    {
        m_done = 0;
        m_speedUpManager.SetSpeedUpFree();
        OnLeaving(m_speedUpManager.ResetSpeedUpCostAsDefault);
        if (!Screen.IsShown())
        {
            GiveUp("Factory screen should be open");
            return;
        }
        OnLeaving(Spotlight.HideOverlay);
        Listen<OnSpeedUpProductSignal>(_ => Count());
        Listen<OnJobDoneAutomaticallySignal>(signal =>
        {
            if (signal.PlayerFactory.Guid == Screen.FactoryId)
                Count();
        });
        Refresh();
    }

    private void Count()
    {
        if (++m_done >= m_wanted)
            CompleteStep();
        else
            Refresh();
    }

    private void Refresh()
    {
        var produced = Screen.FactoryScreenController.GetItemsProduced().Count(product => product is not null);
        m_wanted = amountToSpeedUp - produced;
        if (m_wanted < 1)
            CompleteStep();
        else if (Screen.MainJobItemView is { IsCounting: true } job)
            Offer(job);
        else
            GiveUp($"The factory \"{Screen.BuildingModelKey}\" has no job to speed up");
    }

    private void Offer(MainJobItemView job)
    {
        var missing = job.SpeedUpCost - m_storageManager.GetItemAmount((int)ItemID.Hard_Currency);
        if (missing > 0)
            m_storageManager.AddHardCurrency(
                missing,
                ActionType.Tutorial,
                AnalyticsOrigin.Factory,
                detailedOrigin: "SpeedUpFactoryJobTutorial"
            );
        Screen.IgnoreHUDUpdate = true;
        var button = job.SpeedUpButton.Node;
        Point(new(button, PointerDirection.Up, PointerType.CURVE_ARROW), [button]);
        ShineOn(button, OverlaySize.Small);
    }
}
