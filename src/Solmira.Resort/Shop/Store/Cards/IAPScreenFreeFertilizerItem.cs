using Solmira.Common.Core.Audio;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A gift. Once it is taken the card counts down to the next, and takes no tap.</summary>
internal sealed class IAPScreenFreeFertilizerItem : IAPScreenProductItem
{
    private static readonly AudioEvent s_collectSound = new("play_feedbacks_iapitems");

    [Inject]
    private readonly TimeManager m_timeManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public static Node Template()
    {
        var parts = CardParts.Make("gold", ButtonStyle.Primary);
        var card = new IAPScreenFreeFertilizerItem { Parts = parts };
        parts.Timer.Finished += card.OnTimerDoneFreeFertilizer;
        return parts.Assemble(card);
    }

    public override void OnBuy()
    {
        m_iapService.OnFinishBuy(BurstOrigin, Product, AnalyticsOrigin.FreeFertilizer, doExplosion: true);
        m_audioManager.PostEvent(s_collectSound);
        var seconds = m_timeManager.ShouldOverrideTimers
            ? (int)m_timeManager.GeneralTimeOverride
            : Product.RefreshTimeSeconds;
        m_persistence.InsertTimedProduct(
            new(Product.ID, seconds, m_timeManager.UtcNow.AddSeconds(seconds)),
            () => m_iapService.OnTimedProductTimeCompleted(Product.ID),
            seconds
        );
        SetData();
        m_signalBus.Fire(
            new OnFreeProductCollectedSignal(
                Product.ID,
                (int)ItemID.Fertilizer,
                Product.ItemRewardQuantity,
                Product.StoreGroup
            )
        );
    }

    public void OnTimerDoneFreeFertilizer()
    {
        m_iapService.OnTimedProductTimeCompleted(Product.ID);
        SetData();
    }

    protected override void SetData()
    {
        base.SetData();
        var timer = m_persistence.GetTimedProductByID(Product.ID);
        HasNotification = timer?.EndDate is null;
        Parts.Target.SetActive(HasNotification);
        Parts.Price.Node.SetActive(HasNotification);
        Parts.Timer.Node.SetActive(!HasNotification);
        if (timer?.EndDate is { } end)
            Parts.Timer.Run(end, TimeSpan.FromSeconds(timer.DurationInSeconds));
    }
}
