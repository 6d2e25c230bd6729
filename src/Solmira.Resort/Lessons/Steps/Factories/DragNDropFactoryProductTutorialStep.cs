using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Lessons.Steps.Factories;

/// <summary>Has a product dragged into the queue, with whatever it takes given to the player. Nothing calls this yet.</summary>
internal sealed class DragNDropFactoryProductTutorialStep(int productId) : TutorialStep<OnAddFactoryJobSignal>
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    protected override void OnStart()
    {
        m_speedUpManager.SetSpeedUpFree();
        OnLeaving(m_speedUpManager.ResetSpeedUpCostAsDefault);
        var screen = m_screenManager.GetScreen<FactoryScreen>();
        if (!screen.IsShown())
            GiveUp("Factory screen must being shown");
        else if (screen.FindCard(productId) is { } card)
        {
            m_storageManager.Provide(card.Job.Requirements, AnalyticsOrigin.Factory, "Factory DragNDrop Item");
            Point(screen.WayToMachine(card), [card.Node, screen.SlotsZone.Node]);
        }
        else
            GiveUp($"There is no JobView for the product with id: {productId}");
    }
}
