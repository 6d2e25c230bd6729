using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Editing.Screen;

/// <summary>Confirms, cancels or stores one lifted building, and gives a bought one its start.</summary>
internal sealed class DragObjectScreenController(
    bool isBuying,
    bool resetHiddenBuildings,
    IShopItem? shopItem,
    Action? callbackBuyingByIAP
) : IScreenController
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    /// <summary>Cleared when the screen closes, which a placement makes it do.</summary>
    public bool IsBuying { get; private set; } = isBuying;

    /// <summary>Whether buildings that were hidden during the last move show again.</summary>
    public bool ResetHiddenBuildings => resetHiddenBuildings;
    public IShopItem? ShopItem => shopItem;

    /// <summary>Starts the purchase of a copy that costs real money.</summary>
    public Action? CallbackBuyingByIAP => callbackBuyingByIAP;

    /// <summary>The one that has been placed.</summary>
    public IBuilding? Building { get; private set; }

    /// <summary>What the copy costs.</summary>
    public List<Requirement> Requirements => shopItem?.Costs ?? [];

    public IMovableObject? CurrentSelectedMovableObject => m_worldManager.CurrentSelected;
    public IBuilding? CurrentSelectedBuilding => CurrentSelectedMovableObject?.Building;
    public bool HasShopItemLimitReached => shopItem is not null && GetTotalShopItem() >= GetShopItemLimit();

    public bool HasStoredBuilding =>
        shopItem is not null && m_storageBuilding.GetStoredBuildingAmountById(shopItem.BuildingId) > 0;

    public void SetBuyingState(bool state) => IsBuying = state;

    public int GetTotalShopItem() => m_shopItemManager.GetBuildingQuantity(shopItem!.BuildingId);

    public int GetShopItemLimit() => m_shopItemManager.GetLimit(shopItem!);

    /// <summary>Places the selection, which must be where it may stand.</summary>
    public void Confirm(out IBuilding building)
    {
        var selected = CurrentSelectedMovableObject!;
        var (wasBuying, isFromStorage) = (IsBuying, IsBuying && HasStoredBuilding);
        var land = m_neighborhoodManager.GetNeighborhoodIdByWorldPosition(selected.Position);
        Building = building = m_worldManager.Place(cancel: false, isFromStorage ? TakeFromStorage() : Guid.Empty)!;
        m_signalBus.Fire(new OnPlaceBuildingSignal(building, wasBuying, isFromStorage));
        m_neighborhoodManager.GetNeighborhoodById(land)?.BuildingsId.Add(building.Id);
        if (!selected.IsoTile.ShouldPlaceNext || !wasBuying)
            m_worldManager.ForceExitEditMode(isCancel: false);
    }

    public void Cancel() => m_worldManager.ForceExitEditMode(isCancel: true);

    public void AddBuildingToStorage()
    {
        var building = CurrentSelectedBuilding!;
        m_storageBuilding.AddBuildingToStorage(building.Model.Id, building.Id, updateHudNotification: false);
        m_worldManager.ForceExitEditMode(isCancel: true, addedToStorage: true);
    }

    /// <summary>A bought building begins its construction, or gives its rewards at once if it needs none.</summary>
    public void StartBuildingUpgrade(bool isBuyMode, bool hasStoredBuilding, Vector2 position, IBuilding building)
    {
        Building ??= building;
        if (!isBuyMode)
            return;
        if (!Building.HasUpgrade())
        {
            m_signalBus.Fire(new OnBuildingConstructionFinishSignal(Building, IsBuying: true));
            if (!hasStoredBuilding)
                ClaimXpByUnlock(position);
            TryClaimAppealRewards(position);
        }
        else if (!hasStoredBuilding)
            Building.StartUpgrade(forceUpgrade: true, isBuying: true);
        else if (Building.Level > 0)
            Building.ForceImmediateBuildingUpgrade(Building.Level);
    }

    public void ClaimXpByUnlock(Vector2 position)
    {
        var reward = new ExperienceReward((int)Building!.Model.XpFromBuying);
        var detail = $"Building Key: {Building.ModelKey}";
        if (
            m_rewardService.TryClaim(
                reward,
                new RewardClaimerInfo(default, ActionType.Produce, AnalyticsOrigin.Factory, detail)
            )
        )
            m_explosionService.DoRewardExplosion(reward, position);
    }

    public void TryClaimAppealRewards(Vector2 position)
    {
        if (shopItem?.AppealReward is not { } appeal)
            return;
        m_explosionService.DoRewardExplosion(
            appeal,
            position,
            () => m_rewardService.Claim(appeal, new RewardClaimerInfo(default, ActionType.None, AnalyticsOrigin.None))
        );
        var type = m_shopItemManager.GetBuildingModelByShopItem(shopItem).Type;
        m_signalBus.Fire(new OnAppealClaimedSignal(appeal.Quantity, $"{type}", shopItem.Key));
    }

    // Before it is placed: the shop then lifts the next copy, which must not be given the same id.
    private Guid TakeFromStorage()
    {
        var guid = m_storageBuilding.GetFirstGuidById(shopItem!.BuildingId);
        m_storageBuilding.RemoveBuildingFromStorage(shopItem.BuildingId, guid);
        return guid;
    }

    public sealed class Factory : TavishFactory<bool, bool, IShopItem?, Action?, DragObjectScreenController>
    {
        protected override DragObjectScreenController OnCreate(bool isBuying, bool reset, IShopItem? item, Action? buy)
        {
            var controller = new DragObjectScreenController(isBuying, reset, item, buy);
            Container.Inject(controller);
            return controller;
        }
    }
}
