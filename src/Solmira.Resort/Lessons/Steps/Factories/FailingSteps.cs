using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dragging;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Lessons.Steps.Factories;

/// <summary>Has a product dragged to the machine that cannot be made. If it can, the step is left out.</summary>
internal abstract class FailingDragTutorialStep(int productId) : TutorialStep
{
    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    protected sealed override void OnStart()
    {
        var screen = m_screenManager.GetScreen<FactoryScreen>();
        if (!screen.IsShown())
            GiveUp("Factory screen must being shown");
        else if (screen.FindCard(productId) is not { } card)
            GiveUp($"There is no JobView for the product with id: {productId}");
        else if (m_requirementService.CanConsumeCollection(card.Job.Requirements, RequirementAnalyticsInfo.None))
        {
            Log.Warning("All requirements are completed, skipping: TryToProduceAndFailTutorialStep");
            CompleteStep();
        }
        else
        {
            Point(screen.WayToMachine(card), [card.Node, screen.MainJobItemView.Node, screen.SlotsZone.Node]);
            Await(card);
        }
    }

    /// <summary>Prepares for the drop.</summary>
    protected abstract void Await(JobView card);
}

/// <summary>The product shakes its head where it was dropped, and slides back. Nothing calls this yet.</summary>
internal sealed class TryToProduceAndFailTutorialStep(int productId) : FailingDragTutorialStep(productId)
{
    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public AudioEvent ErrorSound { get; init; } = new("play_edit_cancel");
    public float ShakeDuration { get; init; } = 0.6f;
    public Vector2 DirectionStrenght { get; init; } = new(26, 0);
    public int Vibration { get; init; } = 12;
    public float DelayToBeginShake { get; init; } = 0.1f;

    protected override void Await(JobView card)
    {
        var drag = card.DragNDrop;
        drag.SetNeedToAnimateToInitialSpot(false);
        drag.AddOnFinishDragCallback(Fail);
        OnLeaving(() =>
        {
            drag.RemoveOnFinishDragCallback(Fail);
            drag.SetNeedToAnimateToInitialSpot(true);
        });

        void Fail(PointerEvent _)
        {
            TutorialPointer.HidePointer();
            LockManager.DisallowClickOnGameObject();
            Run(Shake(card.ItemView.Node, drag));
        }
    }

    private IEnumerator<Wait> Shake(Node picture, DragNDrop drag)
    {
        yield return Wait.Seconds(DelayToBeginShake);
        m_audioManager.PostEvent(ErrorSound);
        picture.ShakePosition(DirectionStrenght, ShakeDuration, Vibration);
        yield return Wait.Seconds(ShakeDuration);
        drag.AnimateToInitialSpot();
        yield return Wait.Seconds(DragNDrop.INITIAL_SPOT_ANIMATION_TIME); // Or it would slide over the next words.
        CompleteStep();
    }
}

/// <summary>The game offers what is missing, and the player is shown how to decline. Nothing calls this yet.</summary>
internal sealed class FailToAddItemInProductionTutorialStep(int productId, bool closeFactoryScreen = false)
    : FailingDragTutorialStep(productId)
{
    protected override void Await(JobView card) => Listen<OnScreenAfterShowSignal>(OnScreenShown);

    protected override void OnComplete()
    {
        if (closeFactoryScreen)
            m_screenManager.GetScreen<FactoryScreen>().Hide();
    }

    private void OnScreenShown(OnScreenAfterShowSignal signal)
    {
        if (signal.Screen is not BuyMissingItemScreen { CloseButton: var close })
            return;
        close.Clicked += CompleteStep;
        OnLeaving(() => close.Clicked -= CompleteStep);
        Point(new(close.Node, PointerDirection.Right), [close.Node]);
    }
}
