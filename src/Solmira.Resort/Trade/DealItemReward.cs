using Newtonsoft.Json;
using Solmira.Common.Tutorial;

namespace Solmira.Resort.Trade;

[StoredAs("ICargoShipDealReward")]
internal interface ICargoShipDealReward
{
    ItemReward ItemReward { get; }
    bool IsClaim { get; }
    bool CanClaim { get; }

    /// <summary>Checks nothing: offer it only for a part that can be claimed and is not yet.</summary>
    void Claim(string detailedOrigin);
}

/// <summary>A crate that a ship has brought. A full storage never holds a lesson up.</summary>
[StoredAs("DealItemReward")]
[JsonObject(MemberSerialization.OptIn)]
internal sealed class DealItemReward : ICargoShipDealReward
{
    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [JsonProperty("analyticsItemId")]
    private AnalyticsOrigin m_analyticsItemId;

    [JsonProperty("item_reward")]
    public ItemReward ItemReward { get; private set; } = new();

    [JsonProperty("is_claim")]
    public bool IsClaim { get; private set; }

    public int Quantity => ItemReward.Quantity;
    public bool CanClaim => m_rewardService.CanClaim(ItemReward) || m_tutorialManager.HasActiveTutorial;

    public void Claim(string detailedOrigin)
    {
        var info = new RewardClaimerInfo(Vector2.Zero, ActionType.Produce, m_analyticsItemId, detailedOrigin);
        if (m_tutorialManager.HasActiveTutorial)
            m_rewardService.ForceClaim(ItemReward, info with { AnalyticsItemType = ActionType.Tutorial });
        else
            m_rewardService.Claim(ItemReward, info);
        IsClaim = true;
    }

    internal sealed class Factory : FactoryBase
    {
        public DealItemReward Create(Data data)
        {
            var part = Container.Create<DealItemReward>();
            (part.ItemReward, part.m_analyticsItemId) = data;
            return part;
        }

        internal sealed record Data(ItemReward ItemReward, AnalyticsOrigin AnalyticsItemId);
    }
}
