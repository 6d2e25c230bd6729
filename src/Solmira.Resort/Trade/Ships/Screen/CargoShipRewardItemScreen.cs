using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Trade.Ships.Screen;

/// <summary>A crate that a ship has brought, which a press or a swipe collects. The last one finishes the deal.</summary>
internal sealed class CargoShipRewardItemScreen : CargoShipCell, IPointerDownHandler, IDragHandler
{
    private static readonly AudioEvent s_buttonSound = new("play_cargo_ship_collect");

    internal required ItemRewardView m_rewardView;

    /// <summary>The swipe that is under way has been told here that the storage is full.</summary>
    private bool m_hasRefused;

    public ICargoShipDealReward CargoShipDealReward { get; private set; } = null!;

    public static Node Template(Harvest harvest)
    {
        var rays = Kit.Icon(CargoAssets.FOLDER + "rays", 190).Spinning(14);
        var contents = ItemRewardView.Template(Contents("front-received", rays)).Out(out ItemRewardView view);
        return Crate(out var crate, contents)
            .Named("Crate")
            .With(
                new CargoShipRewardItemScreen
                {
                    m_backgroundImage = crate,
                    m_contents = contents,
                    m_harvest = harvest,
                    m_rewardView = view,
                }
            );
    }

    /// <summary>Collects what is under the pointer.</summary>
    public static void Sweep(PointerEvent pointer)
    {
        foreach (var crate in Pointer.ComponentsAt<CargoShipRewardItemScreen>(pointer.Position))
            crate.Collect();
    }

    public void SetReward(ICargoShip cargoShip, ICargoShipDealReward cargoShipDealReward, Guid guid)
    {
        (m_cargoShip, m_guid, CargoShipDealReward) = (cargoShip, guid, cargoShipDealReward);
        Refresh();
    }

    public void Refresh()
    {
        ShowCrate(isOpen: !CargoShipDealReward.IsClaim, isReward: true);
        if (!CargoShipDealReward.IsClaim)
            m_rewardView.Construct(CargoShipDealReward.ItemReward);
    }

    public void OnPointerDown(PointerEvent pointer) => Collect();

    public void OnDrag(PointerEvent pointer) => Sweep(pointer);

    public void CollectRewardsFromDebug() => Collect();

    public void Collect()
    {
        if (CargoShipDealReward.IsClaim || m_hasRefused)
            return;
        if (!CargoShipDealReward.CanClaim)
        {
            m_hasRefused = true;
            m_signalBus.Fire(new OnStorageFullSignal(ItemType.BUILDING_ITEM, ActionType.CargoShipCollect));
            m_announcer.Refuse("floating_text.storage_full");
            return;
        }
        var reward = CargoShipDealReward.ItemReward;
        var item = m_itemManager.GetItem(reward.ItemId);
        var xp = (int)MathF.Ceiling(item.BaseXp * (float)m_cargoShip.ModifierXp * reward.Quantity);
        m_cargoShipManager.CargoShipCollectReward(CargoShipDealReward, m_guid, CargoShipIndex);
        Settle("floating_text.reward_claim", xp, s_buttonSound, reward);
        CheckFinishDeal();
    }

    public void CheckFinishDeal()
    {
        if (!m_cargoShip.CanFinishDeal)
            return;
        m_cargoShipManager.FinishDeal(m_guid, CargoShipIndex);
        RefreshLane();
        m_signalBus.Fire(new OnAllRewardsCollectedOnCargoShipSignal(CargoShipIndex));
    }

    protected override void OnUpdate() => m_hasRefused &= Pointer.IsDown;
}
