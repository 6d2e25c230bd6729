using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>The card of one slot. It is also the only place where a waiting slot gets its next visitor.</summary>
internal sealed partial class TradeDealView : Component
{
    private const float MAX_ROTATION = 3;
    private const float GOODS_WIDTH = 162;

    /// <summary>Of a good's picture, by how many share the card.</summary>
    private static readonly float[] s_goodSizes = [58, 46, 32, 32, 28];

    internal required ItemRewardView[] m_rewardViews;
    internal required GridLayout m_wantedGoods;
    internal required Node m_tradeDealViewRect;
    internal required Node m_unlockedContainer;
    internal required Node m_lockedContainer;
    internal required Node m_boostedTagContainer;
    internal required Image m_toggleBG;
    internal required Image m_toggleCheckMarkBG;
    internal required Countdown m_countdown;

    [Inject]
    private readonly TradeDealService m_tradeDealService = null!;

    [Inject]
    private readonly TradeDealManager m_tradeDealManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly List<Good> m_goods = [];

    public required Toggle Toggle { get; init; }
    public required GemPriceButton SpeedUpButton { get; init; }
    public TradeDeal? ActorDeal { get; private set; }
    public SkipableDeal? SkipableDeal { get; private set; }

    /// <summary>It shows a waiting slot.</summary>
    public bool IsLocked { get; private set; }

    /// <summary>In gems, of ending the wait now.</summary>
    public int Cost =>
        m_speedUpManager.Cost(
            SpeedUpType.DISPENSARY,
            new Duration(seconds: Math.Max(0, SkipableDeal?.GetCalculatedTimeLeft(m_timeManager) ?? 0))
        );

    public void SetActorDeal(TradeDeal deal)
    {
        // Cards are handed to slots by place: the slot that this one counted down may now be another card's.
        (ActorDeal, SkipableDeal) = (deal, null);
        m_countdown.Show(TimeSpan.Zero);
        ShowWantedGoods(deal);
        LoadRewards();
        SetLockedDeal(false);
        CheckRequirements();
    }

    public void SetSkipableDeal(SkipableDeal slot)
    {
        (ActorDeal, SkipableDeal) = (null, slot);
        SetLockedDeal(true);
        m_countdown.Run(slot.StartTime.AddSeconds(slot.Cooldown));
        WriteCost();
    }

    public void LoadRewards()
    {
        var rewards = ActorDeal?.Rewards.FindAll(m_tradeDealManager.IsShownReward) ?? [];
        foreach (var (place, cell) in m_rewardViews.Index())
        {
            cell.Node.SetActive(place < rewards.Count);
            if (place >= rewards.Count)
                continue;
            cell.Construct(m_tradeDealManager.GetPaidReward(ActorDeal!, rewards[place]), hasX: false);
            cell.HorizontalText.Style = Theme.Heading with { Size = cell.Face.IconSize * 0.6f };
        }
        SetBoostedTag();
    }

    public void SetLockedDeal(bool isLocked)
    {
        IsLocked = isLocked;
        m_unlockedContainer.SetActive(!isLocked);
        m_lockedContainer.SetActive(isLocked);
        SetBoostedTag();
    }

    public void SetBoostedTag() => m_boostedTagContainer.SetActive(!IsLocked && ActorDeal is { HasAdBooster: true });

    public void CheckRequirements()
    {
        if (ActorDeal is null)
            return;
        var isMet = m_tradeDealService.HasAllRequirements(ActorDeal);
        m_toggleBG.Sprite = m_assetService.GetTradingPostCardBG(isMet);
        m_toggleCheckMarkBG.Sprite = m_assetService.GetTradingPostCardBGSelected(isMet);
        foreach (var (good, shown) in ActorDeal.Requirements.OfType<ItemRequirement>().Zip(m_goods))
            shown.Amount.TextColor =
                isMet ? Theme.Ink
                : m_requirementService.CanConsume(good) ? Theme.Primary.Shade
                : Theme.Danger.Shade;
    }

    public void SetRandomRotation() => m_tradeDealViewRect.LocalRotation = Rng.Range(-MAX_ROTATION, MAX_ROTATION);

    protected override void OnCreate()
    {
        m_countdown.Ticked += WriteCost;
        m_countdown.Finished += FinishSkipableDeal;
        SpeedUpButton.Confirmed += () => SpeedUp(new ItemRequirement((int)ItemID.Hard_Currency, SpeedUpButton.Price));
        Listen<OnStorageAddItemSignal>(CheckRequirements);
        Listen<OnStorageRemoveItemSignal>(CheckRequirements);
    }

    protected override void OnEnable()
    {
        SetRandomRotation();
        PinUp();
    }

    private void ShowWantedGoods(TradeDeal deal)
    {
        var wanted = deal.Requirements.OfType<ItemRequirement>().ToList();
        while (m_goods.Count < wanted.Count)
        {
            var cell = Kit.Row(Kit.Icon(out var icon), Kit.Text(Theme.Heading, out var amount))
                .Gap(0)
                .Justified(Align.Start);
            m_wantedGoods.Node.Add(cell);
            m_goods.Add(new Good(cell, icon, amount));
        }
        var size = s_goodSizes[Math.Clamp(wanted.Count, 1, s_goodSizes.Length) - 1];
        m_wantedGoods.Columns = wanted.Count > 4 ? 3 : 2;
        m_wantedGoods.CellSize = new Vector2(GOODS_WIDTH / m_wantedGoods.Columns, size);
        foreach (var (place, (cell, icon, amount)) in m_goods.Index())
        {
            cell.SetActive(place < wanted.Count);
            if (place >= wanted.Count)
                continue;
            icon.Sprite = m_assetService.GetItemSprite(m_itemManager.GetItem(wanted[place].ItemId));
            icon.Node.Sized(size);
            amount.Style = Theme.Heading with { Size = MathF.Min(32, 0.8f * size) };
            amount.Text = $"{wanted[place].Quantity:N0}";
        }
    }

    private void PinUp() => m_tradeDealViewRect.Pop(0.25f, from: 0.7f);

    private void WriteCost() => SpeedUpButton.Price = Cost;

    private void SpeedUp(ItemRequirement price)
    {
        if (SkipableDeal is not { } slot)
            return;
        m_requirementService.Consume(
            price,
            new RequirementAnalyticsInfo(ActionType.SpeedUp, AnalyticsOrigin.VisitorDeal)
        );
        m_tradeDealManager.SpeedUpSkipableDeal(slot);
        FinishSkipableDeal();
    }

    private void FinishSkipableDeal()
    {
        if (SkipableDeal is not { } slot)
            return;
        SkipableDeal = null;
        m_tradeDealManager.RemovedSkipableDeal(slot);
        m_tradeDealService.CreateRandomByActor(slot.ActorId, slot.Index);
        m_signalBus.Fire(new OnSkipableDealFinishedSignal());
        PinUp();
    }

    /// <summary>One of the things that the visitor wants.</summary>
    private sealed record Good(Node Cell, Image Icon, Label Amount);

    public sealed class Factory : TavishFactory<Node, TradeDealView>
    {
        protected override TradeDealView OnCreate(Node parent) =>
            Container.Instantiate<TradeDealView>(Template(), parent);
    }
}
