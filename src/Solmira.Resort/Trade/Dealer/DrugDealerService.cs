using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;

namespace Solmira.Resort.Trade.Dealer;

/// <summary>Hands over what was bought from the dealer, and says whether she works. The screens take the money.</summary>
internal sealed class DrugDealerService
{
    public const string DRUG_DEALER_KEY = "drug_dealer";

    [Inject]
    private readonly DrugDealerManager m_manager = null!;

    [Inject]
    private readonly DrugDealerHiringManager m_hiringManager = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly BuildingService m_buildingService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    public IBuilding Building => field ??= m_buildingService.FetchFirstBuildingByModelKey(DRUG_DEALER_KEY);

    /// <summary>Adds the boxes that the saved market lacks.</summary>
    public void CreateDealerDeals() =>
        m_manager.CreateDrugDealerItems(from: m_persistence.DrugDealerDeals.Count).ForEach(m_persistence.AddNewSlot);

    public void ReplaceDeals() => m_manager.ReplaceDrugDealerItems();

    public void FinishDeal(DrugDealerDeal deal)
    {
        m_manager.FinishDealerDeal(deal);
        ClaimRewards(deal.Reward);
    }

    public void ClaimRewards(Reward reward) =>
        m_rewardService.Claim(
            reward,
            new RewardClaimerInfo(Vector2.Zero, ActionType.DrugDealerDeal, AnalyticsOrigin.DrugDealerDeal)
        );

    /// <summary>Whether she is under contract, and so may be sent for something.</summary>
    public bool CanHire() => m_persistence.SingleContractActiveState || m_timeManager.UtcNow < m_persistence.HiringTime;

    /// <summary>Whether her break is over.</summary>
    public bool CheckHireBreakTime() => m_timeManager.UtcNow >= m_persistence.HiringBreakTime;

    public void FinishHiring(DateTime hireEnd) =>
        m_persistence.SetHiringTime(
            m_manager.ShouldOverrideHireTime ? m_timeManager.UtcNow.AddSeconds(m_manager.OverrideHireTime) : hireEnd
        );

    public void FinishFetchItem(Reward reward)
    {
        if (!m_tutorialManager.IsTutorialActive())
            m_hiringManager.ReplaceBreakTime();
        ClaimRewards(reward);
    }
}
