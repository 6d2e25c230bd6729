using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Production.Factories;

/// <summary>A place in the cabinet. A press takes its product, and a sweep those that it passes.</summary>
internal sealed partial class ShelvesItemView : Component, IPointerDownHandler, IDragHandler
{
    /// <summary>Of a shelf that the save does not know yet.</summary>
    public const int NO_POSITION = -1;

    private const float MIN_FLOATING_TEXT_DELAY = 1;

    private static readonly AudioEvent s_collectSound = new("play_ui_factory_collect");

    internal required ItemRewardView m_rewardView;
    internal required Harvest m_harvest;

    /// <summary>The product in its glow.</summary>
    internal required Node m_product;
    internal required Node m_emptySpot;

    [Inject]
    private readonly GameFactoryService m_gameFactoryService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private IPlayerFactory m_playerFactory = null!;
    private int m_index = NO_POSITION;

    public ItemReward? ItemReward { get; private set; }

    /// <summary>Collects what is under the pointer.</summary>
    public static void Sweep(PointerEvent pointer)
    {
        foreach (var shelf in Pointer.ComponentsAt<ShelvesItemView>(pointer.Position))
            shelf.Collect();
    }

    public void LoadShelvesItem(ItemReward? itemReward, int index, IPlayerFactory playerFactory)
    {
        (ItemReward, m_index, m_playerFactory) = (itemReward, index, playerFactory);
        m_product.SetActive(itemReward is not null);
        m_emptySpot.SetActive(itemReward is null);
        m_rewardView.Construct(itemReward);
        if (itemReward is { Quantity: <= 1 })
            m_rewardView.Face.Write("");
    }

    public void AnimateItem() => m_rewardView.AnimateItem(JUMP);

    public void OnPointerDown(PointerEvent pointer) => Collect();

    public void OnDrag(PointerEvent pointer) => Sweep(pointer);

    public void Collect()
    {
        if (ItemReward is not { } product)
            return;
        if (m_gameFactoryService.CanClaimProduced(product))
            Take(product);
        else
            Refuse();
    }

    private void Take(ItemReward product)
    {
        var key = m_playerFactory.FactoryKey;
        var multiplier = m_powerupManager.GetActivePowerupMultiplier(key, PowerupType.IncreaseXP);
        var experience = new ExperienceReward(
            (int)MathF.Ceiling(m_itemManager.GetItem(product.ItemId).BaseXp * product.Quantity * multiplier)
        );
        m_gameFactoryService.ClaimJob(m_playerFactory, product);
        m_gameFactoryService.RemoveItemProduced(m_playerFactory, m_index, product, Node.Position);
        var isGranted = m_rewardService.TryClaim(
            experience,
            new RewardClaimerInfo(Vector2.Zero, ActionType.Produce, AnalyticsOrigin.Factory, $"Factory Key: {key}")
        );
        m_harvest.Celebrate(product, isGranted ? experience : null, Node.Position);
        m_audioManager.PostEvent(s_collectSound);
        m_sparks.Emit(8);
        LoadShelvesItem(null, NO_POSITION, m_playerFactory);
    }

    private void Refuse()
    {
        var last = Runtime.Current.Get<LastRefusal>();
        if (Time.Now - last.Time <= MIN_FLOATING_TEXT_DELAY)
            return;
        last.Time = Time.Now;
        m_signalBus.Fire(new OnStorageFullSignal(ItemType.FACTORY_PRODUCT, ActionType.FactoryJobCollect));
        m_announcer.Refuse("floating_text.harvest_storage_full");
        AnimateItem();
    }

    /// <summary>Shared by all shelves, so that a sweep says it once.</summary>
    private sealed class LastRefusal
    {
        public double Time { get; set; }
    }
}
