using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

/// <summary>Shows what a locked neighborhood needs and costs, and unlocks it.</summary>
internal sealed partial class NeighborhoodScreen : UIScreen<NeighborhoodScreenController>
{
    private static readonly AudioEvent s_unlockSound = new("play_unlock_neighborhood");

    internal required Node[] m_objectsToShowIfIsLocked;
    internal required Node[] m_objectsToShowIfIsUnlock;
    internal required Label m_nameText;
    internal required Label m_descriptionText;
    internal required IslandChart m_chart;
    internal required RequirementList m_itemRequirementViews;
    internal required HostFigure m_host;
    internal required Node m_resortLevel;
    internal required ResortLevelBadge m_resortLevelBadge;
    internal required Label m_rankNameText;
    internal required Node m_playerLevel;
    internal required Label m_playerLevelText;
    internal required Label m_unreachableText;
    internal required Button m_unlockButton;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject]
    private readonly NeighborhoodEffectsManager m_effectsManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    [Inject]
    private readonly LootBoxInfo.Factory m_lootBoxInfoFactory = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_buyMissingFactory = null!;

    private bool m_canBuyMissing;

    public int NeighborhoodId => Controller.NeighborhoodId;

    protected override void OnInit() => m_unlockButton.Clicked += UnlockNeighborhood;

    protected override void OnBeforeShow() => PrepareScreen();

    protected override void OnAfterShow() => m_host.Wave();

    protected override void OnRefresh() => PrepareScreen();

    private void PrepareScreen()
    {
        var model = Controller.NeighborhoodModel;
        m_unlockButton.Interactable = true;
        m_nameText.Text = m_neighborhoodService.GetNeighborhoodName(model);
        m_descriptionText.Text = m_i18N.Get($"screen.unlock_neighborhood.{model.Key}.description");
        m_chart.Mark(NeighborhoodId);

        var (areLevelsMet, isReachable) = (
            ShowMissingLevel(),
            m_neighborhoodManager.IsNeighborhoodReachable(NeighborhoodId)
        );
        m_unreachableText.Node.SetActive(areLevelsMet && !isReachable);
        m_unreachableText.Text = m_i18N.Get("screen.unlock_neighborhood.unreachable", MissingNeighbors());
        Array.ForEach(m_objectsToShowIfIsLocked, node => node.SetActive(!(areLevelsMet && isReachable)));
        Array.ForEach(m_objectsToShowIfIsUnlock, node => node.SetActive(areLevelsMet && isReachable));
        LoadRequirements();
    }

    /// <returns>Whether none is missing.</returns>
    private bool ShowMissingLevel()
    {
        var lacksResortLevel = IsMissing(Controller.ResortLevelRequirement);
        var lacksPlayerLevel = !lacksResortLevel && IsMissing(Controller.PlayerLevelRequirement);
        m_resortLevel.SetActive(lacksResortLevel);
        m_playerLevel.SetActive(lacksPlayerLevel);
        if (lacksResortLevel)
            m_resortLevelBadge.SetRequiredBadgeData(Controller.ResortLevelRequirement!.Level);
        m_rankNameText.Text = m_resortLevelBadge.BadgeName();
        m_playerLevelText.Text = $"{Controller.PlayerLevelRequirement?.Level}";
        return !lacksResortLevel && !lacksPlayerLevel;
    }

    private string MissingNeighbors() =>
        Controller
            .NeighborhoodModel.RequiredNeighborhoodsIds.Where(id => !m_neighborhoodManager.IsUnlocked(id))
            .Select(m_neighborhoodService.GetNameInSentence)
            .FirstOrDefault("");

    private void LoadRequirements()
    {
        var costs = Controller.ItemRequirements;
        m_itemRequirementViews.Show(costs);
        m_canBuyMissing = costs
            .Where(IsMissing)
            .All(cost => m_itemManager.GetItem(cost.ItemId).MissingCostHardCurrency > 0);
        m_unlockButton.Node.Set<ButtonFace>(face =>
            face.Sprites = Theme.Faces(m_canBuyMissing ? ButtonStyle.Primary : ButtonStyle.Stone)
        );
        m_unlockButton.ShowPriceOfMissing(m_canBuyMissing ? Controller.Requirements : []);
    }

    private bool IsMissing(Requirement? requirement) =>
        requirement is not null && !m_requirementService.CanConsume(requirement);

    private void UnlockNeighborhood()
    {
        if (IsMissing(Controller.ResortLevelRequirement))
            Refuse("floating_text.resort_level_requirement_default");
        else if (!m_canBuyMissing)
            Refuse("floating_text.buy_missing_item_not_available");
        else if (m_requirementService.CanConsumeCollection(Controller.Requirements))
            Unlock();
        else
            m_buyMissingFactory.Offer(Controller.Requirements, Unlock, ActionType.UnlockNeighborhood);
    }

    private void Refuse(string key) => m_floatingTexts.Refuse(new FloatingText.Data(m_i18N.Get(key)));

    private void Unlock()
    {
        var model = Controller.NeighborhoodModel;
        m_unlockButton.Interactable = false;
        m_effectsManager.ShowUnlockedParticleAtNeighborhood(model.Id);
        m_neighborhoodManager.Unlock(model.Id);
        m_requirementService.ConsumeCollection(
            model.Requirements,
            new RequirementAnalyticsInfo(
                ActionType.Upgrade,
                AnalyticsOrigin.Neighborhood,
                $"Neighborhood Key: {model.Key}"
            )
        );
        m_audioManager.PostEvent(s_unlockSound);
        m_explosionService.DoItemSpentExplosion(Controller.ItemRequirements, m_unlockButton.Node, Hide);
        GrantRewards(model);
    }

    private void GrantRewards(INeighborhoodModel model)
    {
        var rewards = model.Rewards;
        if (rewards.Exists(reward => reward is ItemReward))
            m_lootBoxService.AddLootBoxInQueue(
                m_lootBoxInfoFactory.CreateFalse(
                    LootBoxInfo.GIFT,
                    rewards,
                    null,
                    giveRewards: true,
                    "loot_box/gift.yellow"
                ),
                NeighborhoodParticleHandler.BANNER_SECONDS + 0.1f // after the talk about the land has begun
            );
        else if (rewards.Exists(reward => reward is AppealReward or ExperienceReward))
            m_explosionService.DoRewardExplosion(rewards, m_neighborhoodService.GetNeighborhoodCenter(model.Id), Claim);
        else
            Claim();

        void Claim() =>
            m_rewardService.ForceClaim(
                rewards,
                new RewardClaimerInfo(Vector2.Zero, ActionType.Other, AnalyticsOrigin.Neighborhood)
            );
    }
}
