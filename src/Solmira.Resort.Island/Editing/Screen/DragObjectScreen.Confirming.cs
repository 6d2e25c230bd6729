using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Editing.Screen;

// From the green button to the placed building. A price is only checked here: the shop charges it afterwards.
internal sealed partial class DragObjectScreen
{
    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly Obstacles m_obstacles = null!;

    private bool m_awaitsPurchase;

    private bool IsSoldOut => Controller is { HasShopItemLimitReached: true, HasStoredBuilding: false };

    private bool IsOutOfSeason =>
        !Controller.HasStoredBuilding && ShopItem is { } item && m_eventManager.IsOutOfSeason(item);

    private bool IsTutorialBuilding =>
        m_tutorialManager.HasActiveTutorial
        && m_tutorialManager.CurrentTutorialBuilding == Controller.CurrentSelectedBuilding?.ModelKey;

    private bool IsTooDear =>
        Controller is { IsBuying: true, HasStoredBuilding: false }
        && !IsTutorialBuilding
        && !m_requirementService.CanConsumeCollection(Controller.Requirements, RequirementAnalyticsInfo.None);

    public void Confirm(bool needResetHiddenTilemap)
    {
        if (needResetHiddenTilemap)
            ResetBuildingsVisibility();
        if (!CanConfirm && Controller.CurrentSelectedMovableObject is { } held)
            m_announcer.RefuseVerbatim(m_obstacles.Explain(held, "floating_text.in_the_way"));
        else if (IsSoldOut)
        {
            OnLimitReached();
            Cancel(needResetHiddenTilemap: true);
        }
        else if (IsOutOfSeason)
        {
            m_announcer.Refuse("floating_text.building_limit_event_is_done");
            Cancel(needResetHiddenTilemap: true);
        }
        else if (IsTooDear)
            ShowBuyMissingItemScreen();
        else if (Controller.CallbackBuyingByIAP is not { } purchase)
            FinishConfirm(canFinish: true);
        else if (CheckGround())
        {
            m_awaitsPurchase = true;
            purchase();
        }
    }

    /// <summary>A copy that is paid for lies in storage. Without one, it is an earlier purchase that has gone through.</summary>
    public void OnPurchaseSuccess()
    {
        if (m_awaitsPurchase && Controller.HasStoredBuilding)
            FinishConfirm(canFinish: true);
    }

    public void OnPurchaseFailed()
    {
        if (m_awaitsPurchase)
            FinishConfirm(canFinish: false);
    }

    public void FinishConfirm(bool canFinish)
    {
        if (!canFinish)
        {
            Cancel(needResetHiddenTilemap: true);
            return;
        }
        PlayPutOnGroundSound();
        Place();

        // Still buying, the screen has stayed open for the next copy.
        if (!Controller.IsBuying || Controller.CallbackBuyingByIAP is not null)
        {
            Close();
            m_worldManager.ForceExitEditMode(isCancel: false);
        }
        else if (IsSoldOut || IsOutOfSeason)
        {
            OnLimitReached();
            Cancel(needResetHiddenTilemap: true);
        }
    }

    public void Place()
    {
        if (IsSoldOut)
            OnLimitReached();
        if (Controller.CurrentSelectedMovableObject is not { Position: var position } || !CheckGround())
            return;

        // Placing closes the screen, or gives it the next copy's controller.
        var (controller, isBuying, isStored) = (Controller, Controller.IsBuying, Controller.HasStoredBuilding);
        controller.Confirm(out var building);
        controller.StartBuildingUpgrade(isBuying, isStored, position, building);
    }

    public void OnLimitReached() => m_announcer.Refuse("floating_text.limit_reached");

    public void ShowBuyMissingItemScreen() =>
        m_missingItems.Offer(Controller.Requirements, Place, ActionType.PlaceBuildingOnMap);

    private void ListenToPurchases()
    {
        m_signalBus.Subscribe<OnProductPurchaseSuccessSignal>(OnPurchaseSuccess);
        m_signalBus.Subscribe<OnBuildingPurchaseSuccessSignal>(OnPurchaseSuccess);
        m_signalBus.Subscribe<OnProductPurchaseFailedSignal>(OnPurchaseFailed);
        m_signalBus.Subscribe<OnBuildingPurchaseFailedSignal>(OnPurchaseFailed);
    }

    /// <summary>Ends the move if the building may not stand where it is after all.</summary>
    private bool CheckGround()
    {
        if (Controller.CurrentSelectedMovableObject is { CanPlace: true })
            return true;
        m_announcer.Refuse(INVALID_LOCATION_KEY);
        m_worldManager.ForceExitEditMode(isCancel: false);
        Close();
        return false;
    }
}
