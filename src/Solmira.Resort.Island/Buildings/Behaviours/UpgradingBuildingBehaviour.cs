using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings.Upgrading;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Buildings.Behaviours;

/// <summary>Finishes an upgrade that is due. A bought building first asks for its materials.</summary>
internal sealed class UpgradingBuildingBehaviour : BuildingBehaviourBase
{
    private const float SECONDS_BETWEEN_SCREENS = 0.3f;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private string Detail => $"Building Key: {Building.ModelKey}";

    public override void OnViewClick(Vector2 position)
    {
        if (Building.IsBlocked || !Building.IsUpgradeComplete)
            return;
        if (
            Building is { IsBuying: true, CurrentUpgradeRequirements: { } cost }
            && cost.OfType<ItemRequirement>().Any()
        )
        {
            m_screenManager
                .GetScreen<UpgradeBuildingScreen>()
                .Show(
                    new UpgradeBuildingScreenController(Building, () => FinishBuildingUpgrade(position), false, false)
                );
            return;
        }
        Building.FinishUpgrade();
        FinishBuildingUpgrade(position);
    }

    /// <summary>Tells whoever is led to a site why its room does not open.</summary>
    public override void OnExternalViewClick(Vector2 position, BuildingView? buildingView)
    {
        base.OnExternalViewClick(position, buildingView);
        if (Building.IsCountingDown)
            m_announcer.Say("floating_text.building_site");
    }

    private void FinishBuildingUpgrade(Vector2 position)
    {
        var shopItem = m_shopItemManager.GetShopItemByBuildingId(Building.Model.Id);
        Pay(shopItem);
        var isLast = Building.Level >= Building.Model.FindLastUpgradeLevel();
        m_audioManager.PostEvent(isLast ? "play_sb_complete" : "play_sb_stage1_done", m_audioManager.Node);
        Building.FinishUpgrade();
        if (Building.Level != 1)
        {
            if (Building.Model.HasBuildingUpgrade(Building.Level))
                Building.View?.StartRoutine(SayGained(Building.Model.GetBuildingUpgrade(Building.Level).Rewards));
            return;
        }
        m_rewardService.TryClaim(
            new ExperienceReward((int)Building.Model.XpFromBuying),
            ClaimedFor(ActionType.ConstructReward)
        );
        if (shopItem?.Rewards.OfType<AppealReward>().LastOrDefault() is { } appeal)
            ClaimAppeal(appeal, position);
    }

    // Not over the chest or the new level that it has brought.
    private IEnumerator<Wait> SayGained(List<Reward> rewards)
    {
        while (m_screenManager.ScreenStackCount > 0)
        {
            yield return Wait.Until(() => m_screenManager.ScreenStackCount == 0);
            yield return Wait.Seconds(SECONDS_BETWEEN_SCREENS);
        }
        m_announcer.SayGained(rewards);
    }

    private void Pay(IShopItem? shopItem)
    {
        var reason = new RequirementAnalyticsInfo(
            ActionType.RestoreBuilding,
            AnalyticsOrigin.UpgradeBuildingScreen,
            Detail
        );
        if (shopItem?.Requirements.OfType<ResortLevelRequirement>().LastOrDefault() is { } level)
            m_requirementService.Consume(level, reason);
        if (Building is not { IsBuying: true, CurrentUpgradeRequirements: { } cost })
            return;
        m_requirementService.ConsumeCollection(cost, reason);
        m_explosionService.DoItemSpentExplosion(cost, Building.View?.Node);
    }

    private void ClaimAppeal(AppealReward appeal, Vector2 position)
    {
        m_signalBus.Fire(new OnAppealClaimedSignal(appeal.Quantity, $"{Building.Model.Type}", Building.ModelKey));
        m_explosionService.DoRewardExplosion(
            appeal,
            position,
            () => m_rewardService.Claim(appeal, ClaimedFor(ActionType.RestoreBuilding))
        );
    }

    private RewardClaimerInfo ClaimedFor(ActionType action) =>
        new(Vector2.Zero, action, AnalyticsOrigin.Building, Detail);
}
